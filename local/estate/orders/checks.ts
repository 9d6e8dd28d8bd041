/*
 * Records what patrols and inspections find at a fixed set of points and builds the report of an
 * order from it. Results for finished orders are seeded; later ones come in through saveResult,
 * which adds an entry for one order and one point to estate.checks. The report joins that list
 * with the points and counts visited and abnormal ones. Both kinds of order share the two
 * handlers, so a change to either function reaches patrols and inspections alike.
 */
import { makeId } from '../ids'
import { photo } from '../photos'
import { homeProject } from '../places/projects'
import { find, Refusal, type Call, type Services } from '../services'
import { pointRows } from '../tables/checks'
import type { WorkOrder } from './work-order'
import { findOrder } from './work-orders'
import { viewOf } from './work-order-view'

/** The points that every patrol and every inspection visits. */
export const points = pointRows.map(({ items, ...point }, index) => ({
  pointId: makeId('check', 2001 + index),
  ...point,
  items: items.map((name, item) => ({ itemId: makeId('check', 3001 + index * 10 + item), name })),
}))

/** What was found at a point. */
interface PointResult {
  /**
   * Together with pointId this identifies a result; saveResult refuses a second one for the same
   * pair.
   */
  workOrderNo: string
  pointId: string
  /** Ids of the items that were not in order. */
  abnormal: string[]
  issues: { resultDesc: string; annexes: object[] }[]
}

/** Orders that are done have been at every point; their issues lie at the first ones. */
export const seedChecks = (orders: WorkOrder[]): PointResult[] =>
  orders
    .filter(({ type, state }) => type >= '4' && state === 'done')
    .flatMap(({ no, check }) =>
      points.map(({ pointId, name, items }, index) => {
        // With check.issues = 2 the points at index 0 and 1 are abnormal and the rest in order. An
        // order without check has no abnormal point.
        const isAbnormal = index < (check?.issues ?? 0)
        return {
          workOrderNo: no,
          pointId,
          abnormal: isAbnormal ? [items[0]!.itemId] : [],
          issues: isAbnormal
            ? [
                {
                  resultDesc: `${items[0]!.name}：不符合要求`,
                  annexes: [{ fileType: '1', filePath: photo('alarm'), fileName: name }],
                },
              ]
            : [],
        }
      }),
    )

const report = (call: Call) => {
  const order = findOrder(call, call.query.workOrderNo)
  const view = viewOf(order, call.user)
  const results = call.estate.checks.filter(({ workOrderNo }) => workOrderNo === order.no)
  // Goes through the points in their fixed order, not in the order of submission, and drops those
  // without a result. An unfinished round thus reports just what has been visited.
  const visited = points.flatMap(point => {
    const result = results.find(({ pointId }) => pointId === point.pointId)
    return result ? [{ point, result }] : []
  })
  // A failed item or a written issue is enough. A point with an issue but no failed item counts
  // here although its own abnormalCount is 0.
  const abnormal = visited.filter(({ result }) => result.abnormal.length || result.issues.length)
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
      // Item ids leave room for ten items to a point: the third item of the second point has
      // number 3001 + 10 + 2 = 3013. An eleventh item would share its number with the next point's
      // first.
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

function saveResult(call: Call) {
  const { estate, user, body } = call
  const order = findOrder(call, body.workOrderNo)
  // Compares the objects themselves, so the handler on the order must be the very person object of
  // the call; a copy with the same id would be refused.
  if (order.handler !== user) throw new Refusal('您不是该工单的处理人')
  const { pointId } = find(points, 'pointId', body.pointId, '点位')
  const isThis = (result: PointResult) => result.workOrderNo === order.no && result.pointId === pointId
  // A submitted result can't be replaced through this route.
  if (estate.checks.some(isThis)) throw new Refusal('该点位已提交结果')
  const records: { standardItemId: string; checkResult: string }[] = body.records ?? []
  // Just the ids of failed items are kept. The report turns them back into "1" and gives the
  // point's other items "0".
  estate.checks.push({
    workOrderNo: order.no,
    pointId,
    abnormal: records
      .filter(({ checkResult }) => checkResult === '1')
      .map(({ standardItemId }) => standardItemId),
    issues: body.issues ?? [],
  })
}

export const checkServices: Services = {
  'POST /pmd/app/patrol/check/details': report,
  'POST /pmd/app/inspectTask/check/details': report,
  'POST /pmd/app/patrol/issue': saveResult,
  'POST /pmd/app/inspectTask/issue': saveResult,
}
