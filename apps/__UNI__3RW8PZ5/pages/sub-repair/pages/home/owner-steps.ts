/*
 * Ties the owner's four actions to what happens on a tap, once for the list and once for the
 * order's page. The two tables differ in their prompts and in how paying begins; rating is the
 * same step in both.
 */
import { toast } from '@platform/toast'
import { WorkOrderNodeKey as Key } from '@estate/common/api/work-order/work-order'
import { ask } from '@estate/components/ask'
import { reason, subPage, type Step, type Steps } from '@estate/components/work-order/steps'
import HRepairPaymoney from '@estate/pages/sub-repair/components/h-repair-paymoney.vue'
import { payRepair } from './pay-repair'

const appraise = subPage('c-repair-appraise', 'appraise')

/** From a card the owner first sees what is to be paid. */
const payFromCard: Step = async ({ order, follow }) => {
  // The order of the conditions matters: if the fees are not confirmed, payRepair never runs, and
  // follow is called only after a payment.
  if ((await ask(HRepairPaymoney, { list: order.feeList ?? [] })) && (await payRepair(order))) follow(0)
}

const pay: Step = async ({ order, follow }) => {
  if (!(await payRepair(order))) return
  toast('已支付成功，感谢您的支持', { duration: 1000 })
  // Follows after the same 1000 ms that the message stays up.
  follow(1000)
}

export const ownerListSteps: Steps = {
  [Key.WITHDRAW]: reason('撤回', '撤回原因(50字以内,选填)'),
  [Key.URGE]: reason('催办', '催办内容(50字以内,选填)'),
  [Key.COLLECT]: payFromCard,
  [Key.APPRAISE]: appraise,
}

export const ownerDetailSteps: Steps = {
  [Key.WITHDRAW]: reason('撤回', '在这里填写撤回备注信息(选填)'),
  [Key.URGE]: reason('催办', '在这里填写催办备注信息(选填)'),
  [Key.COLLECT]: pay,
  [Key.APPRAISE]: appraise,
}
