/*
 * Describes an owner's decoration applications and their delays for the record pages, with the
 * steps the owner can take. `apply` opens the form both for a first application and for applying
 * again, when it passes the refused one along. Steps are chosen by pageCardStatus; before asking
 * for a delay or an acceptance they look at whether one is already under way.
 */
import { topPage } from '@platform/navigation'
import type { Page } from '@platform/page'
import {
  applyDecorationDelay,
  getDecorationApplyView,
  getDecorationAudit,
  getDecorationDelayAudit,
  getOwnerDecorationPage,
  revokeDecoration,
  type DecorationApplication,
} from '@estate/common/api/decoration/decoration'
import { ask } from '@estate/components/ask'
import {
  cardRows,
  decorationStamp,
  detailRows,
  withHistory,
} from '@estate/components/decoration/decoration-rows'
import { openProof } from '@estate/components/decoration/open-proof'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { confirmedStep } from '@estate/components/record/confirmed-step'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import DecorationDelayDialog from './components/decoration-delay-dialog.vue'

type Application = DecorationApplication

/**
 * A notice with no choice to make; steps return it when they stop early.
 */
const tell = (title: string) => ask(DvConfirmDialog, { title, isShowCancel: false })

/** Opens the form, unless the estate says why nothing can be applied for now. */
export async function apply(page: Page, refused?: Application) {
  const { success, errMsg } = await page.loading(getDecorationApplyView())
  if (topPage()?.route !== page.route) return // left meanwhile, or somebody rings at the door
  // A message stops the form only if the call succeeded; after a failed call the form still opens.
  if (success && errMsg) return tell(errMsg)
  // Without a refused application the second argument is undefined, and the form is opened without
  // data.
  navigateToPage('h-decoration-apply', refused && { data: JSON.stringify(refused) })
}

/**
 * Tabs filter by a status of the service that differs from pageCardStatus: 未缴费 is 2 here, while
 * the record itself then has 4.
 */
export const ownDecorationList: RecordList<Application> = {
  tabs: [
    { name: '待审核', status: '0' },
    { name: '未通过', status: '1' },
    { name: '未缴费', status: '2' },
    { name: '已缴费', status: '3' },
    { name: '已撤回', status: '4' },
  ],
  load: ({ status, current, size }) => getOwnerDecorationPage({ status, current, size }),
  title: ({ blockHouseName }) => blockHouseName,
  stamp: decorationStamp,
  rows: cardRows,
  open: ({ decorationAuditId }) => navigateToPage('h-decoration-detail', { decorationAuditId }),
}

const revoke = confirmedStep<Application>(
  '撤回',
  '是否确认撤回申请单？',
  ({ decorationAuditId }) => revokeDecoration({ decorationAuditId }),
  { leaves: true },
)

const applyAgain: Step<Application> = {
  name: '重新申请',
  // `apply` needs the page to show its loading and to see whether it is still on top when the
  // answer comes.
  run: (application, _send, page) => apply(page, application),
}

const delay: Step<Application> = {
  name: '延期',
  async run({ decorationAuditId, isAcceptanceAudit }, send) {
    // An acceptance under way rules out a delay, so this is checked before the dialog asks for the
    // months.
    if (Number(isAcceptanceAudit) === 1) return tell('该房屋验收中，无法延期')
    const delayMonth = await ask(DecorationDelayDialog)
    if (delayMonth) await send(applyDecorationDelay({ decorationAuditId, delayMonth }))
  },
}

const accept: Step<Application> = {
  name: '验收申请',
  async run({ decorationAuditId, isAcceptanceAudit, isDelayAudit }) {
    if (Number(isAcceptanceAudit) === 1) return tell('该房屋已有验收申请')
    const question = { title: '申请验收后，将自动撤回延期', cancelText: '否', confirmText: '是' }
    // With isDelayAudit at 0 the question is skipped. Other values ask first, a missing one too,
    // since Number(undefined) is NaN.
    if (Number(isDelayAudit) === 0 || (await ask(DvConfirmDialog, question)))
      navigateToPage('h-check-accept-register', { decorationAuditId })
  },
}

const steps: Record<number, Step<Application>[] | undefined> = {
  0: [revoke],
  2: [applyAgain],
  3: [applyAgain],
  5: [openProof, delay, accept],
}

export const ownDecorationDetail: RecordDetail<Application> = {
  load: ({ decorationAuditId = '' }) =>
    withHistory(getDecorationAudit({ decorationAuditId }), decorationAuditId),
  stamp: decorationStamp,
  rows: detailRows,
  steps: ({ pageCardStatus }) => steps[pageCardStatus] ?? [],
  // Status 4 has no entry in `steps`, so this hint is what tells the owner how to go on.
  hint: ({ pageCardStatus }) => Number(pageCardStatus) === 4 && '请前往物业缴纳保证金',
}

/**
 * Has no steps and no hint: a delay can be read here but not acted on.
 */
export const ownDelayDetail: RecordDetail<Application> = {
  load: ({ delayAuditId = '' }) => withHistory(getDecorationDelayAudit({ delayAuditId })),
  stamp: decorationStamp,
  rows: detailRows,
}
