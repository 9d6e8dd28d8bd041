import { call, callList, ownToast } from './call'

export interface CameraInfo {
  model?: string
  /** Its serial number. */
  deviceUuid?: string
  productId?: string
}

type Camera = { deviceId: string }

export const getCameraInfo = call<CameraInfo, Camera>('POST /device/ipc/get-device-info')

export const getOfflineReminder = call<{ deviceOfflineReminder?: boolean }, Camera>(
  'POST /device/ipc/get-device-offline-reminder',
)

export const updateOfflineReminder = call<unknown, Camera & { deviceOfflineReminder: boolean }>(
  'POST /device/ipc/update-device-offline-reminder',
  ownToast,
)

/** Its present picture level, from 0 (smooth) to 4. */
export const getCameraVideoLevel = call<{ code?: number }, Camera>('POST /device/ipc/get-video-level')

export interface CameraAlarm {
  /** "YYYY-MM-DD HH:mm:ss" */
  time: string
  alarmInfo: string
  alarmPictureUrl?: string
}

/** One type of alarms, or null for all, and the time within which they came. */
export interface AlarmQuery extends Camera {
  startTime: string
  endTime: string
  alarmType: string | null
}

export const getCameraAlarmList = callList<CameraAlarm, AlarmQuery>('POST /device/ipc/get-alarm-list')
