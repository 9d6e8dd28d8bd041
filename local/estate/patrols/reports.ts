/*
 * Builds the reports of patrol and inspection rounds from the visits kept in call.estate.checks.
 * One function joins an order's route with its visits; the single report, the paged list and the
 * PDF are all made from its result, so a change there shows in all three. Nothing is stored: a
 * report is computed anew at every request. The seed function supplies visits in the same shape
 * for orders that start out done, so that their reports are not empty.
 */
import type { WorkOrder } from '../orders/work-order'
import { viewOf } from '../orders/work-order-view'
import { findOrder } from '../orders/work-orders'
import { photo } from '../photos'
import { homeProject } from '../places/projects'
import { page, type Call, type Services } from '../services'
import { makePdf } from '../equipment/report-pdf'
import { isInPeriod } from '../ids'
import { isOpen, routeOf, standardOf, visitOf, type Issue, type Visit } from './points'

/** Orders that are done have been at every point; their issues lie at the first ones. */
export const seedVisited = (orders: WorkOrder[]): Visit[] =>
  orders
    .filter(({ type, state }) => type >= '4' && state === 'done')
    .flatMap(order =>
      routeOf(order).map(({ pointId, name, items }, index) => {
        // With 2 issues, the points at index 0 and 1 become abnormal and the rest stay in order;
        // an order without a check counts as 0 issues.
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

/** A video is listed with a picture of its own. */
const withFirstFrames = ({ resultDesc, annexes }: Issue) => ({
  resultDesc,
  annexes: annexes.map(annex =>
    annex.fileType === '2' ? { ...annex, firstFrameVideo: photo('alarm') } : annex,
  ),
})

/**
 * Lists the points in the order of the route, not in the order in which they were visited. An
 * order without a closed point gives an empty list, counts of 0 and checkResult 1.
 */
const reportOf = (call: Call, order: WorkOrder) => {
  const view = viewOf(order, call.user)
  // A point gets in once it has a result or a skip reason; being signed in is not enough. Skipped
  // points come through with an undefined result, which the steps below rely on.
  const visited = routeOf(order).flatMap(point => {
    const visit = visitOf(call.estate.checks, order, point)
    return isOpen(visit) ? [] : [{ point, result: visit?.result }]
  })
  const abnormal = visited.filter(({ result }) => result?.isAbnormal)
  const facilities = (list: typeof visited) => list.filter(({ point }) => point.isFacility).length
  return {
    workOrderNo: order.no,
    reportNo: order.no,
    projectName: homeProject.name,
    actualBeginTime: view.actualBeginTime,
    actualEndTime: view.actualEndTime,
    executePerson: order.handler?.name,
    checkResult: abnormal.length ? 2 : 1,
    pointCount: visited.length,
    pointAbnormalCount: abnormal.length,
    facilityPointCount: facilities(visited),
    facilityPointAbnormalCount: facilities(abnormal),
    pointList: visited.map(({ point, result }) => {
      // Mind the two codes named checkResult: the report uses the numbers 1 and 2, with 2 for
      // abnormal, while an item uses the strings '0' and '1', with '1' for abnormal.
      const records = point.items.map(({ itemId, name }) => ({
        standardItemName: name,
        checkResult: result?.abnormal.includes(itemId) ? '1' : '0',
      }))
      // A skipped point also shows its items as '0' and an abnormalCount of 0, so status '2' is
      // what tells it from a point that was in order.
      return {
        pointId: point.pointId,
        pointName: point.name,
        status: result ? '1' : '2',
        checkCount: records.length,
        abnormalCount: result?.abnormal.length ?? 0,
        records,
        recordStandardVos: [{ ...standardOf(point), recordStandardItemVos: records }],
        issues: (result?.issues ?? []).map(withFirstFrames),
      }
    }),
  }
}

const report = (call: Call) => reportOf(call, findOrder(call, call.query.workOrderNo))

/** The rounds of a type that are done, newest first. */
const reportPage = (type: string) => (call: Call) => {
  // The order of these steps matters. State is tested before finish is read, since finish is
  // asserted to exist, and checkResult can be filtered only after reportOf has computed it. An
  // order without a handler drops out even when no name is asked for, while an empty name matches
  // every handler.
  const { checkResult, dataType, executePerson, current, size } = call.body
  const done = call.estate.orders
    .filter(
      order =>
        order.type === type &&
        order.state === 'done' &&
        order.handler?.name.includes(executePerson ?? '') &&
        isInPeriod(order.finish!.at, dataType),
    )
    .sort((a, b) => b.finish!.at - a.finish!.at)
    .map(order => reportOf(call, order))
    .filter(row => !checkResult || String(row.checkResult) === String(checkResult))
  // Paging comes last so that it works on the filtered rows.
  return page(done, { current, size })
}

const reportFile = (title: string) => (call: Call) => {
  const { reportNo, projectName, executePerson, actualBeginTime, pointList } = reportOf(
    call,
    findOrder(call, call.params.no),
  )
  return makePdf(title, [
    `报告编号：${reportNo}`,
    `项目名称：${projectName}`,
    `时间：${actualBeginTime}`,
    `人员：${executePerson}`,
    ...pointList.flatMap(({ pointName, records, issues }) => [
      '',
      pointName,
      ...records.map(item => `　${item.standardItemName}：${item.checkResult === '1' ? '异常' : '合格'}`),
      ...issues.map(({ resultDesc }) => `　问题：${resultDesc}`),
    ]),
  ])
}

export const reportServices: Services = {
  'POST /pmd/app/patrol/check/details?': report,
  'POST /pmd/app/inspectTask/check/details?': report,
  'POST /pmd/app/patrol/page': reportPage('5'),
  'POST /pmd/app/inspectTask/page': reportPage('4'),
  'GET /workflow/app/patrol/downloadReport/:no': reportFile('巡更报告'),
  'GET /workflow/app/inspectTask/downloadReport/:no': reportFile('巡检报告'),
}
