import { momentOf } from '@platform/dates'
import type { SiteReport } from '@estate/common/api/equipment/report'
import type { CheckReport } from '@estate/common/api/patrol/check'
import { checkIssue, siteIssue, type Issue } from './issues'

export type ReportRow = [label: string, value?: string]

/** A line of figures: all, and the abnormal ones. */
export interface ReportCount {
  label: string
  all?: number
  abnormal?: number
  /** What the two are called, if they are no points. */
  names?: [all: string, abnormal: string]
}

export interface ReportPoint {
  name: string
  items: ReportItem[]
  isSkipped?: boolean
  issues: Issue[]
}

interface ReportItem {
  /** Its place in the point's list. */
  number: number
  text: string
  isAbnormal: boolean
}

/** What all reports of rounds have in common. */
export interface Report {
  reportNo: string
  rows: ReportRow[]
  counts: ReportCount[]
  points: ReportPoint[]
}

const numbered = (items: Omit<ReportItem, 'number'>[]) =>
  items.map((item, index) => ({ ...item, number: index + 1 }))

export const siteReport = (report: SiteReport): Report => ({
  reportNo: report.reportNo,
  rows: [
    ['报告编号', report.reportNo],
    ['项目名称', report.projectName],
    ['巡检时间', momentOf(report.inspectionTime)],
    ['巡检人员', report.inspector],
  ],
  counts: [
    { label: '设备房', all: report.spaceCount, abnormal: report.exceptionalSpaceCount },
    { label: '巡检点位', all: report.pointTotal, abnormal: report.exceptionalPointTotal },
  ],
  points: report.siteInspectionPointItems.map(point => ({
    name: point.tabName,
    items: numbered(
      point.siteInspectionStandards
        .flatMap(({ items }) => items)
        .map(item => ({ text: item.inspectionItem, isAbnormal: Number(item.itemCheckResult) === 2 })),
    ),
    issues: point.inspectionPointIssueVo.map(siteIssue),
  })),
})

/** Begin and end, on two lines. */
export const periodOf = ({
  actualBeginTime,
  actualEndTime,
}: Pick<CheckReport, 'actualBeginTime' | 'actualEndTime'>) =>
  actualBeginTime || actualEndTime
    ? `${momentOf(actualBeginTime) || '-'} -\n${momentOf(actualEndTime) || '-'}`
    : undefined

/** Of a patrol ("巡更") or an inspection ("巡检"); only an inspection tells of rooms, and skips points. */
export function checkReport(report: CheckReport, word: '巡更' | '巡检'): Report {
  const isInspect = word === '巡检'
  const rooms = {
    label: '设备房',
    all: report.facilityPointCount,
    abnormal: report.facilityPointAbnormalCount,
  }
  return {
    reportNo: report.reportNo,
    rows: [
      ['报告编号', report.reportNo],
      ['项目名称', report.projectName],
      [`${word}时间`, periodOf(report)],
      [`${word}人员`, report.executePerson],
    ],
    counts: [
      ...(isInspect ? [rooms] : []),
      { label: `${word}点位`, all: report.pointCount, abnormal: report.pointAbnormalCount },
    ],
    points: report.pointList.map(point => ({
      name: point.pointName,
      isSkipped: isInspect && Number(point.status) === 2,
      items: numbered(
        point.records.map(item => ({
          text: item.standardItemName,
          isAbnormal: Number(item.checkResult) === 1,
        })),
      ),
      issues: point.issues.map(checkIssue),
    })),
  }
}

/** What is listed of a point; what was skipped has no result that could be abnormal. */
export const itemsShown = ({ items, isSkipped }: ReportPoint, isAbnormalOnly: boolean) =>
  isAbnormalOnly ? items.filter(({ isAbnormal }) => isAbnormal && !isSkipped) : items
