import { callList } from '../call'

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

export const getCarParks = callList<CarPark>('GET /pmd/car-park/list', inProject)

/** The types of places that a person may use: "0" public, "1" owned, "2" rented. */
export const getParkPlaceTypes = callList<string, { personId: string; parkId: string }>(
  'GET /pmd/Park-region/type',
  inProject,
)

export const getParkRegions = callList<ParkRegion, { personId: string; parkId: string; relType: string }>(
  'GET /pmd/Park-region/region/list',
  inProject,
)

export const getParkPlaces = callList<ParkPlace, { personId: string; parkRegionId: string; relType: string }>(
  'GET /pmd/Park-region/list',
  inProject,
)

export const getCarBillingRules = callList<BillingRule, { parkId: string }>(
  'GET /pmd/car-billing/list/:parkId',
)

export const getParkLanes = callList<ParkLane, { parkId: string }>(
  'GET /pmd/car/entryExitLaneListByParkId/:parkId',
)
