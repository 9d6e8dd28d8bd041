import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'
import type { HouseRelation } from './house'

/** A resident as staff see them: a relation with what the person registered. */
export interface Resident extends HouseRelation {
  /** 1 male, 2 female. */
  gender?: number
  credentialType?: string
  credentialNo?: string
  [field: string]: unknown
}

const housePersonPage = callPage<
  Resident,
  PageQuery & { personName?: string; phone?: string; houseId?: string }
>('GET /pmd/house/person/page')

/** The residents of the project, 20 on a page. */
export const getHousePersonPage = (query: Omit<Parameters<typeof housePersonPage>[0], 'size'>) =>
  housePersonPage({ size: 20, ...query })

/** Places and cars of a resident; entries can lack their names. */
export interface PersonParkingInfo {
  parkingPlaces: { placeName?: string }[]
  parCarRegisters: { plateNumber?: string }[]
}

export const getPersonParking = call<PersonParkingInfo, { relaId: string }>('GET /pmd/person/car/:relaId', {
  empty: { parkingPlaces: [], parCarRegisters: [] },
})

/** Applications for houses; `auditStatus` can name several states, joined by ",". */
export const getHouseholdApplications = callPage<Resident, PageQuery & { auditStatus: string }>(
  'GET /pmd/house/staff/verify/page',
)

export const getHouseholdApplication = call<Resident, { relaId: string }>(
  'GET /pmd/house/staff/verify/:relaId',
)

/** The whole application with the decision: approved with its validity, or refused with a reason. */
export type HouseholdDecision = Record<string, unknown> &
  (
    | { auditStatus: 2; effTime: string; expTime: string; permissionValidityType: '0' | '1' }
    | { auditStatus: 9; auditReason: string }
  )

/** A failure whose data is 2 = somebody else has already decided. */
export const verifyHouseholdApplication = call<unknown, HouseholdDecision>('PUT /pmd/house/staff/verify')

/** 1 the estate knows the person, 2 they already live in the house, 3 their own application `relaId` is pending. */
export const checkIsToReview = call<
  { reviewState?: number; relaId?: string },
  { houseId: string } & ({ telephone: string } | { credentialNo: string; credentialType: string })
>('GET /pmd/house/isToReview')

/** Residents whom staff have registered. `dlStatus`: how their faces have come to the doors. */
export const getRegistrations = callPage<Resident, PageQuery & { dlStatus: string }>(
  'GET /pmd/house/staff/register/page',
)

/** The answer is the id of the person. */
export const registerResident = call<string, Resident>('POST /pmd/house/staff')

export const editResident = call<unknown, Resident>('PUT /pmd/house/staff')

/** Whether staff still want to be told how to register the old and the young. */
export const getRegistrationHint = call<boolean>('GET /pmd/person/isHouseholdTips')
export const stopRegistrationHint = call('PUT /pmd/person/updateIsHouseholdTips', { asQuery: true })
