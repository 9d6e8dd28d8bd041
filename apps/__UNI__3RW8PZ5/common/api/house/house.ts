import type { PageQuery } from '@estate/config/environment'
import { call, callList, callPage } from '../call'

/** One person's relation to one house. The three names, joined, are the name of the house. */
export interface HouseRelation {
  relaId?: string
  houseId: string
  buildingName?: string
  unitName?: string
  houseName?: string
  houseCode?: string
  personId?: string
  personName?: string
  telephone?: string
  /** "1" owner, "2" family member, "3" tenant. */
  householdType: string
  /** Relationship to the owner, "1" to "8". */
  memberType?: string
  rentStartTime?: string
  rentStopTime?: string
  /** "1" pending, "2" approved, "3" withdrawn, "9" refused. */
  auditStatus?: string
  auditReason?: string
  /** 1 = the owner of the house decides on the application, otherwise the staff. */
  isOwnerAudit?: number
  /** 1 = the application may still be withdrawn. */
  isRevocation?: number
  /** Set when the signed-in user made the application. */
  isMyselfOperate?: number
  /** Goes back unchanged with a repeated application. */
  housePeopleRel?: unknown
  credentialPicFront?: string
  credentialPicBack?: string
}

/** The user's own relations. `status` is an `auditStatus`; empty for all. */
export const getHousePage = callPage<
  HouseRelation,
  Partial<Record<keyof PageQuery | 'status' | 'projectId', number | string>>
>('GET /pmd/house/page')

export const getHouseMembers = callList<HouseRelation, { houseId: string }>(
  'GET /pmd/house/person/list/:houseId',
)

export type HouseApplicationForm = Partial<Omit<HouseRelation, 'houseId' | 'memberType'>> & {
  houseId: string
  memberType?: number | string
  [field: string]: unknown
}

const applyForHouse = call<unknown, HouseApplicationForm>('POST /pmd/house')

/** The signed-in user applies to be registered in a house. */
export const applyHouseBinding = (form: HouseApplicationForm) =>
  applyForHouse({ codeType: 'YZ_BIND_HOUSE', origin: '3', originEx: '2', ...form })

const reviewAgain = call<unknown, HouseApplicationForm>('POST /pmd/house/review-again')

/** Applies again where an application was refused or withdrawn; `relaId` names it. */
export const reapplyForHouse = (form: HouseApplicationForm) => reviewAgain({ origin: '3', ...form })

/** An owner registers somebody in the house, for the first time or again. */
export const applyForMember = (form: HouseApplicationForm) =>
  form.relaId ? reviewAgain(form) : applyForHouse(form)

/** Number of family members in a house. */
export const getFamilyCount = call<number, { houseId: string }>('GET /pmd/house/getFamilyCount/:houseId')

/** Withdraws one's own application. */
export const revokeOwnerApplication = call<unknown, { relaId: string }>('PUT /pmd/house/owner/revocation', {
  asQuery: true,
})

/** Ends a relation; it is over only if the answer is also true. */
export const deleteHouseRelation = call<boolean, { relaId: string }>('DELETE /pmd/house/:relaId')

/** Whether the house has an approved owner. */
export const getHouseHaveOwner = call<boolean, { houseId: string }>('GET /pmd/house/have-owner/:houseId')

/** Whether the person already lives in the house. */
export const checkHouseholdPresence = call<boolean, { houseId: string; personId: string }>(
  'GET /pmd/house/isHouseholdPresence',
)

/** What the house owes, in yuan. Nobody moves out of a house that owes something. */
export const getBillByHouseId = call<{ theTotalAmountOfArrears: number }, { houseId: string }>(
  'GET /pmd/billingInfo/getBillByHouseIds/:houseId',
)
