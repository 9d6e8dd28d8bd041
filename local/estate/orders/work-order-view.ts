import { hour, minute, timeText } from '../ids'
import type { Person } from '../people/people'
import { plannedStaff } from '../tables/maintenance'
import { closingOf, feeTotal, type WorkOrder } from './work-order'
import { movesFor, states, stepsFor, type State } from './work-order-flow'

export const labelNames: Record<string, string> = {
  0: '待抢单',
  1: '待接单',
  2: '待分派',
  3: '待处理',
  4: '处理中',
  5: '待审批',
  6: '待支付',
  7: '待评价',
  8: '已关单',
  9: '已撤回',
  10: '已完成',
}

export const isPlanned = ({ type }: WorkOrder) => type > '2'

/** Planned orders carry the name of their stage instead of a code. */
const stage = (label: string) =>
  ({ 4: 'PROCESSING', 5: 'PROCESSING', 8: 'CLOSED', 9: 'CLOSED', 10: 'DONE' })[label] ?? 'UNPROCESSED'

/** Patrols and inspections number their states in a way of their own. */
const roundStatus: Partial<Record<State, number>> = {
  toAccept: 4,
  toProcess: 3,
  processing: 5,
  done: 99,
}

const statusOf = (state: State, type: string) => (type >= '4' && roundStatus[state]) || states[state].status

const isEnded = ({ finish, state }: WorkOrder) => !!finish || state === 'closed' || state === 'missed'

/** Code of the corner tag: hung up, finished too late, past its time, missed. */
function tag(order: WorkOrder, now: number) {
  if (order.state === 'hungUp') return '0'
  if (order.state === 'missed' || order.missedReason) return '3'
  if (order.state === 'withdrawn') return ''
  if (order.finish) return order.finish.at > order.deadline ? '1' : ''
  return !isEnded(order) && now > order.deadline ? '2' : ''
}

/** "HH:mm" until the deadline; empty once it has passed or the work is done. */
function timeLeft(order: WorkOrder, now: number) {
  const left = order.deadline - now
  if (isEnded(order) || left <= 0) return ''
  return [left / hour, (left % hour) / minute]
    .map(part => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}

const time = (value?: number) => (value === undefined ? '' : timeText(value))

/** The order as the applications read it, with the keys of the actions that the user may take now. */
export function viewOf(order: WorkOrder, user: Person, now = Date.now()) {
  const { label, ownerLabel, step } = states[order.state]
  const { request, finish, handler, reporter, check } = order
  const closing = closingOf(order)
  const planned = isPlanned(order)
  return {
    id: order.id,
    workOrderNo: order.no,
    workOrderType: Number(order.type),
    workOrderStatus: statusOf((planned && closing && order.before) || order.state, order.type),
    workOrderLink: order.linkedNo,
    wyLabelStatus: planned ? stage(label) : label,
    yzLabelStatus: ownerLabel,
    yzWorkOrderSchedule: step,
    buttonName: labelNames[label],
    buttons: stepsFor(order.state, order, user).map(([key]) => key),
    tableTag: tag(order, now),
    residueTime: timeLeft(order, now),
    gradeSort: order.isUrgent ? 2 : 1,

    serviceName: order.service.name,
    wyServiceId: order.service.id,
    wyServiceName: order.service.name,
    yzServiceName: order.service.name,
    regionFullName: order.place.name,
    detailedLocation: order.place.detail ?? '',
    facilityName: order.device?.name ?? '',
    deviceSn: order.device?.serial ?? '',
    content: order.content,
    picUrls: order.pictures,
    createTime: timeText(order.createdAt),
    appointmentTime: time(order.appointmentAt),

    reporterName: reporter.name,
    reporterPhone: reporter.phone,
    handlerName: handler?.name ?? '',
    handlerPhone: handler?.phone ?? '',

    completeTime: order.state === 'withdrawn' ? '' : time(finish?.at),
    completeContent: finish?.content ?? '',
    completeArray: finish?.pictures ?? [],
    totalPrice: order.fees.length ? feeTotal(order.fees).toFixed(2) : '',
    feeList: order.fees,
    satisfaction: order.rating?.stars ?? null,
    satisfactContent: order.rating?.text ?? '',

    reason: request?.reason ?? '',
    hangUpReason: request?.reason ?? '',
    hangUpEndTime: request?.until ?? '',
    statusRequest: time(request?.at),
    closeReason: closing ? (request?.reason ?? '') : '',
    closeName: closing?.by ?? '',
    omitReason: order.missedReason ?? '',

    ...(planned && {
      planBeginTime: timeText(order.createdAt),
      planEndTime: timeText(order.deadline),
      actualBeginTime: time(order.startedAt),
      actualEndTime: time(finish?.at ?? closing?.at),
      applicationName: order.type === '3' ? plannedStaff : reporter.name,
      inspectType: check?.isRemote ? 2 : 1,
      isNormal: check?.issues ? 0 : 1,
      checkCount: check?.items ?? 0,
      issueCount: check?.issues ?? 0,
    }),
  }
}

/** What the cards of the workbench can carry out; everything else needs the order's own page. */
const cardKeys = [1, 2, 3, 4, 7, 11, 14, 19, 20, 21, 22, 27]

/** A row of a list: its card has room for two actions, so it gets the two most important ones. */
export function rowOf(order: WorkOrder, user: Person, moreKeys: number[] = []) {
  const buttons = movesFor(order.state, order, user).map(([key]) => key)
  const keys = [...cardKeys, ...moreKeys].filter(key => key !== 19 || order.type !== '3')
  return { ...viewOf(order, user), buttons: buttons.filter(key => keys.includes(key)).slice(0, 2) }
}
