import type { RequestResult } from '@platform/http'
import type { Transition } from '../../common/api/equipment/flow'
import { useMainStore } from '../../store/main'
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
import { toast } from '@platform/toast'
import type { Kind } from './kinds'

type Call = (transition: Transition) => Promise<RequestResult>

const by =
  (call: Call): Request =>
  ({ order }, text) =>
    call({ repairNo: order.workOrderNo, ...(text !== undefined && { reason: text }) })

const withStatus =
  (call: Call): Request =>
  (action, text) =>
    by(transition => call({ ...transition, status: action.order.workOrderStatus }))(action, text)

const assistance = ({ flow, workflowType }: Kind, title: string, type: 1 | 4) => {
  const hint = '请输入申请理由,必填100字以内'
  const ask: Request = async ({ order }, text = '') => {
    const { projectId, userId } = useMainStore()
    const answer = await flow.assistance({
      repairNo: order.workOrderNo,
      reason: text,
      type,
      deptId: projectId,
      createBy: userId,
      workflowType,
    })
    if (answer.success && type === 1) toast(answer.errMsg)
    return answer
  }
  return reason(title, hint, hint, ask, 100)
}

/** The actions of an order's page. `finish` ends the work on the order that is shown. */
export function equipmentSteps(kind: Kind, finish: () => Promise<RequestResult>): Steps {
  const { flow, pages } = kind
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
    0: dispatchBy(chooseStaff),
    1: withdrawBy(withStatus(flow.withdraw)),
    2: close('关单', withStatus(flow.close)),
    3: confirm('是否抢单', by(flow.grab)),
    4: send('', by(flow.acceptTransfer)),
    5: rejectBy(({ order }, text) => flow.refuseTransfer({ workflowNo: order.workOrderNo, reason: text })),
    7: subPage(pages.transfer, 'transferOrder', ({ workOrderNo }) => ({ orderId: workOrderNo })),
    8: close('申请关单', by(flow.applyClose)),
    10: rejectBy(by(flow.rejectClose)),
    11: approveBy(by(flow.approveClose)),
    12: confirm('确认开始执行？', by(flow.execute)),
    13: putUp(1),
    14: putUp(0),
    15: rejectBy(by(flow.rejectHangUp)),
    16: approveBy(by(flow.approveHangUp)),
    18: urgeBy(by(flow.urge)),
    19: action => action.finish(finish()),
    20: send('', withStatus(flow.activate)),
    22: send('', by(flow.grab)),
    23: rejectBy(by(flow.refuse)),
    26: assistance(kind, '申请协助', 1),
    27: assistance(kind, '撤回协助', 4),
  }
}
