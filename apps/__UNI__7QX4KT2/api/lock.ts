import { call } from './call'

/** What the cloud keeps of a door lock. */
export interface DoorLockBaseInfo {
  batteryState: 'high' | 'medium' | 'low' | 'poweroff'
  /** Days that the lock has guarded the home. */
  guardianDay: number
  memberAmount: number
  /** The latest alarm and its time. */
  message?: string
  messageTime?: string | number
  /** Alarms that nobody has read yet. */
  messageAmount: number
}

/** The same of a push-pull lock. */
export interface DoorLockAlarmInfo {
  guardianDay: number
  recordInfo?: string
  createTime?: string | number
  messageAmount: number
}

export const getDoorLockBaseInfo = call<DoorLockBaseInfo, { deviceId: string }>(
  'POST',
  '/device/v1/smart/door/lock/get-base-info',
)

export const getDoorLockAlarmInfo = call<DoorLockAlarmInfo, { deviceId: string }>(
  'POST',
  '/device/v1/smart/door/lock/get-device-alarm-info',
)
