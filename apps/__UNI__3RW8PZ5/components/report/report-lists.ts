/*
 * Describes four lists of reports as objects of one shape: how a page is loaded, which rows and
 * figures a report has, and what opens on a tap. Each `load` translates the common filter into the
 * field names of its own service and passes the paging on as it came. The patrol and inspection
 * lists differ in little, so `checkReports` builds both. No state is held here; the remote list
 * reads the user from the store.
 */
import { momentOf } from '@platform/dates'
import {
  getRemoteReportPage,
  getSiteReportPage,
  type RemoteReportRow,
  type SiteReportRow,
} from '@estate/common/api/equipment/report'
import {
  getInspectReportPage,
  getPatrolReportPage,
  type CheckReportRow,
} from '@estate/common/api/patrol/check'
import { navigateToPage } from '@estate/router/router'
import { useMainStore } from '@estate/store/main'
import type { LoadPage } from '@platform/pager'
import type { Row } from '../record/rows'
import { periodOf, type ReportCount } from './report'

/** What the user looks for. Both codes are empty for all. */
export interface ReportFilter {
  /** "1" qualified, "2" abnormal. */
  result: string
  /** "0" today, "1" yesterday, "2" this week, "3" this month. */
  date: string
  name: string
}

/** One kind of reports in a list. */
export interface ReportList<Report> {
  word: '巡更' | '巡检'
  load: LoadPage<Report, ReportFilter>
  /** 1 qualified, 2 abnormal. */
  result: (report: Report) => number | string | undefined
  rows: Row<Report>[]
  counts: (report: Report) => ReportCount[]
  open: (report: Report) => void
}

export const siteReports: ReportList<SiteReportRow> = {
  word: '巡检',
  // `name` is taken out of the filter so that `query` holds just what the services share; here it
  // goes out as `inspector`.
  load: ({ result, date, name, ...query }) =>
    getSiteReportPage({ ...query, inspectionStatus: result, dataType: date, inspector: name }),
  result: report => report.inspectionStatus,
  rows: [
    ['巡检项目', report => report.projectName],
    ['巡检时间', report => momentOf(report.inspectionTime)],
    ['巡检人员', report => report.inspector],
  ],
  counts: report => [
    { label: '设备房点位', all: report.spaceCount, abnormal: report.exceptionalSpaceCount },
    { label: '巡检点位', all: report.pointTotal, abnormal: report.exceptionalPointTotal },
  ],
  // The page gets the report number under the key `repairNo`, unlike the remote one.
  open: ({ reportNo }) => navigateToPage('p-inspection-site-report', { repairNo: reportNo }),
}

export const remoteReports: ReportList<RemoteReportRow> = {
  word: '巡检',
  // An empty date stays empty, because `&&` stops at it. "0" is a non-empty string and so does get
  // converted: today goes out as "1", this month ("3") as "4". The store is read at each load, not
  // on import.
  load: ({ result, date, name, ...query }) =>
    getRemoteReportPage({
      ...query,
      userId: useMainStore().userId,
      checkResult: result,
      // This service counts from 1.
      inspectDateType: date && String(Number(date) + 1),
      executePerson: name,
    }),
  result: report => report.checkResult,
  rows: [
    ['巡检项目', report => report.projectName],
    ['巡检时间', report => momentOf(report.taskBeginTime)],
    ['巡检人员', report => report.executePerson],
  ],
  counts: report => [
    { label: '设备房点位', all: report.spaceCount, abnormal: report.spaceAbnormalCount },
    { label: '巡检点位', all: report.pointCount, abnormal: report.pointAbnormalCount },
    { label: '设备设施工单', all: report.orderCount, abnormal: report.orderAbnormalCount },
  ],
  open: ({ businessId, reportNo }) =>
    navigateToPage('p-inspection-long-site-report', { businessId, reportNo }),
}

/**
 * `word` does more than label: it also decides whether rooms are counted. Both loaders must take
 * the same query, as the type of the patrol one stands for both.
 */
function checkReports(
  word: '巡更' | '巡检',
  detail: string,
  load: typeof getPatrolReportPage,
): ReportList<CheckReportRow> {
  return {
    word,
    load: ({ result, date, name, ...query }) =>
      load({ ...query, checkResult: result, dataType: date, executePerson: name }),
    result: report => report.checkResult,
    rows: [
      [`${word}项目`, report => report.projectName],
      [`${word}时间`, periodOf],
      [`${word}人员`, report => report.executePerson],
    ],
    // Zero rooms turn into undefined here, whereas `checkReport` passes the 0 on to the detail.
    counts: report => [
      ...(word === '巡检'
        ? // No rooms are none to speak of.
          [
            {
              label: '设备房',
              all: report.facilityPointCount || undefined,
              abnormal: report.facilityPointAbnormalCount,
            },
          ]
        : []),
      { label: `${word}点位`, all: report.pointCount, abnormal: report.pointAbnormalCount },
    ],
    open: ({ workOrderNo }) => navigateToPage(detail, { workOrderNo }),
  }
}

export const patrolReports = checkReports('巡更', 'p-patrol-report-detail', getPatrolReportPage)
export const inspectReports = checkReports('巡检', 'p-inspect-report-detail', getInspectReportPage)
