import type { PageQuery } from '../../../config/environment'
import type { PageData } from '../../../utils/request'
import { call } from '../call'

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
export const getHousePage = call<
  PageData<HouseRelation>,
  Partial<Record<keyof PageQuery | 'status', number | string>>
>('GET', '/pmd/house/page')

export const getHouseMembers = call<HouseRelation[], { houseId: string }>(
  'GET',
  '/pmd/house/person/list/:houseId',
)

/** A resident as staff see them: a relation with what the person registered. */
export interface Resident extends HouseRelation {
  /** 1 male, 2 female. */
  gender?: number
  credentialType?: string
  credentialNo?: string
  [field: string]: unknown
}

const housePersonPage = call<
  PageData<Resident>,
  PageQuery & { personName?: string; phone?: string; houseId?: string }
>('GET', '/pmd/house/person/page')

/** The residents of the project, 20 on a page. */
export const getHousePersonPage = (query: Omit<Parameters<typeof housePersonPage>[0], 'size'>) =>
  housePersonPage({ size: 20, ...query })
