import { call } from '../call'

/**
 * The owner's houses that are open to an application. A message with the successful answer tells why none can be
 * made now.
 */
export const getDecorationApplyView = call<{ houseList: { blockHouseName: string; houseId: string }[] }>(
  'GET',
  '/pmd/projectHouseDecorationAudit/owner/decorationApplyView',
)

interface Audit {
  decorationAuditId: string
  startTime: string
  endTime: string
  pageCardStatus: number
  [field: string]: unknown
}

export interface DecorationApplication extends Audit {
  decorationNo?: string
  houseId?: string
  blockHouseName?: string
  /** "1" by a company, "2" by the owner. */
  decorationType?: string
  /** "1" the owner applies, "2" an agent. */
  conductType?: string
  content?: string
  /** 0 = no delay is being applied for. */
  isDelayAudit?: number
  /** 1 = the acceptance has been applied for. */
  isAcceptanceAudit?: number
}

export const getDecorationAudit = call<DecorationApplication, { decorationAuditId: string }>(
  'GET',
  '/pmd/projectHouseDecorationAudit/:decorationAuditId',
)

export const getDecorationDelayAudit = call<
  DecorationApplication & { delayAuditId: string },
  { delayAuditId: string }
>('GET', '/pmd/projectHouseDecorationDelayAudit/:delayAuditId')

/** `delFlag` 1 = nothing can be done with it any more. */
export const getAcceptanceAudit = call<
  DecorationApplication & { acceptanceAuditId: string; delFlag?: number | string },
  { acceptanceAuditId: string }
>('GET', '/pmd/projectHouseDecorationAcceptanceAudit/:acceptanceAuditId')

/** One step of the review. */
export interface DecorationHistoryRow {
  createTime: string
  phone?: string
  content: string
  reason?: string
}

/** The steps of an application with its delays and its acceptance. */
export const getDecorationHistory = call<DecorationHistoryRow[], { decorationAuditId: string }>(
  'GET',
  '/pmd/projectHouseDecorationAudit/historicalRecord',
)
