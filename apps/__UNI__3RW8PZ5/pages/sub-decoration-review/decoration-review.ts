/*
 * Sets up the staff's review of decoration applications through staffReview. Beyond approving and
 * rejecting it adds later steps: under 4 a payment made on the spot is confirmed, under 5
 * openProof is offered.
 */
import {
  approveDecoration,
  confirmDecorationPayment,
  getDecorationAudit,
  getDecorationPage,
  rejectDecoration,
  type DecorationApplication,
  type DecorationKeys,
} from '@estate/common/api/decoration/decoration'
import { decorationStamp } from '@estate/components/decoration/decoration-rows'
import { openProof } from '@estate/components/decoration/open-proof'
import { staffReview } from '@estate/components/decoration/staff-review'
import { confirmedStep } from '@estate/components/record/confirmed-step'

/**
 * The payment is confirmed with these three fields, not with the whole application.
 */
const keysOf = ({ decorationAuditId, houseId, projectId }: DecorationKeys): DecorationKeys => ({
  decorationAuditId,
  houseId,
  projectId,
})

export const decorationReview = staffReview<DecorationKeys, DecorationApplication>({
  pages: ['p-decoration-review-list', 'p-decoration-detail', 'p-decoration-refuse'],
  id: 'decorationAuditId',
  tabs: ['待审核', '已完成', '未缴费', '已缴费'],
  stamp: decorationStamp,
  getPage: getDecorationPage,
  getOne: decorationAuditId => getDecorationAudit({ decorationAuditId }),
  keysOf,
  approve: approveDecoration,
  reject: rejectDecoration,
  approveQuestion: '是否确定通过审核？',
  returnText: '完成后返回装修审核列表',
  // Stricter than for acceptances, where just 1 closes a record: here whatever isn't 0 does, even
  // a missing delFlag, which becomes "undefined".
  isClosed: ({ delFlag }) => String(delFlag) !== '0',
  laterSteps: {
    4: [
      confirmedStep('确认现场缴费', '确定该房屋已现场完成缴费？', application =>
        confirmDecorationPayment(keysOf(application)),
      ),
    ],
    5: [openProof],
  },
})
