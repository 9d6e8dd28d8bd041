import { call } from '../call'

/** The owner's houses that are open to an application. A message beside them tells why none is possible now. */
export const getDecorationApplyView = call<{ houseList: { blockHouseName: string; houseId: string }[] }>(
  'GET',
  '/pmd/projectHouseDecorationAudit/owner/decorationApplyView',
)
