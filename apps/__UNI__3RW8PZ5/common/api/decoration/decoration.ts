import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'

/**
 * The owner's houses that are open to an application. A message with the successful answer tells why none can be
 * made now.
 */
export const getDecorationApplyView = call<{ houseList: { blockHouseName: string; houseId: string }[] }>(
  'GET /pmd/projectHouseDecorationAudit/owner/decorationApplyView',
  { empty: { houseList: [] } },
)

/** The pictures of its documents lie in fields of their own: paths, joined by ",". */
export interface DecorationApplication {
  decorationAuditId: string
  startTime: string
  endTime: string
  /**
   * 0 under review, 2 refused, 3 withdrawn, 4 deposit unpaid, 5 deposit paid; of a delay 1 = passed; of an acceptance
   * 6 = passed, 7 = deposit refunded.
   */
  pageCardStatus: number
  /** "0" = alive. */
  delFlag?: number | string
  projectId?: string
  projectName?: string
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
  [field: string]: unknown
}

export const getDecorationAudit = call<DecorationApplication, { decorationAuditId: string }>(
  'GET /pmd/projectHouseDecorationAudit/:decorationAuditId',
)

/** What the lists ask; `status` is the code of the tab. */
type ListQuery = PageQuery & { status: string }

export const getOwnerDecorationPage = callPage<DecorationApplication, ListQuery>(
  'GET /pmd/projectHouseDecorationAudit/owner/page',
)

export const getDecorationPage = callPage<DecorationApplication, ListQuery>(
  'GET /pmd/projectHouseDecorationAudit/page',
)

export interface DecorationForm {
  houseId: string
  decorationType: string
  conductType: string
  startTime: string
  endTime: string
  content: string
  decorationAuditId?: string
  decorationNo?: string
  [material: string]: string | undefined
}

export const applyDecoration = call<unknown, DecorationForm>(
  'POST /pmd/projectHouseDecorationAudit/owner/decorationApply',
)

export const reapplyDecoration = call<unknown, DecorationForm>(
  'POST /pmd/projectHouseDecorationAudit/owner/applyAgain',
)

export const revokeDecoration = call<unknown, { decorationAuditId: string }>(
  'PUT /pmd/projectHouseDecorationAudit/owner/revocation',
  { asQuery: true },
)

export const applyDecorationDelay = call<unknown, { decorationAuditId: string; delayMonth: number }>(
  'POST /pmd/projectHouseDecorationAudit/owner/applyDelay',
  { asQuery: true },
)

/** What staff decide on. */
export interface DecorationKeys {
  decorationAuditId: string
  houseId?: string
  projectId?: string
}

export const approveDecoration = call<unknown, DecorationKeys>('PUT /pmd/projectHouseDecorationAudit/approve')

export const confirmDecorationPayment = call<unknown, DecorationKeys>(
  'PUT /pmd/projectHouseDecorationAudit/pay',
)

export const rejectDecoration = call<unknown, DecorationKeys & { auditReason: string }>(
  'PUT /pmd/projectHouseDecorationAudit/reject',
)

export interface DecorationDelay extends DecorationApplication {
  delayAuditId: string
}

export const getDecorationDelayAudit = call<DecorationDelay, { delayAuditId: string }>(
  'GET /pmd/projectHouseDecorationDelayAudit/:delayAuditId',
)

export const getDecorationDelayPage = callPage<DecorationDelay, ListQuery>(
  'GET /pmd/projectHouseDecorationDelayAudit/page',
)

export type DelayKeys = Omit<DecorationKeys, 'decorationAuditId'> & { delayAuditId: string }

export const approveDecorationDelay = call<unknown, DelayKeys>(
  'PUT /pmd/projectHouseDecorationDelayAudit/approve',
)

export const rejectDecorationDelay = call<unknown, DelayKeys & { auditReason: string }>(
  'PUT /pmd/projectHouseDecorationDelayAudit/reject',
)

/** One step of the review. */
export interface DecorationHistoryRow {
  createTime: string
  phone?: string
  content: string
  reason?: string
}

/** The steps of an application with its delays and its acceptance. */
export const getDecorationHistory = callList<DecorationHistoryRow, { decorationAuditId: string }>(
  'GET /pmd/projectHouseDecorationAudit/historicalRecord',
)
