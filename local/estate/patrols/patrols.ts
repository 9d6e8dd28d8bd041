import { hour, makeId } from '../ids'
import { reportFinding } from '../orders/registration'
import { act, closingOf, type WorkOrder } from '../orders/work-order'
import { states } from '../orders/work-order-flow'
import { viewOf } from '../orders/work-order-view'
import { findOrder } from '../orders/work-orders'
import { Refusal, type Call, type Services } from '../services'
import {
  isOpen,
  isOrdered,
  pointOf,
  routeOf,
  standardOf,
  startVisit,
  visitOf,
  type Issue,
  type Point,
} from './points'

const omitReasons = ['天气恶劣', '临时紧急任务', '设备故障', '人员不足'].map((reasonText, index) => ({
  reasonId: makeId('reason', index + 1),
  reasonText,
}))

const explainMissed = (call: Call) => {
  const { workOrderNo, reasonText } = call.query
  act(findOrder(call, workOrderNo), call.user, { nodeKey: 27, reasonText })
}

const hours = (milliseconds: number) => String(Math.max(0.1, Number((milliseconds / hour).toFixed(1))))

/** The order with its round, as the applications read it. */
const task = (call: Call) => {
  const order = findOrder(call, call.params.no)
  const { residueTime: _, ...view } = viewOf(order, call.user)
  const closing = closingOf(order)
  const endedAt = order.finish?.at ?? closing?.at
  const route = routeOf(order).map(point => ({ point, visit: visitOf(call.estate.checks, order, point) }))
  const done = route.filter(({ visit }) => !isOpen(visit)).length
  const { label } = states[order.state]
  return {
    ...view,
    taskStatus: closing ? 8 : view.workOrderStatus,
    patrolLabel: label,
    inspectLabel: label,
    taskDesc: order.content,
    taskBeginTime: view.planBeginTime,
    taskEndTime: view.planEndTime,
    overTime: endedAt && endedAt > order.deadline ? `${hours(endedAt - order.deadline)}小时` : '',
    standardHours: '2',
    actualHours: order.startedAt && endedAt ? hours(endedAt - order.startedAt) : '',
    creator: order.reporter.name,
    updater: (closing ?? order.track[0]!).by,
    executePerson: order.handler?.name,
    executePersonId: order.handler?.id,
    orderedLine: isOrdered(order) ? 1 : 0,
    pointCount: route.length,
    patrolPointCount: done,
    inspectPointCount: done,
    pointAbnormalCount: route.filter(({ visit }) => visit?.result?.isAbnormal).length,
    checkItemCount: route.reduce((sum, { point }) => sum + point.items.length, 0),
    notPassItemCount: route.reduce((sum, { visit }) => sum + (visit?.result?.abnormal.length ?? 0), 0),
    pointList: route.map(({ point, visit }) => ({
      pointId: point.pointId,
      pointName: point.name,
      regionFullName: point.place,
      signType: point.signType,
      deviceId: point.deviceId,
      checkId: `${order.no}-${point.pointId}`,
      status: visit?.result ? 1 : isOpen(visit) ? 0 : 2,
      resultType: visit?.result && (visit.result.isAbnormal ? 2 : 1),
      skipReason: visit?.skipReason,
    })),
  }
}

/** The rounds that the user walks now and that visit the point. */
const roundsAt = ({ estate, user }: Pick<Call, 'estate' | 'user'>, point: Point) =>
  estate.orders.filter(
    order =>
      order.type >= '4' &&
      order.state === 'processing' &&
      order.handler === user &&
      routeOf(order).includes(point),
  )

/** Signing in again changes nothing. */
export function signIn(call: Pick<Call, 'estate' | 'user'>, point: Point) {
  const rounds = roundsAt(call, point)
  if (!rounds.length) throw new Refusal('您没有经过该点位的任务')
  for (const order of rounds) startVisit(call.estate.checks, order, point).isSignedIn = true
}

function findPoint(pointId: unknown): Point {
  const point = pointOf(pointId)
  if (!point) throw new Refusal('点位不存在')
  return point
}

const signInByCode =
  (wanted: string, scanned: string) =>
  (call: Call): void => {
    const { [wanted]: pointId, [scanned]: scannedId, type } = call.query
    if (pointId !== scannedId || type !== 'INSPECTION_POINT') throw new Refusal('二维码与点位不符')
    signIn(call, findPoint(pointId))
  }

