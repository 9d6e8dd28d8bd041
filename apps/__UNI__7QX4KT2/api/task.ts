import type { DpValue } from '../store/types'
import { call, callList, ownToast } from './call'

/** One write of a task. */
export interface DeviceTaskAction {
  dpidKey: number | string
  dpidValue: DpValue
  propertiesName?: string
  /** The data point's label when the task was saved. */
  dpidName?: string
}

export type TaskFamily = 'time' | 'delay' | 'countdown'
export type TimerType = 'time' | 'loop' | 'random'

/** A rule that the cloud carries out for a device or a group: a timer, a delayed switching off, or a countdown. */
export interface DeviceTaskRecord {
  /** Absent as long as the task isn't stored. */
  id?: string
  deviceType: 'device' | 'group'
  deviceId: string
  typeForTime: TaskFamily
  taskType: TimerType
  taskName?: string
  modType: 'once' | 'period'
  /** Times of day are "HH:mm:ss". */
  onceTime?: string
  /** The daily period of `loop` and `random`. */
  fromTime?: string
  toTime?: string
  /** Days on which it repeats, such as "7,1"; empty for a single run. */
  week?: string
  /** Lengths are in seconds: of a cycle's two phases, and until a delay or countdown ends. */
  openTime?: number | string
  closeTime?: number | string
  openTimeUnit?: 'seconds'
  closeTimeUnit?: 'seconds'
  delayTime?: number | string
  delayTimeUnit?: 'seconds'
  onceAction?: DeviceTaskAction[]
  openAction?: DeviceTaskAction[]
  closeAction?: DeviceTaskAction[]
  taskStatus?: 'on' | 'off'
}

/** `conflict` "YES": the record was not stored, for it collides with the tasks of the list. */
export interface TaskConflict {
  conflict?: string
  conflictList: DeviceTaskRecord[]
}

const storing = { ...ownToast, empty: { conflictList: [] } }

/** The tasks of a device or group, of all families. */
export const getDeviceTaskList = callList<DeviceTaskRecord, { deviceId: string }>(
  'GET /scene/v1/task/list/by/:deviceId',
)

export const addDeviceTask = call<TaskConflict, DeviceTaskRecord>('POST /scene/v1/task', storing)

export const updateDeviceTask = call<TaskConflict, DeviceTaskRecord>('PUT /scene/v1/task', storing)

export const deleteDeviceTask = call<unknown, { id: string }>('DELETE /scene/v1/task/:id', ownToast)

export const deleteDeviceTasksByIds = call<unknown, { ids: string[] }>(
  'DELETE /scene/v1/task/delete/by/ids',
  ownToast,
)

export const setDeviceTaskStatus = call<unknown, { id: string; taskStatus: 'on' | 'off' }>(
  'PUT /scene/v1/task/status',
  ownToast,
)
