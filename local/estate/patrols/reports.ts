import type { WorkOrder } from '../orders/work-order'
import { viewOf } from '../orders/work-order-view'
import { findOrder } from '../orders/work-orders'
import { photo } from '../photos'
import { homeProject } from '../places/projects'
import type { Call, Services } from '../services'
import { routeOf, visitOf, type Visit } from './points'

/** Orders that are done have been at every point; their issues lie at the first ones. */
export const seedVisited = (orders: WorkOrder[]): Visit[] =>
  orders
    .filter(({ type, state }) => type >= '4' && state === 'done')
    .flatMap(order =>
      routeOf(order).map(({ pointId, name, items }, index) => {
        const isAbnormal = index < (order.check?.issues ?? 0)
        const issue = {
          resultDesc: `${items[0]!.name}：不符合要求`,
          annexes: [{ fileType: '1', filePath: photo('alarm'), fileName: name }],
        }
        return {
          orderNo: order.no,
          pointId,
          isSignedIn: true,
          result: {
            isAbnormal,
            abnormal: isAbnormal ? [items[0]!.itemId] : [],
            issues: isAbnormal ? [issue] : [],
          },
        }
      }),
    )

const report = (call: Call) => {
  const order = findOrder(call, call.query.workOrderNo)
  const view = viewOf(order, call.user)
  const visited = routeOf(order).flatMap(point => {
    const { result } = visitOf(call.estate.checks, order, point) ?? {}
    return result ? [{ point, result }] : []
  })
  const abnormal = visited.filter(({ result }) => result.isAbnormal)
  const facilities = (list: typeof visited) => list.filter(({ point }) => point.isFacility).length
  return {
    reportNo: order.no,
    projectName: homeProject.name,
    actualBeginTime: view.actualBeginTime,
    actualEndTime: view.actualEndTime,
    executePerson: order.handler?.name,
    pointCount: visited.length,
    pointAbnormalCount: abnormal.length,
    facilityPointCount: facilities(visited),
    facilityPointAbnormalCount: facilities(abnormal),
    pointList: visited.map(({ point, result }) => {
      const records = point.items.map(({ itemId, name }) => ({
        standardItemName: name,
        checkResult: result.abnormal.includes(itemId) ? '1' : '0',
      }))
      return {
        pointId: point.pointId,
        pointName: point.name,
        status: '1',
        checkCount: records.length,
        abnormalCount: result.abnormal.length,
        records,
        recordStandardVos: [{ standardName: `${point.name}检查标准`, recordStandardItemVos: records }],
        issues: result.issues,
      }
    }),
  }
}

export const reportServices: Services = {
  'POST /pmd/app/patrol/check/details': report,
  'POST /pmd/app/inspectTask/check/details': report,
}
