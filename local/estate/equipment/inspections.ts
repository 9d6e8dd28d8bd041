import { hour, makeId, timeText } from '../ids'
import { reportFinding } from '../orders/registration'
import { services } from '../orders/service-types'
import { act, report, type WorkOrder } from '../orders/work-order'
import { points as estatePoints, type Point } from '../patrols/points'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { devices } from '../places/devices'
import { Refusal, type Call, type Services } from '../services'
import { inspectionRows } from '../tables/inspections'
import { plannedStaff } from '../tables/maintenance'
import { rooms } from './rooms'
import { flowServices, historyOf, keysOf, statusOf } from './flow'

interface Issue {
  issueDesc: string
  picture1?: string
  picture2?: string
  picture3?: string
  video?: string
}

/** What has happened at a point of a site inspection. */
export interface InspectionVisit {
  orderNo: string
  pointId: string
  /** Absent until there is a result. */
  result?: { isAbnormal: boolean; abnormalItems: string[] }
  issues: Issue[]
}

const usualLength = 10

/** Some points are known by their device, some by their room, others by themselves. */
const points = estatePoints.map((point, index) => {
  const device = point.isFacility || index % 3 ? undefined : devices[index % devices.length]
  const target = point.isFacility
    ? {
        qrCodeType: 'FACILITY_SPACE',
        facilitySpaceId: rooms.find(({ name }) => name === point.name)?.id ?? makeId('space', index + 1),
      }
    : device
      ? { qrCodeType: 'DEVICE_INFO', deviceId: device.deviceId }
      : { qrCodeType: 'INSPECTION_POINT' }
  return { point, target, codeId: target.facilitySpaceId ?? target.deviceId ?? point.pointId }
})

const isLong = ({ no }: WorkOrder) => !!inspectionRows.find(row => row.no === no)?.isLong
export const inspectionRoute = (order: WorkOrder) => (isLong(order) ? points : points.slice(0, usualLength))

export function seedInspections(): WorkOrder[] {
  const orders: WorkOrder[] = []
  const [manager, handler] = [personNamed('陈建国'), personNamed('王强')]
  const { id, fullName: name } = services.find(({ orderType }) => orderType === '4')!
  for (const { no, task, state, hours } of inspectionRows) {
    const createdAt = Date.now() - hours * hour
    const order = report(orders, {
      no,
      type: '4',
      content: task,
      createdAt,
      deadline: createdAt + 8 * hour,
      state: state === 'toGrab' ? state : 'toAssign',
      service: { id, name },
      place: { id: '', name: '' },
      reporter: manager,
    })
    if (state !== 'processing' && state !== 'done') continue
    act(order, manager, { nodeKey: 3, nodeAssignees: [handler.id] }, createdAt)
    for (const nodeKey of state === 'done' ? [2, 4, 19] : [2, 4])
      act(order, handler, { nodeKey }, createdAt + (nodeKey === 19 ? hour : 0))
  }
  return orders
}

/** Orders that are done have been at every point, and found something at the first. */
export const seedInspected = (orders: WorkOrder[]): InspectionVisit[] =>
  orders
    .filter(({ state }) => state === 'done')
    .flatMap(order =>
      inspectionRoute(order).map(({ point: { pointId, items } }, index) => ({
        orderNo: order.no,
        pointId,
        result: { isAbnormal: !index, abnormalItems: index ? [] : [items[0]!.itemId] },
        issues: index ? [] : [{ issueDesc: `${items[0]!.name}：不符合要求`, picture1: photo('alarm') }],
      })),
    )

function findInspection(call: Pick<Call, 'estate' | 'user'>, no: unknown): WorkOrder {
  const order = call.estate.inspections.find(order => order.no === no)
  if (!order) throw new Refusal('工单不存在')
  return order
}

const visitOf = ({ estate }: Call, order: WorkOrder, { pointId }: Point) =>
  estate.inspected.find(visit => visit.orderNo === order.no && visit.pointId === pointId)

const detail = (call: Call) => {
  const order = findInspection(call, call.query.orderNo)
  const history = historyOf(order)
  const route = inspectionRoute(order).map(stop => ({ ...stop, visit: visitOf(call, order, stop.point) }))
  const results = route.flatMap(({ visit }) => visit?.result ?? [])
  return {
    orderNo: order.no,
    projectId: call.projectId,
    status: statusOf(order, { closeApplied: 10, closed: 7 }),
    isOverTime: history.isLate || history.stamp === 3 ? '1' : '0',
    state: history.stamp,
    taskDesc: order.content,
    taskBeginTime: timeText(order.createdAt),
    taskEndTime: timeText(order.deadline),
    handlerId: order.handler?.id,
    handlerName: order.handler?.name,
    responsePerson: plannedStaff,
    total: route.length,
    remain: route.length - results.length,
    exceptional: results.filter(({ isAbnormal }) => isAbnormal).length,
    totalItem: route.reduce((sum, { point }) => sum + point.items.length, 0),
    exceptionalItem: results.reduce((sum, { abnormalItems }) => sum + abnormalItems.length, 0),
    buttons: keysOf(order, call.user),
    points: route.map(({ point, target, visit }) => ({
      inspectionPointId: point.pointId,
      inspectionPointName: point.name,
      region: point.place,
      inspectionPointType: point.isFacility ? 1 : 0,
      ...target,
      checkStatus: visit?.result ? 3 : visit ? 1 : 0,
      checkResult: visit?.result && (visit.result.isAbnormal ? 2 : 1),
    })),
    overTime: history.lateHours && `${history.lateHours}小时`,
    executeBeginTime: history.begin,
    executeEndTime: history.end,
    standardHours: '2小时',
    costTime: history.hours && `${history.hours}小时`,
    projectWorkflowCheck: history.check,
  }
}

