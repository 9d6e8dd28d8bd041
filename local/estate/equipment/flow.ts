import { hour, timeText } from '../ids'
import { act, closingOf, type WorkOrder } from '../orders/work-order'
import { movesFor, states, stepsFor, type State } from '../orders/work-order-flow'
import type { Person } from '../people/people'
import { Refusal, Remark, type Call, type Services } from '../services'

/** How the orders for equipment call the actions of the workflow. */
const keys: Record<number, string> = {
  1: '3',
  2: '12',
  3: '0',
  4: '12',
  5: '2',
  6: '1',
  7: '7',
  8: '8',
  9: '14',
  10: '13',
  11: '23',
  12: '18',
  13: '10',
  14: '0',
  15: '11',
  16: '20',
  17: '16',
  18: '15',
  19: '19',
  20: '5',
  21: '4',
  24: '6',
  25: '9',
  26: '17',
}

export type FindOrder = (call: Call, no: unknown) => WorkOrder

const isWorking = (order: WorkOrder, user: Person) => order.handler === user && order.state === 'processing'

/** What the user may do now; the last ones get the large buttons. */
export const keysOf = (order: WorkOrder, user: Person) => [
  ...(isWorking(order, user) ? [order.assistance ? '27' : '26'] : []),
  ...new Set(stepsFor(order.state, order, user).map(([key]) => keys[key]!)),
]

/** These orders number some of their states in their own way; `own` holds what only one kind does. */
export const statusOf = ({ state }: WorkOrder, own: Partial<Record<State, number>> = {}) =>
  ({ hungUp: 9, done: 99, ...own })[state as string] ?? states[state].status

const time = (value?: number) => (value === undefined ? undefined : timeText(value))
const hoursBetween = (from?: number, to?: number) =>
  from && to ? Math.max(0.1, Number(((to - from) / hour).toFixed(1))) : undefined

/** What the records of both kinds of orders tell, each in words of its own. */
export function historyOf(order: WorkOrder) {
  const { state, request, finish, startedAt, deadline } = order
  const closing = closingOf(order)
  const endedAt = finish?.at ?? closing?.at
  const isLate = !!endedAt && endedAt > deadline
  const isOverdue = !endedAt && Date.now() > deadline
  return {
    begin: time(startedAt),
    end: time(endedAt),
    isLate,
    lateHours: isLate ? hoursBetween(deadline, endedAt) : undefined,
    hours: hoursBetween(startedAt, endedAt),
    stamp: state === 'done' ? (isLate ? 2 : 1) : closing ? 4 : isOverdue ? 3 : undefined,
    check: request && {
      type: state === 'transferring' ? '2' : '1',
      reason: request.reason,
      createTime: timeText(request.at),
      updateTime: time(endedAt),
      applicantName: request.by.name,
      hangUpEndTime: request.until,
    },
  }
}

/** Carries out whichever of the actions is offered now. */
const transition =
  (find: FindOrder, ...nodeKeys: number[]) =>
  (call: Call): void => {
    const { repairNo, workflowNo, status, reason, hangUpEndTime, applicantId } = {
      ...call.query,
      ...call.body,
    }
    const order = find(call, repairNo ?? workflowNo)
    // Some requests tell in which state the user saw the order.
    if (status && String(status) !== String(statusOf(order)))
      throw new Refusal('工单状态已变化，请刷新后再试')
    const offered = movesFor(order.state, order, call.user).find(([key]) => nodeKeys.includes(key))
    act(order, call.user, {
      nodeKey: offered?.[0] ?? nodeKeys[0]!,
      content: reason,
      time: hangUpEndTime,
      nodeAssignees: [applicantId],
    })
  }

/** Whoever was given an order takes it by beginning with it. */
const execute = (find: FindOrder) => (call: Call) => {
  const order = find(call, { ...call.query, ...call.body }.repairNo)
  if (order.state === 'toAccept') act(order, call.user, { nodeKey: 2 })
  act(order, call.user, { nodeKey: 4 })
}

/** The handler asks for help with an order (1), or takes the request back (4). */
const assistance = (find: FindOrder) => (call: Call) => {
  const { repairNo, type, reason } = call.body
  const order = find(call, repairNo)
  const isRequest = Number(type) === 1
  if (order.handler !== call.user) throw new Refusal('您不是该工单的处理人')
  if (!reason) throw new Refusal('请填写原因')
  if (isRequest === !!order.assistance) throw new Refusal('工单状态已变化，请刷新后再试')
  order.assistance = isRequest ? { reason, at: Date.now() } : undefined
  return new Remark(isRequest ? '协助申请已提交' : '协助申请已撤回')
}

const nextOf = (find: FindOrder, orders: (call: Call) => WorkOrder[]) => (call: Call) => {
  const current = find(call, call.query.repairNo)
  return orders(call).find(order => order.state === 'toAssign' && order !== current)?.no ?? ''
}

interface Names {
  applyClose: string
  execute: string
  refuse: string
  urge: string
  /** Full routes. */
  assistance: string
  next: string
}

export const flowServices = (
  root: string,
  names: Names,
  find: FindOrder,
  orders: (call: Call) => WorkOrder[],
): Services => ({
  [`POST ${root}/staffRevokeRepairWorkOrder?`]: transition(find, 6),
  [`POST ${root}/close`]: transition(find, 5),
  [`POST ${root}/${names.applyClose}`]: transition(find, 8),
  [`POST ${root}/rejectCloseWorkOrderApply`]: transition(find, 13),
  [`POST ${root}/agreeCloseWorkOrderApply`]: transition(find, 15),
  [`POST ${root}/rob`]: transition(find, 1),
  [`POST ${root}/${names.execute}`]: execute(find),
  [`POST ${root}/${names.refuse}`]: transition(find, 11),
  [`POST ${root}/assign`]: transition(find, 3, 14),
  [`POST ${root}/transfer`]: transition(find, 7),
  [`POST ${root}/transferAccept?`]: transition(find, 21),
  [`POST ${root}/transferRefuse`]: transition(find, 20),
  [`POST ${root}/applyHangUp`]: transition(find, 9),
  [`POST ${root}/hangUp`]: transition(find, 10),
  [`POST ${root}/rejectHandUpApply`]: transition(find, 18),
  [`POST ${root}/agreeHangUpApply`]: transition(find, 17),
  [`POST ${root}/cancelHangUp`]: transition(find, 16),
  [`POST ${root}/${names.urge}`]: transition(find, 12),
  [names.assistance]: assistance(find),
  [names.next]: nextOf(find, orders),
})
