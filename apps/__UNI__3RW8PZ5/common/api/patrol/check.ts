import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'

type Need = number | string

/** What has to be recorded at a point in order (`normal…`) and at one with a problem (`exp…`); 1 = required. */
export interface EvidenceConfig {
  normalTakeDesc?: Need
  normalTakePhoto?: Need
  normalTakeVideo?: Need
  expTakeDesc?: Need
  expTakePhoto?: Need
  expTakeVideo?: Need
}

/** What was found at one point. */
export interface PointResult {
  pointId: string
  workOrderNo: string
  pointName: string
  /** One for each item of the point: "1" abnormal, "0" normal. */
  records: { standardItemId: string; checkResult: '0' | '1' }[]
  /** "1" in order, "2" abnormal. */
  resultType: '1' | '2'
  /** "1" = a work order is raised for it, of the service `serviceId`. */
  createOrder: '1' | '2'
  serviceId?: string
  issues?: CheckIssue[]
}

export interface CheckIssue {
  resultDesc: string
  annexes: Annex[]
}

export interface Annex {
  /** "1" picture, "2" video. */
  fileType: '1' | '2'
  filePath: string
  fileName?: string
  firstFrameVideo?: string
}

const noPoints = {
  pointCount: 0,
  pointAbnormalCount: 0,
  /** Only inspections have facilities. */
  facilityPointCount: 0,
  facilityPointAbnormalCount: 0,
}
type PointCounts = typeof noPoints

interface CheckReportHead extends PointCounts {
  reportNo: string
  projectName: string
  actualBeginTime: string
  actualEndTime: string
  executePerson: string
}

/** `checkResult` is "0" for an item in order. */
export interface CheckedItem {
  standardItemName: string
  checkResult?: string
}

export interface CheckedPoint {
  pointId: string
  pointName: string
  /** "2" = skipped. */
  status?: number | string
  checkCount: number
  abnormalCount: number
  /** All items, and the same by standard. */
  records: CheckedItem[]
  recordStandardVos: (Omit<StandardGroup, 'standardItems'> & { recordStandardItemVos: CheckedItem[] })[]
  issues: CheckIssue[]
}

export type CheckReport = CheckReportHead & { pointList: CheckedPoint[] }

/** `checkResult` 1 = qualified, 2 = abnormal. */
export type CheckReportRow = CheckReportHead & { workOrderNo: string; checkResult?: number | string }

/** Codes of the filter, and the searched name. */
export interface CheckReportQuery {
  checkResult: string
  dataType: string
  executePerson: string
}

const reportPage = (path: string) =>
  callPage<CheckReportRow, CheckReportQuery & PageQuery>(`POST ${path}`, { row: noPoints })

export const getPatrolReportPage = reportPage('/pmd/app/patrol/page')
export const getInspectReportPage = reportPage('/pmd/app/inspectTask/page')

const asFile = { responseType: 'arraybuffer' } as const

export const downloadPatrolReport = call<ArrayBuffer, { workOrderNo: string }>(
  'GET /workflow/app/patrol/downloadReport/:workOrderNo',
  asFile,
)
export const downloadInspectReport = call<ArrayBuffer, { workOrderNo: string }>(
  'GET /workflow/app/inspectTask/downloadReport/:workOrderNo',
  asFile,
)

const checkDetails = (path: string) =>
  call<CheckReport, { workOrderNo: string }>(`POST ${path}`, {
    asQuery: true,
    mustExist: true,
    empty: {
      ...noPoints,
      pointList: [
        {
          checkCount: 0,
          abnormalCount: 0,
          records: [],
          recordStandardVos: [{ recordStandardItemVos: [] }],
          issues: [],
        },
      ],
    },
  })

export const getPatrolCheckDetails = checkDetails('/pmd/app/patrol/check/details')
export const getInspectCheckDetails = checkDetails('/pmd/app/inspectTask/check/details')

export const getPatrolConfig = call<EvidenceConfig>('GET /pmd/app/patrol/getPatrolConfig', { empty: {} })
export const getInspectConfig = call<EvidenceConfig>('GET /pmd/app/inspectTask/getInspectConfig', {
  empty: {},
})

/** What is looked at at a point, by standard. */
export interface StandardGroup {
  standardName: string
  standardItems: { itemId: string; itemText: string }[]
  /** Only inspections tell what is demanded, and how it is checked. */
  inspectStandard?: string
  inspectMethod?: string
}

export const getPatrolStandardItem = callList<StandardGroup, { patrolPointId: string }>(
  'GET /pmd/app/patrol/getPatrolStandardItem',
  { row: { standardItems: [] } },
)
export const getInspectStandardItem = callList<StandardGroup, { inspectPointId: string }>(
  'GET /pmd/app/inspectTask/getInspectStandardItem',
  { row: { standardItems: [] } },
)

export const submitPatrolIssue = call<unknown, PointResult>('POST /pmd/app/patrol/issue')
export const submitInspectIssue = call<unknown, PointResult>('POST /pmd/app/inspectTask/issue')

/** A further problem at a point that has its result; the issue's fields stand beside the list as well. */
type FurtherProblem = Omit<PointResult, 'records'> & CheckIssue

export const appendPatrolProblem = call<unknown, FurtherProblem>('POST /pmd/app/patrol/saveAdditionalProblem')
export const appendInspectProblem = call<unknown, FurtherProblem>(
  'POST /pmd/app/inspectTask/saveAdditionalProblem',
)