function stopOf(call: Call, { orderNo, inspectionPointId }: Record<string, unknown>) {
  const order = findInspection(call, orderNo)
  const stop = inspectionRoute(order).find(({ point }) => point.pointId === inspectionPointId)
  if (!stop) throw new Refusal('点位不存在')
  return { order, ...stop, visit: visitOf(call, order, stop.point) }
}

function mustBeAtWork({ user }: Call, order: WorkOrder) {
  if (order.state !== 'processing' || order.handler !== user) throw new Refusal('您不是该工单的处理人')
}

const items = (call: Call) => {
  const { point, visit, target } = stopOf(call, call.query)
  const device = devices.find(({ deviceId }) => deviceId === target.deviceId)
  return {
    inspectionPointName: point.name,
    inspectionPointType: point.isFacility ? 1 : 0,
    deviceName: device?.deviceName ?? point.name,
    facilitySpaceName: point.name,
    inspectionItemCount: point.items.length,
    exceptionalItemCount: visit?.result?.abnormalItems.length ?? 0,
    isLink: undefined,
    siteInspectionStandards: [
      {
        inspectionName: `${point.name}检查标准`,
        items: point.items.map(({ itemId, name }) => ({
          inspectionItemId: itemId,
          inspectionItem: name,
          itemCheckResult: visit?.result?.abnormalItems.includes(itemId) ? 2 : 1,
        })),
      },
    ],
  }
}

/** Signing in again changes nothing. */
function signIn(call: Call) {
  const { order, point, target, codeId, visit } = stopOf(call, call.query)
  mustBeAtWork(call, order)
  if (call.query.id !== codeId || call.query.type !== target.qrCodeType) throw new Refusal('二维码与点位不符')
  if (!visit) call.estate.inspected.push({ orderNo: order.no, pointId: point.pointId, issues: [] })
}

function saveResult(call: Call) {
  const { body } = call
  const { order, point, visit } = stopOf(call, body)
  mustBeAtWork(call, order)
  if (!visit) throw new Refusal('请先签到')
  const standards: { items: { inspectionItemId: string; itemCheckResult: number }[] }[] | undefined =
    body.siteInspectionStandards
  if (!!visit.result === !!standards) throw new Refusal(standards ? '该点位已提交结果' : '该点位还没有结果')
  const issues: Issue[] = body.inspectionPointIssues ?? []
  if (body.submitOrder) {
    const { issueDesc, picture1, picture2, picture3 } = issues[0] ?? ({} as Partial<Issue>)
    reportFinding(call, body.serviceId, {
      place: { id: '', name: point.name },
      content: issueDesc || `${point.name}异常`,
      pictures: [picture1, picture2, picture3].flatMap(path => path || []),
    })
  }
  visit.issues.push(...issues)
  if (!standards) return
  visit.result = {
    isAbnormal: Number(body.checkResult) === 2,
    abnormalItems: standards
      .flatMap(({ items }) => items)
      .filter(({ itemCheckResult }) => itemCheckResult > 1)
      .map(({ inspectionItemId }) => inspectionItemId),
  }
}

function complete(call: Call) {
  const order = findInspection(call, call.body.repairNo)
  if (inspectionRoute(order).some(({ point }) => !visitOf(call, order, point)?.result))
    throw new Refusal('还有点位未完成')
  act(order, call.user, { nodeKey: 19 })
}

const root = '/app/deviceInspectionFlowAction'

export const inspectionServices: Services = {
  ...flowServices(
    root,
    {
      applyClose: 'applyClose',
      execute: 'carryOut',
      refuse: 'rejectAccept',
      urge: 'urgeWy',
      assistance: 'POST /app/projectWorkflowRepairRecord/assistanceApply',
      next: 'GET /app/workflowInspectionrecord/getLatestWorkOrder',
    },
    findInspection,
    ({ estate }) => estate.inspections,
  ),
  [`POST ${root}/completionFeedback`]: complete,
  'GET /app/siteInspection/detail': detail,
  'GET /app/siteInspection/items': items,
  'GET /app/siteInspection/signIn': signIn,
  'POST /app/siteInspection/issue': saveResult,
  'GET /app/siteInspection/issue': call => {
    const { point, visit } = stopOf(call, call.query)
    return {
      inspectionPointName: point.name,
      issues: (visit?.issues ?? []).map((issue, index) => ({ issueId: String(index + 1), ...issue })),
    }
  },
  'GET /app/device-inspection-global-config/:projectId': ({ estate }) => estate.evidence.siteInspection,
}
