import { toast } from '@platform/toast'
import { WorkOrderNodeKey } from '../../common/api/work-order/actions'
import {
  doWorkOrderAction,
  updateInspectOmitReason,
  updatePatrolOmitReason,
  type OmitReason,
  type WorkOrder,
  type WorkOrderReference,
} from '../../common/api/work-order/work-order'
import type { EstateResult } from '../../utils/request'
import type { Action } from './action-runner'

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
export type Request = (action: Action, text?: string) => Promise<EstateResult>

const request: Request = ({ order, key }, content) =>
  doWorkOrderAction({ nodeKey: key, ...referenceOf(order), content })

/** Sends the action at once. */
export const send =
  (success?: string, ask = request): Step =>
  action =>
    action.send(ask(action), success)

/** Sends it once the user has agreed. */
export const confirm =
  (content: string, ask = request): Step =>
  async action =>
    (await action.confirm({ content, ...yesOrNo })) && action.send(ask(action))

/** Sends it with a text of the user; `required` is the message where there must be one. */
export const reason =
  (title: string, placeholder: string, required = '', ask = request, maxLength = 50): Step =>
  action =>
    action.sendText({ title, placeholder, required, maxLength }, content => ask(action, content))

/** Leaves it to another page, which reports under the event's name. */
export const subPage =
  (page: string, event: string, queryOf: (order: WorkOrder, key: number) => object = referenceOf): Step =>
  ({ order, key, openPage }) =>
    openPage(page, { ...queryOf(order, key) }, event)

const collectPayment: Step = async ({ order, collect, follow }) => {
  const paymentNo = await collect(order.workOrderNo, order.totalPrice)
  if (paymentNo === undefined) return
  if (paymentNo) toast('支付成功')
  follow(1500)
}

/** A page that dispatches with the action that the server offers, and goes on with the next order if wanted. */
const staffChoice = (page: string) =>
  subPage(page, 'sendOrder', order => ({
    nodeKey: order.buttons?.map(Number).includes(WorkOrderNodeKey.REDISPATCH)
      ? WorkOrderNodeKey.REDISPATCH
      : WorkOrderNodeKey.DISPATCH,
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
    if (!isAssigned || (await action.confirm(question))) await choose(action)
  }
const dispatch = (page: string) => dispatchBy(staffChoice(page))

const putUp = (page: string) =>
  subPage(page, 'refreshDetail', (order, nodeKey) => ({ nodeKey, ...referenceOf(order) }))

export const close = (title: string, ask?: Request) =>
  reason(title, '在这里填写关单备注信息(必填)', '请填写关单原因', ask)
export const rejectBy = (ask?: Request) =>
  reason('请填写拒绝原因', '在这里填写拒绝备注信息(必填)', '请填写拒绝原因', ask)
export const approveBy = (ask?: Request) => reason('确认审核通过', '在这里填写通过备注信息(选填)', '', ask)
export const withdrawBy = (ask?: Request) => reason('撤回', '在这里填写撤回备注信息(选填)', '', ask)
export const urgeBy = (ask?: Request) => reason('催办', '在这里填写催办备注信息(选填)', '', ask)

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
  1: confirm('是否抢单'),
  2: send(),
  3: dispatch('c-repair-select-staff'),
  4: confirm('确认开始执行？'),
  5: close('关单'),
  6: withdraw,
  7: transferRepair,
  8: close('申请关单'),
  9: putUp('p-repair-putup'),
  10: putUp('p-repair-putup'),
  11: reject,
  12: urge,
  13: reject,
  14: dispatch('c-repair-select-staff'),
  15: approve,
  16: send(),
  17: approve,
  18: reject,
  19: finishRepair,
  20: reject,
  21: send(),
  22: collectPayment,
  23: subPage('c-repair-appraise', 'appraise'),
}

/** The detail of a device repair, which is neither paid nor rated. */
export const deviceRepairSteps: Steps = {
  ...repairSteps,
  3: dispatch('c-device-repair-select-staff'),
  7: transferDeviceRepair,
  9: putUp('p-device-repair-putup'),
  10: putUp('p-device-repair-putup'),
  14: dispatch('c-device-repair-select-staff'),
  19: finishDeviceRepair,
  22: undefined,
  23: undefined,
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
  1: send('抢单成功'),
  2: send('接单成功'),
  3: cardDispatch,
  4: send('执行成功'),
  7: byType({
    1: transferRepair,
    2: transferDeviceRepair,
    3: subPage('p-maintain-transfer-order', 'transferOrder', ({ workOrderNo }) => ({ orderId: workOrderNo })),
    4: transferRepair,
    5: transferRepair,
  }),
  11: reject,
  14: cardDispatch,
  19: byType({ 1: finishRepair, 2: finishDeviceRepair, 4: send('操作成功'), 5: send('操作成功') }),
  20: reject,
  21: send('转单接收成功'),
  22: collectPayment,
}

/** The staff member's own repairs. */
export const repairListSteps: Steps = { ...cardSteps, 6: withdraw, 12: urge }

/** Asks why points were missed. */
const explain =
  (reasons: () => OmitReason[], update: typeof updatePatrolOmitReason): Step =>
  async ({ order, choose, send }) => {
    if (!reasons().length) return
    const index = await choose({ dataList: reasons(), showKey: 'reasonText' })
    if (index === undefined) return
    const { reasonId, reasonText } = reasons()[index]!
    await send(update({ workOrderNo: order.workOrderNo, reasonId, reasonText }))
  }
const explainByType = (reasons: () => OmitReason[]) =>
  byType({ 4: explain(reasons, updateInspectOmitReason), 5: explain(reasons, updatePatrolOmitReason) })

/** The workbench, which also asks why a patrol or an inspection missed points. */
export const workbenchSteps = (reasons: () => OmitReason[]): Steps => ({
  ...cardSteps,
  27: explainByType(reasons),
})

/** The detail of a patrol or an inspection. */
export const roundSteps = (reasons: () => OmitReason[], canFinish: () => boolean): Steps => ({
  ...repairSteps,
  6: undefined,
  19: action => canFinish() && action.finish(request(action)),
  22: undefined,
  23: undefined,
  27: explainByType(reasons),
})
