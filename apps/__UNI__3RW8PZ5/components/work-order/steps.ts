import { failureText, type RequestResult } from '@platform/http'
import { whileLoading } from '@platform/loading'
import { topPage } from '@platform/navigation'
import { toast } from '@platform/toast'
import {
  doWorkOrderAction,
  getPatrolOmitReasons,
  updateInspectOmitReason,
  updatePatrolOmitReason,
  type WorkOrder,
  type WorkOrderReference,
  WorkOrderNodeKey as Key,
} from '@estate/common/api/work-order/work-order'
import { ask } from '../ask'
import DvBottomSingleDialog from '../dv-bottom-single-dialog/dv-bottom-single-dialog.vue'
import DvConfirmDialog from '../dv-confirm-dialog/dv-confirm-dialog.vue'
import type { Action } from './action-runner'
import DvPaymentDialog from './dv-payment-dialog/dv-payment-dialog.vue'

/** What happens when a button is tapped. An action without a step does nothing. */
export type Step = (action: Action) => unknown
export type Steps = Partial<Record<number, Step>>

const yesOrNo = { cancelText: '否', confirmText: '是' }

const referenceOf = ({ workOrderNo, workOrderStatus, workOrderType }: WorkOrder): WorkOrderReference => ({
  workOrderNo,
  workOrderStatus,
  workOrderType,
})

/** Has the server carry out an action, with the user's text if there is one. */
export type Request = (action: Action, text?: string) => Promise<RequestResult>

const request: Request = ({ order, key }, content) =>
  doWorkOrderAction({ nodeKey: key, ...referenceOf(order), content })

/** Sends the action at once. */
export const send =
  (success?: string, call = request): Step =>
  action =>
    action.send(call(action), success)

/** Sends it once the user has agreed. */
export const confirm =
  (content: string, call = request): Step =>
  async action =>
    (await ask(DvConfirmDialog, { content, ...yesOrNo })) && action.send(call(action))

/** Sends it with a text of the user; `required` is the message where there must be one. */
export const reason =
  (title: string, placeholder: string, required = '', call = request, maxLength = 50): Step =>
  action =>
    action.sendText({ title, placeholder, required, maxLength }, content => call(action, content))

/** Leaves it to another page, which reports under the event's name. */
export const subPage =
  (page: string, event: string, queryOf: (order: WorkOrder, key: number) => object = referenceOf): Step =>
  ({ order, key, openPage }) =>
    openPage(page, { ...queryOf(order, key) }, event)

const collectPayment: Step = async ({ order, follow }) => {
  const paymentNo = await ask(DvPaymentDialog, order)
  if (paymentNo === undefined) return
  if (paymentNo) toast('支付成功')
  follow(1500)
}

/** A page that dispatches with the action that the server offers, and goes on with the next order if wanted. */
const staffChoice = (page: string) =>
  subPage(page, 'sendOrder', order => ({
    nodeKey: order.buttons?.map(Number).includes(Key.REDISPATCH) ? Key.REDISPATCH : Key.DISPATCH,
    ...referenceOf(order),
    showContinue: true,
  }))

/** An order that someone works on already is taken from them, so the user is asked first. */
export const dispatchBy =
  (choose: Step): Step =>
  async action => {
    const isAssigned = String(action.order.workOrderStatus) === '5'
    const question = {
      title: '派单',
      content: '当前任务已有执行人员，继续指派其他人员则会关单已指派人员任务！',
      ...yesOrNo,
    }
    if (!isAssigned || (await ask(DvConfirmDialog, question))) await choose(action)
  }
const dispatch = (page: string) => dispatchBy(staffChoice(page))

const putUp = (page: string) =>
  subPage(page, 'refreshDetail', (order, nodeKey) => ({ nodeKey, ...referenceOf(order) }))

export const close = (title: string, call?: Request) =>
  reason(title, '在这里填写关单备注信息(必填)', '请填写关单原因', call)
export const rejectBy = (call?: Request) =>
  reason('请填写拒绝原因', '在这里填写拒绝备注信息(必填)', '请填写拒绝原因', call)
export const approveBy = (call?: Request) => reason('确认审核通过', '在这里填写通过备注信息(选填)', '', call)
export const withdrawBy = (call?: Request) => reason('撤回', '在这里填写撤回备注信息(选填)', '', call)
export const urgeBy = (call?: Request) => reason('催办', '在这里填写催办备注信息(选填)', '', call)

const [reject, approve, withdraw, urge] = [rejectBy(), approveBy(), withdrawBy(), urgeBy()]

const transferRepair = subPage('p-repair-transfer-order', 'transferOrder')
const transferDeviceRepair = subPage('p-device-repair-transfer-order', 'transferOrder')

const finishRepair = subPage('p-repair-finish-feedback', 'repairFinishFeedback', order => ({
  ...referenceOf(order),
  serviceId: order.wyServiceId,
  createTime: order.createTime,
}))
const finishDeviceRepair = subPage('p-device-repair-finish-feedback', 'repairFinishFeedback', order => ({
  ...referenceOf(order),
  createTime: order.createTime,
}))

