/*
 * Derives reports of finished on-site inspections from the work order and the recorded visits, and
 * serves them as a page, a detail and a PDF. reportOf does the work for all three; a report is
 * computed on each request and not stored, and its number is the order's number. The detail and
 * the PDF go through findReport, which searches only orders in state done.
 */
import { isInPeriod, timeText } from '../ids'
import type { WorkOrder } from '../orders/work-order'
import { homeProject } from '../places/projects'
import { find, page, type Call, type Services } from '../services'
import { inspectionRoute } from './inspections'
import { makePdf } from './report-pdf'

const reportOf = ({ estate }: Pick<Call, 'estate'>, order: WorkOrder) => {
  // Goes along the route, not along the visits, so a point with no visit still appears; it has no
  // result and counts as normal.
  const visited = inspectionRoute(order).map(({ point }) => ({
    point,
    visit: estate.inspected.find(({ orderNo, pointId }) => orderNo === order.no && pointId === point.pointId),
  }))
  const abnormal = visited.filter(({ visit }) => visit?.result?.isAbnormal)
  // Counts the facility points within a list: with five points, two of them facilities, spaceCount
  // is 2 and pointTotal 5.
  const rooms = (list: typeof visited) => list.filter(({ point }) => point.isFacility).length
  return {
    reportNo: order.no,
    projectName: homeProject.name,
    inspectionTime: timeText(order.finish?.at ?? order.createdAt),
    inspector: order.handler?.name ?? '',
    inspectionStatus: abnormal.length ? 2 : 1,
    spaceCount: rooms(visited),
    exceptionalSpaceCount: rooms(abnormal),
    pointTotal: visited.length,
    exceptionalPointTotal: abnormal.length,
    siteInspectionPointItems: visited.map(({ point, visit }) => ({
      tabName: point.name,
      siteInspectionStandards: [
        {
          items: point.items.map(({ itemId, name }) => ({
            inspectionItem: name,
            itemCheckResult: visit?.result?.abnormalItems.includes(itemId) ? 2 : 1,
          })),
        },
      ],
      inspectionPointIssueVo: visit?.issues ?? [],
    })),
  }
}

const findReport = (call: Call, no: unknown) =>
  reportOf(
    call,
    find(
      call.estate.inspections.filter(({ state }) => state === 'done'),
      'no',
      no,
      '报告',
    ),
  )

export const siteReportServices: Services = {
  'GET /app/siteInspection/taskReport/page': call => {
    // Reports are built before these filters run, because inspectionStatus exists only in the
    // report; it is compared as text, like the query value.
    const { inspectionStatus, dataType, inspector = '' } = call.query
    // The state is tested first, since finish is taken as set only for orders that are done.
    const done = call.estate.inspections
      .filter(({ state, finish }) => state === 'done' && isInPeriod(finish!.at, dataType))
      .sort((a, b) => b.finish!.at - a.finish!.at)
      .map(order => reportOf(call, order))
      .filter(
        row =>
          row.inspector.includes(inspector) &&
          (!inspectionStatus || String(row.inspectionStatus) === inspectionStatus),
      )
    return page(done, call.query)
  },
  'GET /app/siteInspection/taskReport/detail': call => findReport(call, call.query.repairNo),
  'POST /app/deviceinspectionpdfreport/download?': call => {
    const report = findReport(call, call.query.reportNo)
    return makePdf('现场巡检报告', [
      `报告编号：${report.reportNo}`,
      `项目名称：${report.projectName}`,
      `巡检时间：${report.inspectionTime}`,
      `巡检人员：${report.inspector}`,
      ...report.siteInspectionPointItems.flatMap(point => [
        '',
        point.tabName,
        ...point.siteInspectionStandards.flatMap(({ items }) =>
          items.map(item => `　${item.inspectionItem}：${item.itemCheckResult === 2 ? '异常' : '合格'}`),
        ),
        ...point.inspectionPointIssueVo.map(({ issueDesc }) => `　问题：${issueDesc}`),
      ]),
    ])
  },
}
