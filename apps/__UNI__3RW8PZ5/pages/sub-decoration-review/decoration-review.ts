import {
  approveDecoration,
  confirmDecorationPayment,
  getDecorationAudit,
  getDecorationPage,
  rejectDecoration,
  type DecorationApplication,
} from '../../common/api/decoration/decoration'
import { ask } from '../../components/ask'
import {
  cardRows,
  decorationStamp,
  detailRows,
  withHistory,
} from '../../components/decoration/decoration-rows'
import { openProof } from '../../components/decoration/open-proof'
import DvConfirmDialog from '../../components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { recordOf } from '../../components/review/record-of'
import type { Refusal, ReviewDetail, ReviewList, Step } from '../../components/review/review'
import { navigateToPage } from '../../router/router'

type Application = DecorationApplication

const keysOf = ({ decorationAuditId, houseId, projectId }: Application) => ({
  decorationAuditId,
  houseId,
  projectId,
})

const refuse: Step<Application> = {
  name: '拒绝',
  run: application => navigateToPage('p-decoration-refuse', { data: JSON.stringify(keysOf(application)) }),
}

const approve: Step<Application> = {
  name: '同意',
  async run(application, send) {
    if (await ask(DvConfirmDialog, { title: '是否确定通过审核？' }))
      await send(approveDecoration(keysOf(application)))
  },
}

const confirmPayment: Step<Application> = {
  name: '确认现场缴费',
  async run(application, send) {
    if (await ask(DvConfirmDialog, { title: '确定该房屋已现场完成缴费？' }))
      await send(confirmDecorationPayment(keysOf(application)))
  },
}

const steps: Record<number, Step<Application>[] | undefined> = {
  0: [refuse, approve],
  4: [confirmPayment],
  5: [openProof],
}

export const decorationReviewList: ReviewList<Application> = {
  tabs: [
    { name: '待审核', status: '0' },
    { name: '已完成', status: '1' },
    { name: '未缴费', status: '2' },
    { name: '已缴费', status: '3' },
  ],
  load: ({ status, current, size }) => getDecorationPage({ status, current, size }),
  title: ({ blockHouseName }) => blockHouseName,
  stamp: decorationStamp,
  rows: cardRows,
  open: ({ decorationAuditId }) => navigateToPage('p-decoration-detail', { decorationAuditId }),
}

export const decorationReviewDetail: ReviewDetail<Application> = {
  load: ({ decorationAuditId = '' }) => withHistory(getDecorationAudit({ decorationAuditId })),
  stamp: decorationStamp,
  rows: detailRows,
  steps: ({ delFlag, pageCardStatus }) => (String(delFlag) === '0' && steps[pageCardStatus]) || [],
}

export const decorationRefusal: Refusal = {
  maxLength: 200,
  question: { title: '确定完成？', content: '完成后返回装修审核列表' },
  send: ({ data }, auditReason) => rejectDecoration({ ...keysOf(recordOf<Application>(data)!), auditReason }),
  list: 'p-decoration-review-list',
}
