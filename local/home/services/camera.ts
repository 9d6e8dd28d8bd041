import { momentOf } from '@platform/dates'
import { deviceOf } from '../records'
import type { Services } from './service'

/** "/device/ipc/…": what the cloud knows of a camera beside its data points. */
export const cameraServices: Services = {
  'POST /device/ipc/get-device-info'({ world, values }) {
    const { deviceUuid, productId } = deviceOf(world, values.deviceId)
    return { model: 'ZC-230', deviceUuid: `SN${deviceUuid.slice(-8)}`, productId }
  },

  'POST /device/ipc/get-device-offline-reminder': ({ world, values }) => ({
    deviceOfflineReminder: world.watchedCameras.has(values.deviceId),
  }),

  'POST /device/ipc/update-device-offline-reminder'({ world, values }) {
    if (values.deviceOfflineReminder) world.watchedCameras.add(values.deviceId)
    else world.watchedCameras.delete(values.deviceId)
  },

  'POST /device/ipc/get-video-level': () => ({ code: 2 }),

  /** One alarm on every hour, of the two types in turn: no day is without one. */
  'POST /device/ipc/get-alarm-list'({ world, values: { deviceId, startTime, alarmType } }) {
    deviceOf(world, deviceId)
    const day = startTime.slice(0, 10)
    return Array.from({ length: 24 }, (_, index) => 23 - index)
      .filter(hour => alarmType === null || alarmType === String(hour % 2))
      .map(hour => ({
        time: `${day} ${String(hour).padStart(2, '0')}:00:00`,
        alarmInfo: ['画面变化', '检测到有人'][hour % 2],
        alarmPictureUrl: '/cloud/home/icons/device-camera.png',
      }))
      .filter(({ time }) => time <= momentOf(Date.now()))
  },
}
