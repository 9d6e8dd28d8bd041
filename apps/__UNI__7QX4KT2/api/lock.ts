import { call, callList, ownToast } from './call'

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
  'POST /device/v1/smart/door/lock/get-base-info',
  { empty: { guardianDay: 0, memberAmount: 0, messageAmount: 0 } },
)

export const getDoorLockAlarmInfo = call<DoorLockAlarmInfo, { deviceId: string }>(
  'POST /device/v1/smart/door/lock/get-device-alarm-info',
  { empty: { guardianDay: 0, messageAmount: 0 } },
)

export interface LockLogEntry {
  id: string
  /** The whole text, as the cloud has written it. */
  recordInfo: string
  createTime: string | number
  readStatus?: boolean
}

/** A page of a lock's log: its entries by day. `total` counts all entries of the type. */
export interface LockLogPage {
  subData: { date: string; dataList: LockLogEntry[] }[]
  total: number
}

export const getLockLogPage = call<
  LockLogPage,
  { deviceId: string; alarmType: string; pageNo: number; pageSize: number }
>('POST /device/v1/smart/door/lock/get-device-alarm-page', {
  ...ownToast,
  empty: { total: 0, subData: [{ dataList: [] }] },
})

export const markLockLogRead = call<unknown, { messageIdList: string[]; readStatus: boolean }>(
  'POST /device/v1/smart/door/lock/update-device-alarm-state',
  ownToast,
)

/** Somebody who is enrolled on the lock, with the number of credentials of each kind. */
export interface LockMember {
  userId: string
  nickName?: string
  unlockFingerprintCount: number
  unlockPasswordCount: number
  unlockCardCount: number
  unlockFaceCount: number
}

export interface LockMemberDetail {
  /** A picture of the member. */
  url?: string
  nickName?: string
  /** The texts of the credentials, by kind. */
  unlockList: Record<string, string[] | undefined>
}

export const getDoorLockMembers = callList<LockMember, { deviceId: string }>(
  'POST /device/v1/smart/door/lock/get-device-user-list',
  {
    row: { unlockFingerprintCount: 0, unlockPasswordCount: 0, unlockCardCount: 0, unlockFaceCount: 0 },
  },
)

export const getLockMemberDetail = call<LockMemberDetail, { deviceId: string; userId: string }>(
  'POST /device/v1/smart/door/lock/get-device-user-detail',
  { empty: { unlockList: {} } },
)

export const renameLockMember = call<unknown, { deviceId: string; userId: string; nickName: string }>(
  'POST /device/v1/smart/door/lock/update-device-user',
)

export interface LockPasswordRecord {
  id: string
  /** Its number on the lock. */
  passwordId?: string | number
  passwordName?: string
  passwordType: string | number
  /** 0: the lock's administrator. */
  userType?: number
  effectiveTime?: string
  expirationTime?: string
  /** True: valid at weekly times. False: valid for a number of uses. */
  isRepeated?: boolean
  /** 1 Monday to 7 Sunday. */
  weekendDays?: (string | number)[]
  /** "HH:mm" */
  periodStart?: string
  periodEnd?: string
  repeatCount?: number | string
}

export const getDoorLockPasswords = callList<
  LockPasswordRecord,
  { deviceId: string; passwordType: string | number }
>('POST /device/v1/smart/door/lock/get-password-list', ownToast)

export const renameDoorLockPassword = call<unknown, { passwordId: string; passwordName: string }>(
  'POST /device/v1/smart/door/lock/update-password-name',
  ownToast,
)

export const deleteLockPasswords = call<unknown, { passwordIdList: string[] }>(
  'POST /device/v1/smart/door/lock/delete-password',
  ownToast,
)

export const generateLockCode = call<{ passwordContent: string }, { deviceId: string }>(
  'POST /device/v1/smart/door/lock/generate-random-temp-password',
)

export interface TempPasswordRequest {
  deviceId: string
  passwordType: string
  /** Seven digits. Nothing gives them back later. */
  passwordContent: string
  passwordName: string | null
  effectiveTime: string
  expirationTime: string
  isRepeated: boolean
  periodStart?: string
  periodEnd?: string
  weekendDays?: string[]
  repeatCount?: string
}

export const addTempPassword = call<unknown, TempPasswordRequest>(
  'POST /device/v1/smart/door/lock/add-temp-password',
  ownToast,
)
