/*
 * Defines the typed requests for accepting a finished renovation. An owner's candidate leads to an
 * application, which can be made again or withdrawn; staff approve, refund or reject it with keys
 * picked from the acceptance record.
 */
import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'
import type { DecorationApplication } from './decoration'

const path = '/pmd/projectHouseDecorationAcceptanceAudit'

/** The acceptance of a finished renovation. `delFlag` 1 = nothing can be done with it any more. */
export interface AcceptanceAudit extends DecorationApplication {
  acceptanceAuditId: string
  delayAuditId?: string
}

export const getAcceptanceAudit = call<AcceptanceAudit, { acceptanceAuditId: string }>(
  `GET ${path}/:acceptanceAuditId`,
)

/**
 * `status` is text here, while `pageCardStatus` of a record is a number.
 */
type ListQuery = PageQuery & { status: string }

export const getOwnerAcceptancePage = callPage<AcceptanceAudit, ListQuery>(`GET ${path}/owner/page`, {
  inProject: true,
})

export const getAcceptancePage = callPage<AcceptanceAudit, ListQuery>(`GET ${path}/page`, {
  inProject: true,
})

/** The renovations that can be accepted. A message with the successful answer tells why there is none. */
export const getAcceptanceCandidates = callList<DecorationApplication>(`GET ${path}/owner/acceptanceViewVo`, {
  inProject: true,
})

/**
 * `Pick` keeps `decorationNo` and `houseId` optional, so the type insists on `decorationAuditId`
 * alone.
 */
type Candidate = Pick<DecorationApplication, 'decorationAuditId' | 'decorationNo' | 'houseId'>

export const applyAcceptance = call<unknown, Candidate>(`POST ${path}/owner/acceptanceApply`)

/**
 * Names the earlier acceptance besides the renovation; a first application has no such id to give.
 */
export const reapplyAcceptance = call<unknown, Candidate & { acceptanceAuditId: string }>(
  `POST ${path}/owner/applyAgain`,
)

export const revokeAcceptance = call<unknown, { acceptanceAuditId: string }>(`PUT ${path}/owner/revocation`, {
  asQuery: true,
})

/** What staff decide on. */
export type AcceptanceKeys = Pick<
  AcceptanceAudit,
  'decorationAuditId' | 'delayAuditId' | 'acceptanceAuditId' | 'houseId'
>

export const approveAcceptance = call<unknown, AcceptanceKeys>(`PUT ${path}/approve`, { inProject: true })

export const refundAcceptance = call<unknown, AcceptanceKeys>(`PUT ${path}/refund`, { inProject: true })

/**
 * The type requires a reason here, unlike approving and refunding, which take the keys alone.
 */
export const rejectAcceptance = call<unknown, AcceptanceKeys & { auditReason: string }>(
  `PUT ${path}/reject`,
  {
    inProject: true,
  },
)
