/*
 * Merges two sources of inspections, the on-site work orders and the remote runs, into rows of one
 * shape and serves them as a filtered page. The service resolves the device first, inspectionsOf
 * narrows both sources to its room and sorts them, and the status and text filters then run over
 * the joined rows.
 */
import { timeText } from '../ids'
import { viewOf } from '../orders/work-order-view'
import { states } from '../orders/work-order-flow'
import { routeOf, visitOf } from '../patrols/points'
import { find, page, type Call, type Services } from '../services'
import { deviceById, roomWith, type Equipment } from './rooms'

/** The inspections of the device's room, or all of them; newest first. */
export function inspectionsOf(call: Call, device?: Equipment) {
  const { estate, user } = call
  const room = device && roomWith(device)
  // A device without a room must end here, since an undefined room means no narrowing below and
  // would list every inspection.
  if (device && !room) return []
  const onSite = estate.orders
    .filter(order => order.type === '4')
    .flatMap(order => {
      // Route points know a room just by its name, while the remote runs further down hold the
      // room object itself.
      const points = routeOf(order).filter(
        ({ name, isFacility }) => isFacility && (!room || room.name === name),
      )
      if (!points.length) return []
      // Points without a recorded result drop out, so issues covers only the points that have one.
      const results = points.flatMap(point => visitOf(estate.checks, order, point)?.result ?? [])
      const view = viewOf(order, user)
      const isDone = order.state === 'done'
      return {
        at: order.createdAt,
        items: points.reduce((sum, { items }) => sum + items.length, 0),
        issues: results.reduce((sum, { abnormal }) => sum + abnormal.length, 0),
        workOrderNo: order.no,
        inspectType: 1,
        taskDesc: order.content,
        checkResult: isDone ? (results.some(({ isAbnormal }) => isAbnormal) ? 2 : 1) : undefined,
        executePerson: order.handler?.name,
        creator: order.reporter.name,
        taskStatus: isDone ? 99 : view.workOrderStatus,
        taskBeginTime: view.planBeginTime,
        taskEndTime: view.planEndTime,
        actualBeginTime: view.actualBeginTime,
        actualEndTime: view.actualEndTime,
        tableTag: view.tableTag,
        inspectLabel: states[order.state].label,
      }
    })
  // A run is taken or left whole: with a device given, items and issues still count all the rooms
  // of the run.
  const remote = estate.remoteRuns
    .filter(({ rooms }) => !room || rooms.some(result => result.room === room))
    .map(run => ({
      at: run.at,
      items: run.rooms.length,
      issues: run.rooms.filter(({ isAbnormal }) => isAbnormal).length,
      workOrderNo: run.reportNo,
      inspectType: 2,
      projectId: run.project.projectId,
      businessId: run.businessId,
      taskDesc: `${run.project.name}远程巡检`,
      checkResult: run.rooms.some(({ isAbnormal }) => isAbnormal) ? 2 : 1,
      executePerson: run.by.name,
      creator: run.by.name,
      taskStatus: 99,
      actualBeginTime: timeText(run.at),
      actualEndTime: timeText(run.at),
      tableTag: '',
      inspectLabel: '10',
    }))
  return [...onSite, ...remote].sort((a, b) => b.at - a.at)
}

/** Filter → the labels that it lets through. */
const statuses: Record<string, string[]> = {
  WAIT_ACCEPT_ORDER: ['0', '1'],
  ASSIGNED: ['2'],
  PROCESSING: ['3', '4', '5'],
  DONE: ['10'],
}

export const recordServices: Services = {
  'POST /pmd/app/inspectTask/getInspectStandPage?': call => {
    const { deviceId, status = '', text = '' } = call.query
    const isAny = !deviceId || deviceId === '0'
    // An unknown id becomes an empty list, which leaves the missing device to find.
    const device = isAny
      ? undefined
      : find([deviceById(deviceId)!].filter(Boolean), 'deviceId', deviceId, '设备')
    // A status outside the table lets every row pass; DONE keeps label '10', which all remote runs
    // carry.
    return page(
      inspectionsOf(call, device).filter(
        ({ inspectLabel, taskDesc, executePerson, creator }) =>
          (!statuses[status] || statuses[status].includes(inspectLabel)) &&
          [taskDesc, executePerson ?? creator].some(value => value.includes(text)),
      ),
      call.query,
    )
  },
}
