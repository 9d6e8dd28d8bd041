/*
 * Describes acceptances for the review pages, once for the owner and once for the staff, with a
 * list and a detail page each. The lists share their card, the detail pages their loading and
 * rows. Steps are chosen by pageCardStatus through `offered`, and a step that changes something
 * hands its service call to the `send` it was given. Refusing takes a page of its own, to which
 * the keys travel as JSON.
 */
import {
  approveAcceptance,
  getAcceptanceAudit,
  getAcceptancePage,
  getOwnerAcceptancePage,
  refundAcceptance,
  rejectAcceptance,
  revokeAcceptance,
  type AcceptanceAudit,
  type AcceptanceKeys,
} from '../../common/api/decoration/acceptance'
import { ask } from '../../components/ask'
import { cardRows, detailRows, withHistory } from '../../components/decoration/decoration-rows'
import DvConfirmDialog from '../../components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { recordOf } from '../../components/review/record-of'
import type { Refusal, ReviewDetail, ReviewList, Step } from '../../components/review/review'
import { navigateToPage } from '../../router/router'

type Acceptance = AcceptanceAudit
/**
 * Keyed by pageCardStatus. A status without an entry gives undefined, which `offered` turns into
 * an empty list.
 */
type Steps = Record<number, Step<Acceptance>[] | undefined>

const stamps: Record<number, string | undefined> = {
  0: 'common/icon_wait_accept.png',
  2: 'common/icon_accept_check_failure.png',
  6: 'common/icon_unpay_refund.png',
  7: 'common/icon_finish_refund.png',
}
/**
 * Statuses without a picture of their own, such as 1 and 3, share the last one.
 */
const stamp = ({ pageCardStatus }: Acceptance) => stamps[pageCardStatus] ?? 'common/icon_finish_back.png'

/** Nothing can be done with a record that is marked as deleted. */
const offered =
  (steps: Steps) =>
  ({ delFlag, pageCardStatus }: Acceptance) =>
    (Number(delFlag) !== 1 && steps[pageCardStatus]) || []

const common = {
  stamp,
  load: ({ acceptanceAuditId = '' }) => withHistory(getAcceptanceAudit({ acceptanceAuditId })),
  rows: detailRows,
}

const card = {
  stamp,
  title: ({ blockHouseName }: Acceptance) => blockHouseName,
  rows: cardRows,
}

/**
 * The status of a tab is a filter for the service and doesn't match pageCardStatus: the tab 未退款
 * asks for 2, while a record that waits for its refund has pageCardStatus 6.
 */
export const ownAcceptanceList: ReviewList<Acceptance> = {
  ...card,
  tabs: [
    { name: '待验收', status: '0' },
    { name: '未通过', status: '1' },
    { name: '未退款', status: '2' },
    { name: '已退款', status: '3' },
    { name: '已撤回', status: '4' },
  ],
  load: ({ status, current, size }) => getOwnerAcceptancePage({ status, current, size }),
  open: ({ acceptanceAuditId }) => navigateToPage('h-check-accept-detail', { acceptanceAuditId }),
}

const revoke: Step<Acceptance> = {
  name: '撤回',
  // Nothing is sent unless the dialog is confirmed. Of the steps that send, this one alone passes
  // `leaves`.
  async run({ acceptanceAuditId }, send) {
    if (await ask(DvConfirmDialog, { content: '是否确定撤回？' }))
      await send(revokeAcceptance({ acceptanceAuditId }), { leaves: true })
  },
}

const applyAgain: Step<Acceptance> = {
  name: '重新申请',
  // The same page takes a first application, opened with decorationAuditId alone; here
  // acceptanceAuditId tells which acceptance is applied for again.
  run: ({ acceptanceAuditId, decorationAuditId }) =>
    navigateToPage('h-check-accept-register', { isDetailTo: '1', acceptanceAuditId, decorationAuditId }),
}

export const ownAcceptanceDetail: ReviewDetail<Acceptance> = {
  ...common,
  steps: offered({ 0: [revoke], 2: [applyAgain], 3: [applyAgain] }),
  // Keeps to the rule of the steps: a record marked as deleted gets no hint. Number lets 6 and "6"
  // pass alike.
  hint: ({ delFlag, pageCardStatus }) =>
    Number(delFlag) !== 1 && Number(pageCardStatus) === 6 && '请前往物业退还保证金',
}

export const acceptanceReviewList: ReviewList<Acceptance> = {
  ...card,
  tabs: [
    { name: '待验收', status: '0' },
    { name: '已完成', status: '1' },
    { name: '未退款', status: '2' },
    { name: '已退款', status: '3' },
  ],
  load: ({ status, current, size }) => getAcceptancePage({ status, current, size }),
  open: ({ acceptanceAuditId }) => navigateToPage('p-check-accept-detail', { acceptanceAuditId }),
}

/**
 * Also fixes what a refusal can send: the refusal page gets no more of the acceptance than these
 * fields.
 */
const keysOf = ({ decorationAuditId, delayAuditId, acceptanceAuditId, houseId }: AcceptanceKeys) => ({
  decorationAuditId,
  delayAuditId,
  acceptanceAuditId,
  houseId,
})

const refuse: Step<Acceptance> = {
  name: '拒绝',
  run: acceptance => navigateToPage('p-check-accept-refuse', { data: JSON.stringify(keysOf(acceptance)) }),
}

const approve: Step<Acceptance> = {
  name: '同意',
  async run(acceptance, send) {
    if (await ask(DvConfirmDialog, { content: '是否确定通过审核？' }))
      await send(approveAcceptance(keysOf(acceptance)))
  },
}

const refund: Step<Acceptance> = {
  name: '确认现场退费',
  async run(acceptance, send) {
    if (await ask(DvConfirmDialog, { content: '确定该房屋已现场完成退费？' }))
      await send(refundAcceptance(keysOf(acceptance)))
  },
}

/**
 * Status 0 waits for a decision and 6 for the refund; other statuses offer the staff nothing.
 */
export const acceptanceReviewDetail: ReviewDetail<Acceptance> = {
  ...common,
  steps: offered({ 0: [refuse, approve], 6: [refund] }),
}

export const acceptanceRefusal: Refusal = {
  maxLength: 200,
  question: { title: '确定完成？', content: '完成后返回验收审核列表' },
  // `data` is the JSON from the refuse step, so the page has to be opened with it: keysOf would
  // throw on an undefined record.
  send: ({ data }, auditReason) =>
    rejectAcceptance({ ...keysOf(recordOf<AcceptanceKeys>(data)!), auditReason }),
  list: 'p-check-accept-list',
}
