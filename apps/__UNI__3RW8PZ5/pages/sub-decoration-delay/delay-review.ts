import {
  approveDecorationDelay,
  getDecorationDelayAudit,
  getDecorationDelayPage,
  rejectDecorationDelay,
  type DecorationDelay,
} from '../../common/api/decoration/decoration'
import { ask } from '../../components/ask'
import {
  cardRows,
  decorationStamp,
  detailRows,
  withHistory,
} from '../../components/decoration/decoration-rows'
import DvConfirmDialog from '../../components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { recordOf } from '../../components/review/record-of'
import type { Refusal, ReviewDetail, ReviewList, Step } from '../../components/review/review'
import { navigateToPage } from '../../router/router'

const keysOf = ({ delayAuditId, houseId, projectId }: DecorationDelay) => ({
  delayAuditId,
  houseId,
  projectId,
})

const refuse: Step<DecorationDelay> = {
  name: '拒绝',
  run: delay => navigateToPage('p-decoration-delay-refuse', { data: JSON.stringify(keysOf(delay)) }),
}

const approve: Step<DecorationDelay> = {
  name: '同意',
  async run(delay, send) {
    if (await ask(DvConfirmDialog, { title: '是否通过审核？' }))
      await send(approveDecorationDelay(keysOf(delay)))
  },
}

const stamp = (delay: DecorationDelay) =>
  Number(delay.pageCardStatus) === 1 ? 'common/icon_passed.png' : decorationStamp(delay)

export const delayReviewList: ReviewList<DecorationDelay> = {
  tabs: [
    { name: '待审批', status: '0' },
    { name: '已通过', status: '1' },
    { name: '未通过', status: '2' },
    { name: '已撤回', status: '3' },
  ],
  load: ({ status, current, size }) => getDecorationDelayPage({ status, current, size }),
  title: ({ blockHouseName }) => blockHouseName,
  stamp,
  rows: cardRows,
  open: ({ delayAuditId }) => navigateToPage('p-decoration-delay-detail', { delayAuditId }),
}

export const delayReviewDetail: ReviewDetail<DecorationDelay> = {
  load: ({ delayAuditId = '' }) => withHistory(getDecorationDelayAudit({ delayAuditId })),
  stamp,
  rows: detailRows,
  steps: ({ pageCardStatus }) => (Number(pageCardStatus) === 0 ? [refuse, approve] : []),
}

export const delayRefusal: Refusal = {
  maxLength: 200,
  question: { title: '确定完成？', content: '完成后返回延期审核列表' },
  send: ({ data }, auditReason) =>
    rejectDecorationDelay({ ...keysOf(recordOf<DecorationDelay>(data)!), auditReason }),
  list: 'p-decoration-delay-list',
}
