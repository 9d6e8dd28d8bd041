/*
 * Describes an owner's acceptances for the record pages: a list with tabs, and a detail page that
 * loads a record with its history. The steps on offer depend on pageCardStatus. Both steps and
 * hint are held back once isClosed finds the record marked as deleted.
 */
import {
  getAcceptanceAudit,
  getOwnerAcceptancePage,
  revokeAcceptance,
  type AcceptanceAudit,
} from '@estate/common/api/decoration/acceptance'
import { cardRows, detailRows, withHistory } from '@estate/components/decoration/decoration-rows'
import { confirmedStep } from '@estate/components/record/confirmed-step'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { acceptanceStamp, isClosed } from './acceptance-state'

export const ownAcceptanceList: RecordList<AcceptanceAudit> = {
  tabs: [
    { name: '待验收', status: '0' },
    { name: '未通过', status: '1' },
    { name: '未退款', status: '2' },
    { name: '已退款', status: '3' },
    { name: '已撤回', status: '4' },
  ],
  load: ({ status, current, size }) => getOwnerAcceptancePage({ status, current, size }),
  title: ({ blockHouseName }) => blockHouseName,
  stamp: acceptanceStamp,
  rows: cardRows,
  open: ({ acceptanceAuditId }) => navigateToPage('h-check-accept-detail', { acceptanceAuditId }),
}

const revoke = confirmedStep<AcceptanceAudit>(
  '撤回',
  '是否确定撤回？',
  ({ acceptanceAuditId }) => revokeAcceptance({ acceptanceAuditId }),
  { leaves: true },
)

const applyAgain: Step<AcceptanceAudit> = {
  name: '重新申请',
  run: ({ acceptanceAuditId, decorationAuditId }) =>
    navigateToPage('h-check-accept-register', { isDetailTo: '1', acceptanceAuditId, decorationAuditId }),
}

/**
 * Looked up by pageCardStatus; as object keys are text, 2 and "2" find the same entry.
 */
const steps: Record<number, Step<AcceptanceAudit>[] | undefined> = {
  0: [revoke],
  2: [applyAgain],
  3: [applyAgain],
}

export const ownAcceptanceDetail: RecordDetail<AcceptanceAudit> = {
  load: ({ acceptanceAuditId = '' }) => withHistory(getAcceptanceAudit({ acceptanceAuditId })),
  stamp: acceptanceStamp,
  rows: detailRows,
  // A closed record makes the left side false, an unlisted status makes it undefined; either way
  // the page gets an empty list.
  steps: acceptance => (!isClosed(acceptance) && steps[acceptance.pageCardStatus]) || [],
  hint: acceptance =>
    !isClosed(acceptance) && Number(acceptance.pageCardStatus) === 6 && '请前往物业退还保证金',
}