/** The detail of a house repair. */
export const repairSteps: Steps = {
  [Key.GRAB]: confirm('是否抢单'),
  [Key.ACCEPT]: send(),
  [Key.DISPATCH]: dispatch('c-repair-select-staff'),
  [Key.EXECUTE]: confirm('确认开始执行？'),
  [Key.CLOSE]: close('关单'),
  [Key.WITHDRAW]: withdraw,
  [Key.TRANSFER]: transferRepair,
  [Key.APPLY_CLOSE]: close('申请关单'),
  [Key.APPLY_PUT_UP]: putUp('p-repair-putup'),
  [Key.PUT_UP]: putUp('p-repair-putup'),
  [Key.REJECT]: reject,
  [Key.URGE]: urge,
  [Key.REJECT_CLOSE]: reject,
  [Key.REDISPATCH]: dispatch('c-repair-select-staff'),
  [Key.APPROVE_CLOSE]: approve,
  [Key.ACTIVATE]: send(),
  [Key.APPROVE_PUT_UP]: approve,
  [Key.REJECT_PUT_UP]: reject,
  [Key.FINISH]: finishRepair,
  [Key.REJECT_TRANSFER]: reject,
  [Key.ACCEPT_TRANSFER]: send(),
  [Key.COLLECT]: collectPayment,
  [Key.APPRAISE]: subPage('c-repair-appraise', 'appraise'),
}

/** The detail of a device repair, which is neither paid nor rated. */
export const deviceRepairSteps: Steps = {
  ...repairSteps,
  [Key.DISPATCH]: dispatch('c-device-repair-select-staff'),
  [Key.TRANSFER]: transferDeviceRepair,
  [Key.APPLY_PUT_UP]: putUp('p-device-repair-putup'),
  [Key.PUT_UP]: putUp('p-device-repair-putup'),
  [Key.REDISPATCH]: dispatch('c-device-repair-select-staff'),
  [Key.FINISH]: finishDeviceRepair,
  [Key.COLLECT]: undefined,
  [Key.APPRAISE]: undefined,
}

/** Cards stand for orders of every type. */
const byType =
  (steps: Record<string, Step>): Step =>
  action =>
    steps[action.order.workOrderType]?.(action)

/** Dispatches with the very action that was tapped. */
const cardStaffChoice = (historyKey: string, more = {}) =>
  subPage('c-repair-select-staff', 'sendOrder', (order, nodeKey) => ({
    nodeKey,
    ...referenceOf(order),
    historyKey,
    ...more,
  }))

const cardDispatch = byType({
  1: cardStaffChoice('repair-send'),
  2: staffChoice('c-device-repair-select-staff'),
  3: subPage('c-maintain-select-staff', 'sendOrder', order => ({
    orderId: order.workOrderNo,
    historyKey: 'maintain-repair-send',
    status: order.workOrderStatus,
  })),
  4: cardStaffChoice('inspection-repair-send', { showContinue: true }),
  5: cardStaffChoice('patrol-send', { showContinue: true }),
})

const cardSteps: Steps = {
  [Key.GRAB]: send('抢单成功'),
  [Key.ACCEPT]: send('接单成功'),
  [Key.DISPATCH]: cardDispatch,
  [Key.EXECUTE]: send('执行成功'),
  [Key.TRANSFER]: byType({
    1: transferRepair,
    2: transferDeviceRepair,
    3: subPage('p-maintain-transfer-order', 'transferOrder', ({ workOrderNo }) => ({ orderId: workOrderNo })),
    4: transferRepair,
    5: transferRepair,
  }),
  [Key.REJECT]: reject,
  [Key.REDISPATCH]: cardDispatch,
  [Key.FINISH]: byType({ 1: finishRepair, 2: finishDeviceRepair, 4: send('操作成功'), 5: send('操作成功') }),
  [Key.REJECT_TRANSFER]: reject,
  [Key.ACCEPT_TRANSFER]: send('转单接收成功'),
  [Key.COLLECT]: collectPayment,
}

/** The staff member's own repairs. */
export const repairListSteps: Steps = { ...cardSteps, [Key.WITHDRAW]: withdraw, [Key.URGE]: urge }

/** Asks why points were missed. */
const explain =
  (update: typeof updatePatrolOmitReason): Step =>
  async ({ order, send }) => {
    const page = topPage()
    const answer = await whileLoading(getPatrolOmitReasons(), '', page)
    if (topPage() !== page) return
    if (!answer.success) return toast(failureText(answer))
    const reasons = answer.data
    if (!reasons.length) return
    const index = await ask(DvBottomSingleDialog, { dataList: reasons, showKey: 'reasonText' })
    if (index === undefined) return
    const { reasonId, reasonText } = reasons[index]!
    await send(update({ workOrderNo: order.workOrderNo, reasonId, reasonText }))
  }
const explainByType = byType({ 4: explain(updateInspectOmitReason), 5: explain(updatePatrolOmitReason) })

/** The workbench, which also asks why a patrol or an inspection missed points. */
export const workbenchSteps: Steps = { ...cardSteps, [Key.EXPLAIN_OMISSION]: explainByType }

/** The detail of a patrol or an inspection. */
export const roundSteps = (canFinish: () => boolean): Steps => ({
  ...repairSteps,
  [Key.WITHDRAW]: undefined,
  [Key.FINISH]: action => canFinish() && action.finish(request(action)),
  [Key.COLLECT]: undefined,
  [Key.APPRAISE]: undefined,
  [Key.EXPLAIN_OMISSION]: explainByType,
})
