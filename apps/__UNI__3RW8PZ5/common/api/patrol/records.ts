import type { PageQuery } from '@platform/pager'
import { callPage } from '../call'

type Code = number | string

/** An inspection in which a device took part. */
export interface InspectRecord {
  workOrderNo: string
  /** 1 on site, 2 from the desk. */
  inspectType: Code
  /** Name an inspection from the desk. */
  projectId?: string
  businessId?: string
  taskDesc?: string
  /** 1 normal, 2 abnormal; missing while there is no result. */
  checkResult?: Code
  executePerson?: string
  creator?: string
  /** 1 to 4 = not finished. */
  taskStatus?: Code
  taskBeginTime?: string
  taskEndTime?: string
  actualBeginTime?: string
  actualEndTime?: string
  tableTag?: Code
  inspectLabel?: Code
}

export interface InspectRecordQuery {
  /** "ALL", "all" and the empty text stand for every status. */
  status: string
  /** 0 = any. */
  deviceId: Code
  /** Name of the task or of who inspected. */
  text?: string
}

export const getInspectStandPage = callPage<InspectRecord, InspectRecordQuery & PageQuery>(
  'POST /pmd/app/inspectTask/getInspectStandPage',
  { asQuery: true },
)
