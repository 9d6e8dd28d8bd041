import { deviceOf } from '../records'
import type { Services } from '../service'

/** Cameras of which the user wants to hear when they go offline. */
const watched = new Set<string>()

/** "/device/ipc/…": what the cloud knows of a camera beside its data points. */
export const cameraServices: Services = {
  'POST /device/ipc/get-device-info'({ world, values }) {
    const { deviceUuid, productId } = deviceOf(world, values.deviceId)
    return { model: 'ZC-230', deviceUuid: `SN${deviceUuid.slice(-8)}`, productId }
  },

  'POST /device/ipc/get-device-offline-reminder': ({ values }) => ({
    deviceOfflineReminder: watched.has(values.deviceId),
  }),

  'POST /device/ipc/update-device-offline-reminder'({ values }) {
    if (values.deviceOfflineReminder) watched.add(values.deviceId)
    else watched.delete(values.deviceId)
  },
}
