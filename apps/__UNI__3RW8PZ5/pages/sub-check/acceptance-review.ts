/*
 * Sets up the staff's review of acceptances by handing staffReview its pages, tabs, texts and
 * service calls. Beyond approving and rejecting it adds a later step, which confirms that the
 * deposit was refunded on the spot.
 */
import {
  approveAcceptance,
  getAcceptanceAudit,
  getAcceptancePage,
  refundAcceptance,
  rejectAcceptance,
  type AcceptanceAudit,
  type AcceptanceKeys,
} from '@estate/common/api/decoration/acceptance'
import { staffReview } from '@estate/components/decoration/staff-review'
import { confirmedStep } from '@estate/components/record/confirmed-step'
import { acceptanceStamp, isClosed } from './acceptance-state'

/**
 * Picks the four keys by name, so the refund is sent with these and not with the whole acceptance
 * that the step receives.
 */
const keysOf = ({
  decorationAuditId,
  delayAuditId,
  acceptanceAuditId,
  houseId,
}: AcceptanceKeys): AcceptanceKeys => ({ decorationAuditId, delayAuditId, acceptanceAuditId, houseId })

export const acceptanceReview = staffReview<AcceptanceKeys, AcceptanceAudit>({
  pages: ['p-check-accept-list', 'p-check-accept-detail', 'p-check-accept-refuse'],
  id: 'acceptanceAuditId',
  tabs: ['待验收', '已完成', '未退款', '已退款'],
  stamp: acceptanceStamp,
  getPage: getAcceptancePage,
  getOne: acceptanceAuditId => getAcceptanceAudit({ acceptanceAuditId }),
  keysOf,
  approve: approveAcceptance,
  reject: rejectAcceptance,
  approveQuestion: '是否确定通过审核？',
  returnText: '完成后返回验收审核列表',
  isClosed,
  laterSteps: {
    6: [
      confirmedStep('确认现场退费', '确定该房屋已现场完成退费？', acceptance =>
        refundAcceptance(keysOf(acceptance)),
      ),
    ],
  },
})
