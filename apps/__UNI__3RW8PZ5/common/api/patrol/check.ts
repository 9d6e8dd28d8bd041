import { call } from '../call'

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

export interface CheckReport {
  reportNo: string
  projectName: string
  actualBeginTime: string
  actualEndTime: string
  executePerson: string
  pointCount: number
  pointAbnormalCount: number
  /** Only inspections have facilities. */
  facilityPointCount?: number
  facilityPointAbnormalCount?: number
  pointList: { pointName: string; issues: CheckIssue[] }[]
}

const asQuery = { asQuery: true }

export const getPatrolCheckDetails = call<CheckReport, { workOrderNo: string }>(
  'POST',
  '/pmd/app/patrol/check/details',
  asQuery,
)
export const getInspectCheckDetails = call<CheckReport, { workOrderNo: string }>(
  'POST',
  '/pmd/app/inspectTask/check/details',
  asQuery,
)

export const submitPatrolIssue = call<unknown, PointResult>('POST', '/pmd/app/patrol/issue')
export const submitInspectIssue = call<unknown, PointResult>('POST', '/pmd/app/inspectTask/issue')
