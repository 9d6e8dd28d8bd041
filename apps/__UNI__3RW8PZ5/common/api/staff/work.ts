import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

/** Tasks of one kind in a month. */
export interface WorkCount {
  allTaskNum?: number | string
  completedTaskNum?: number | string
}

/** By kind of work; `staffId` stands among them. */
export type MonthWork = { staffId?: string } & { [kind: string]: WorkCount | string | undefined }

/** `date` is a month, "YYYY-MM". */
interface MonthQuery {
  staffId: string
  date: string
}

/** The signed-in member of staff's own month. */
export const getWorkInfoDone = call<MonthWork, MonthQuery>('GET /pmd/staff/getWorkInfoDone', { empty: {} })

/** Anyone's month, for managers. */
export const getStaffWorkInfo = call<MonthWork, MonthQuery>('GET /pmd/staff/getWorkInfo', { empty: {} })

export interface DoneInspection {
  taskId: string
  inspectPlanName: string
  /** "0" = too late. */
  checkInStatus?: string
  /** Two times, with "至" between them. */
  planInspectTime?: string
  inspectRouteName?: string
  planStaff?: string
  doneTime?: string
}

export interface DonePatrol {
  patrolId: string
  patrolRouteName: string
  checkInStatus?: string
  patrolDate?: string
  /** Times, with "," between them. */
  patrolTime?: string
  personListName?: string
  planPersonListName?: string
  doneTime?: string
}

export interface OldRepairRecord {
  repairId: string
  repairType: string
  status: string
  buildingName?: string
  unitName?: string
  houseName?: string
  currentHouseName?: string
  personName?: string
  phoneNumber?: string
  content?: string
  /** 0 = there is an appointment. */
  isASAP?: number | string
  reserveTimeBegin?: string
  reserveTimeEnd?: string
  handlerName?: string
  feeAmount?: number
  maintainTime?: string
  remark?: string
  picPath1?: string
  picPath2?: string
  picPath3?: string
  donePicPath?: string
  donePicPath2?: string
  donePicPath3?: string
}

type DoneQuery = PageQuery & { date: string }

export const getInspectCompletePage = callPage<DoneInspection, DoneQuery>('GET /pmd/inspect/complete/page')

export const getPatrolCompletePage = callPage<DonePatrol, DoneQuery>('GET /pmd/patrol/complete/page')

export const getRepairRecordPage = callPage<OldRepairRecord, DoneQuery & { status: string; handler: string }>(
  'GET /pmd/repair-record/staff/page',
)

export const getRepairRecordDetail = call<OldRepairRecord, { repairId: string }>(
  'GET /pmd/repair-record/staff/:repairId',
)
