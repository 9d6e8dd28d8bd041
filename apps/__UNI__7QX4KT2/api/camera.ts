import { call } from './call'

export interface CameraInfo {
  model?: string
  /** Its serial number. */
  deviceUuid?: string
  productId?: string
}

type Camera = { deviceId: string }

export const getCameraInfo = call<CameraInfo, Camera>('POST', '/device/ipc/get-device-info')

export const getOfflineReminder = call<{ deviceOfflineReminder?: boolean }, Camera>(
  'POST',
  '/device/ipc/get-device-offline-reminder',
)

export const updateOfflineReminder = call<unknown, Camera & { deviceOfflineReminder: boolean }>(
  'POST',
  '/device/ipc/update-device-offline-reminder',
  { isShowErrorNo: true },
)
