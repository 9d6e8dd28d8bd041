/*
 * Sets up the staff's review of requests to extend a decoration, by handing staffReview its pages,
 * tabs, texts and service calls. No later steps are passed, so nothing is added here for a request
 * that has been decided.
 */
import {
  approveDecorationDelay,
  getDecorationDelayAudit,
  getDecorationDelayPage,
  rejectDecorationDelay,
  type DecorationDelay,
  type DelayKeys,
} from '@estate/common/api/decoration/decoration'
import { decorationStamp } from '@estate/components/decoration/decoration-rows'
import { staffReview } from '@estate/components/decoration/staff-review'

export const delayReview = staffReview<DelayKeys, DecorationDelay>({
  pages: ['p-decoration-delay-list', 'p-decoration-delay-detail', 'p-decoration-delay-refuse'],
  id: 'delayAuditId',
  tabs: ['待审批', '已通过', '未通过', '已撤回'],
  // Status 1 gets a picture of its own; the others share those of decoration applications.
  stamp: delay => (Number(delay.pageCardStatus) === 1 ? 'common/icon_passed.png' : decorationStamp(delay)),
  getPage: getDecorationDelayPage,
  getOne: delayAuditId => getDecorationDelayAudit({ delayAuditId }),
  keysOf: ({ delayAuditId, houseId, projectId }) => ({ delayAuditId, houseId, projectId }),
  approve: approveDecorationDelay,
  reject: rejectDecorationDelay,
  approveQuestion: '是否通过审核？',
  returnText: '完成后返回延期审核列表',
})
