import { call } from '../call'

export interface CarPark {
  parkId: string
  parkName: string
  /** "1" = takes online payment. */
  onlinePay?: string
}

export interface ParkRegion {
  parkRegionId: string
  parkRegionName: string
}

export interface BillingRule {
  ruleId: string
  ruleName: string
  /** "1" = free. */
  ruleType: string
  /** In yuan. */
  monthlyRent?: number
}

export interface ParkPlace {
  placeId: string
  placeName: string
  /** The car that is registered on it, and until when. */
  plateNumber?: string
  startTime?: string
  endTime?: string
  /** End of the right to the place itself. */
  expTime?: string
  ruleId?: string
  projectParkBillingRuleVo?: BillingRule
  firstPayableAmount?: number
  firstActAmount?: number
}

export interface ParkLane {
  laneId: string
  laneName: string
}

const inProject = { inProject: true }

export const getCarParks = call<CarPark[]>('GET', '/pmd/car-park/list', { ...inProject, empty: [] })

/** The types of places that a person may use: "0" public, "1" owned, "2" rented. */
export const getParkPlaceTypes = call<string[], { personId: string; parkId: string }>(
  'GET',
  '/pmd/Park-region/type',
  { ...inProject, empty: [] },
)

export const getParkRegions = call<ParkRegion[], { personId: string; parkId: string; relType: string }>(
  'GET',
  '/pmd/Park-region/region/list',
  { ...inProject, empty: [] },
)

export const getParkPlaces = call<ParkPlace[], { personId: string; parkRegionId: string; relType: string }>(
  'GET',
  '/pmd/Park-region/list',
  { ...inProject, empty: [] },
)

export const getCarBillingRules = call<BillingRule[], { parkId: string }>(
  'GET',
  '/pmd/car-billing/list/:parkId',
  { empty: [] },
)

export const getParkLanes = call<ParkLane[], { parkId: string }>(
  'GET',
  '/pmd/car/entryExitLaneListByParkId/:parkId',
  { empty: [] },
)
