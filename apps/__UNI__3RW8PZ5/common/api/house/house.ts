import type { PageQuery } from '../../../config/environment'
import type { PageData } from '../../../utils/request'
import { call } from '../call'

/** A user's relation to a house. */
export interface HouseRelation {
  houseId: string
  buildingName?: string
  unitName?: string
  houseName?: string
  /** "1" owner, "2" family member, "3" tenant. */
  householdType: string
}

/** `status` 2 = approved relations only. */
export const getHousePage = call<PageData<HouseRelation>, Partial<PageQuery> & { status?: number }>(
  'GET',
  '/pmd/house/page',
)

/** The owner's houses that are open to a decoration application. */
export const getDecorationApplyView = call<{ houseList: { blockHouseName: string; houseId: string }[] }>(
  'GET',
  '/pmd/projectHouseDecorationAudit/owner/decorationApplyView',
)
