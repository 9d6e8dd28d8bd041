/*
 * Maps each node key of an equipment order to the step that its button starts. Small adapters
 * bring the calls of a kind's flow into the shape of a `Request`, which takes the action with its
 * order and perhaps a text. The helpers shared with the usual work orders build the steps from
 * these requests, while the kind supplies the flow and the sub pages.
 */
import type { RequestResult } from '@platform/http'
import { EquipmentNodeKey as Key, type Transition } from '@estate/common/api/equipment/flow'
import { useMainStore } from '@estate/store/main'
import { toast } from '@platform/toast'
import {
  approveBy,
  close,
  confirm,
  dispatchBy,
  reason,
  rejectBy,
  send,
  subPage,
  urgeBy,
  withdrawBy,
  type Request,
  type Steps,
} from '../work-order/steps'
import type { Kind } from './kinds'

type Call = (transition: Transition) => Promise<RequestResult>

/**
 * The number of the order travels as `repairNo`. A missing text leaves `reason` out of the
 * request, but an empty one is sent.
 */
const by =
  (call: Call): Request =>
  ({ order }, text) =>
    call({ repairNo: order.workOrderNo, ...(text !== undefined && { reason: text }) })

/**
 * Adds the status of the order to what `by` sends; withdrawing, closing and activating use it.
 */
const withStatus =
  (call: Call): Request =>
  (action, text) =>
    by(transition => call({ ...transition, status: action.order.workOrderStatus }))(action, text)

/**
 * Asking for assistance (type 1) and withdrawing it (type 4) go through the same call and differ
 * only in title and type. The 100 at the end has to agree with the limit named in the hint.
 */
const assistance = ({ flow, workflowType }: Kind, title: string, type: 1 | 4) => {
  const hint = '请输入申请理由,必填100字以内'
  const ask: Request = async ({ order }, text = '') => {
    // The store is read when the request is made, so project and user are those of that moment.
    const { projectId, userId } = useMainStore()
    const answer = await flow.assistance({
      repairNo: order.workOrderNo,
      reason: text,
      type,
      deptId: projectId,
      createBy: userId,
      workflowType,
    })
    // The message of a successful answer is shown for type 1 alone; the answer is returned in
    // either case.
    if (answer.success && type === 1) toast(answer.errMsg)
    return answer
  }
  return reason(title, hint, hint, ask, 100)
}

/** The actions of an order's page. `finish` ends the work on the order that is shown. */
export function equipmentSteps(kind: Kind, finish: () => Promise<RequestResult>): Steps {
  const { flow, pages } = kind
  // Mode 1 puts up directly and 0 applies for it; `handlingOf` makes the same distinction when it
  // reads the query.
  const putUp = (mode: 0 | 1) =>
    subPage(pages.putUp, 'refreshDetail', ({ workOrderNo, workOrderStatus }) => ({
      repairNo: workOrderNo,
      mode,
      status: workOrderStatus,
    }))
  const chooseStaff = subPage(pages.dispatch, 'sendOrder', ({ workOrderNo, workOrderStatus }) => ({
    orderId: workOrderNo,
    historyKey: 'repair-send',
    showContinue: true,
    status: workOrderStatus,
  }))
  return {
    [Key.DISPATCH]: dispatchBy(chooseStaff),
    [Key.WITHDRAW]: withdrawBy(withStatus(flow.withdraw)),
    [Key.CLOSE]: close('关单', withStatus(flow.close)),
    [Key.GRAB]: confirm('是否抢单', by(flow.grab)),
    [Key.ACCEPT_TRANSFER]: send('', by(flow.acceptTransfer)),
    [Key.REJECT_TRANSFER]: rejectBy(({ order }, text) =>
      flow.refuseTransfer({ workflowNo: order.workOrderNo, reason: text }),
    ),
    [Key.TRANSFER]: subPage(pages.transfer, 'transferOrder', ({ workOrderNo }) => ({ orderId: workOrderNo })),
    [Key.APPLY_CLOSE]: close('申请关单', by(flow.applyClose)),
    [Key.REJECT_CLOSE]: rejectBy(by(flow.rejectClose)),
    [Key.APPROVE_CLOSE]: approveBy(by(flow.approveClose)),
    [Key.EXECUTE]: confirm('确认开始执行？', by(flow.execute)),
    [Key.PUT_UP]: putUp(1),
    [Key.APPLY_PUT_UP]: putUp(0),
    [Key.REJECT_PUT_UP]: rejectBy(by(flow.rejectHangUp)),
    [Key.APPROVE_PUT_UP]: approveBy(by(flow.approveHangUp)),
    [Key.URGE]: urgeBy(by(flow.urge)),
    // The work is ended at the tap, and the action receives the promise already under way, not the
    // function.
    [Key.FINISH]: action => action.finish(finish()),
    [Key.ACTIVATE]: send('', withStatus(flow.activate)),
    [Key.GRAB_OPEN]: send('', by(flow.grab)),
    [Key.REJECT]: rejectBy(by(flow.refuse)),
    [Key.ASK_ASSISTANCE]: assistance(kind, '申请协助', 1),
    [Key.WITHDRAW_ASSISTANCE]: assistance(kind, '撤回协助', 4),
  }
}
