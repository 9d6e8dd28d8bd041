import { call } from '../call'
import type { WorkOrder } from '../work-order/work-order'

type Code = number | string

/** One stop of a patrol or an inspection. */
export interface PatrolPoint {
  pointId: string
  pointName: string
  regionFullName?: string
  /** 0 open, 1 done, 2 skipped. */
  status: Code
  /** 1 by the point's code, 3 without signing in, any other at a device. */
  signType: Code
  /** 1 = in order. */
  resultType?: Code
  /** Where to sign in. */
  deviceId?: string
  /** Names the point when it is skipped. */
  checkId?: string
  skipReason?: string
}

const noCounts = {
  pointCount: 0,
  /** Of them, those that are behind; each kind has its own. */
  patrolPointCount: 0,
  inspectPointCount: 0,
  pointAbnormalCount: 0,
  checkItemCount: 0,
  notPassItemCount: 0,
}
type Counts = typeof noCounts

/** A patrol (type 5) or an inspection (type 4). */
export interface PatrolTask extends Omit<WorkOrder, 'workOrderStatus'>, Counts {
  /** 5 = under way, 6 = a transfer is applied for, 8 = closed, 99 = finished. */
  taskStatus: Code
  patrolLabel?: string
  inspectLabel?: string
  taskDesc?: string
  taskBeginTime?: string
  taskEndTime?: string
  overTime?: string
  standardHours?: string
  actualHours?: string
  creator?: string
  updater?: string
  executePerson?: string
  executePersonId?: string
  /** 1 = the points come one after the other. */
  orderedLine?: Code
  pointList?: PatrolPoint[]
}

const taskDetail = (path: string) =>
  call<PatrolTask, { workOrderNo: string }>(`GET ${path}`, {
    mustExist: true,
    empty: { ...noCounts, pointList: [{ status: 0 }] },
  })

export const getPatrolTaskDetail = taskDetail('/pmd/app/patrol/getPatrolTaskDetailByOrderNo/:workOrderNo')
export const getInspectTaskDetail = taskDetail(
  '/pmd/app/inspectTask/getInspectTaskDetailByOrderNo/:workOrderNo',
)

/** Each with the point, and the id and type that its code gave. */
export const signInPatrolPointByQr = call<
  unknown,
  { patrolPointId: string; QRPatrolPointId: string; type: string }
>('GET /pmd/app/patrol/signIn/QRCodeScan')
export const signInInspectPointByQr = call<
  unknown,
  { inspectPointId: string; QRInspectPointId: string; type: string }
>('GET /pmd/app/inspectTask/signIn/QRCodeScan')

export const skipInspectPoint = call<unknown, { checkId: string; skipReason: string }>(
  'GET /pmd/app/inspectTask/skip',
)

export interface ProjectDeviceInfo {
  deviceName: string
  /** Shown instead of the name. */
  deviceAlias?: string
  /** 1 = online. */
  status: Code
}

export const getProjectDeviceInfo = call<ProjectDeviceInfo, { deviceId: string }>(
  'GET /pmd/projectDeviceInfo/getDeviceInfo/:deviceId',
)