/** The order that the user walks, and one of its points. */
function placeOf(call: Call, orderNo: unknown, pointId: unknown) {
  const order = findOrder(call, orderNo)
  const point = findPoint(pointId)
  if (!roundsAt(call, point).includes(order)) throw new Refusal('您不是该工单的处理人')
  return { order, point }
}

/** A problem can be reported as a repair along with the result. */
function raiseOrder(call: Call, order: WorkOrder, { name }: Point, issue?: Issue) {
  if (call.body.createOrder !== '1') return
  reportFinding(call, call.body.serviceId, {
    place: { id: order.place.id, name },
    content: issue?.resultDesc || `${name}异常`,
    pictures: ((issue?.annexes ?? []) as { fileType: string; filePath: string }[])
      .filter(({ fileType }) => fileType === '1')
      .map(({ filePath }) => filePath),
  })
}

function saveResult(call: Call) {
  const { body, estate } = call
  const { order, point } = placeOf(call, body.workOrderNo, body.pointId)
  const visit = visitOf(estate.checks, order, point)
  if (!isOpen(visit)) throw new Refusal('该点位已提交结果')
  if (point.signType !== '3' && !visit?.isSignedIn) throw new Refusal('请先签到')
  const records: { standardItemId: string; checkResult: string }[] = body.records ?? []
  const issues: Issue[] = body.issues ?? []
  raiseOrder(call, order, point, issues[0])
  startVisit(estate.checks, order, point).result = {
    isAbnormal: body.resultType === '2',
    abnormal: records
      .filter(({ checkResult }) => checkResult === '1')
      .map(({ standardItemId }) => standardItemId),
    issues,
  }
}

function addProblem(call: Call) {
  const { order, point } = placeOf(call, call.body.workOrderNo, call.body.pointId)
  const result = visitOf(call.estate.checks, order, point)?.result
  if (!result) throw new Refusal('该点位还没有结果')
  const { resultDesc, annexes } = call.body as Issue
  raiseOrder(call, order, point, { resultDesc, annexes })
  result.issues.push({ resultDesc, annexes })
}

function skip(call: Call) {
  const [orderNo, pointId] = (call.query.checkId ?? '').split('-')
  const { order, point } = placeOf(call, orderNo, pointId)
  if (!call.query.skipReason) throw new Refusal('请填写跳过原因')
  if (!isOpen(visitOf(call.estate.checks, order, point))) throw new Refusal('该点位已提交结果')
  startVisit(call.estate.checks, order, point).skipReason = call.query.skipReason
}

const standards = (pointIdField: string) => (call: Call) => {
  const point = findPoint(call.query[pointIdField])
  const standardItems = point.items.map(({ itemId, name }) => ({ itemId, itemText: name }))
  return [{ ...standardOf(point), standardItems }]
}

export const patrolServices: Services = {
  'GET /pmd/app/patrol/getPatrolOmitReason': () => omitReasons,
  'POST /pmd/app/patrol/updatePatrolOmitReason?': explainMissed,
  'POST /pmd/app/inspectTask/updateInspectOmitReason?': explainMissed,

  'GET /pmd/app/patrol/getPatrolTaskDetailByOrderNo/:no': task,
  'GET /pmd/app/inspectTask/getInspectTaskDetailByOrderNo/:no': task,
  'GET /pmd/app/patrol/signIn/QRCodeScan': signInByCode('patrolPointId', 'QRPatrolPointId'),
  'GET /pmd/app/inspectTask/signIn/QRCodeScan': signInByCode('inspectPointId', 'QRInspectPointId'),
  'GET /pmd/app/inspectTask/skip': skip,

  'GET /pmd/app/patrol/getPatrolConfig': ({ estate }) => estate.evidence.patrol,
  'GET /pmd/app/inspectTask/getInspectConfig': ({ estate }) => estate.evidence.inspect,
  'GET /pmd/app/patrol/getPatrolStandardItem': standards('patrolPointId'),
  'GET /pmd/app/inspectTask/getInspectStandardItem': standards('inspectPointId'),
  'POST /pmd/app/patrol/issue': saveResult,
  'POST /pmd/app/inspectTask/issue': saveResult,
  'POST /pmd/app/patrol/saveAdditionalProblem': addProblem,
  'POST /pmd/app/inspectTask/saveAdditionalProblem': addProblem,
}
