import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import { getDeviceDetail } from '@home/api/device'
import { globalData } from '@home/config/environment'
import { mainStore } from '@home/store/main'
import type { DeviceDetail, DpControls } from '@home/store/types'
import { withValue } from './data-point'
import { withCloudReport, withLanReport, type DeviceReport } from './reports'

/** The record that the phone has of a device, whether its page is open or not. */
export function deviceRecord(deviceId: string) {
  const { deviceDetail, localdeviceDetail } = mainStore()
  return deviceDetail.deviceId === deviceId ? deviceDetail : localdeviceDetail[deviceId]
}

/** Changes the record of a device; nothing from `change` leaves it as it is. */
export function updateDevice(deviceId: string, change: (detail: DeviceDetail) => DeviceDetail | undefined) {
  const store = mainStore()
  const { roomId, roomName, deviceDetail } = deviceRecord(deviceId) ?? {}
  const changed = deviceDetail && change(deviceDetail)
  if (!changed) return
  const answer = { roomId, roomName, deviceDetail: changed }
  if (store.deviceDetail.deviceId === deviceId) store.getCurDeviceDetail(answer)
  else store.getSaveDeviceDetail(answer)
}

/** Puts into the record what a device has reported. */
export const applyReport = (deviceId: string, report: DeviceReport) =>
  updateDevice(deviceId, detail => (globalData.lanEnv ? withLanReport : withCloudReport)(detail, report))

/** Puts into the record what a device has been told. */
export const applyValues = (deviceId: string, values: DpControls) =>
  updateDevice(deviceId, detail => ({
    ...detail,
    dpDetailBO: detail.dpDetailBO?.map(point => withValue(point, values)),
    backlight: detail.backlight && withValue(detail.backlight, values),
  }))

/** Reads the record of a device from the cloud. False: it could not be had, and the user was told. */
export async function reloadDevice(deviceId: string) {
  const answer = await getDeviceDetail({ deviceId })
  if (answer.data?.deviceDetail?.deviceId !== deviceId) {
    toast(failureText(answer))
    return false
  }
  const store = mainStore()
  if (store.deviceDetail.deviceId === deviceId) store.getCurDeviceDetail(answer.data)
  else store.getSaveDeviceDetail(answer.data)
  return true
}

const asked = new Map<string, Promise<boolean>>()

/**
 * Sees to it that the phone has a record of the device; who comes while it is being asked for waits for the same answer.
 * False: it could not be had, and the user was told.
 */
export async function ensureDevice(deviceId: string) {
  if (deviceRecord(deviceId)) return true
  const asking = asked.get(deviceId) ?? reloadDevice(deviceId).finally(() => asked.delete(deviceId))
  asked.set(deviceId, asking)
  return asking
}
