import { deviceItem, deviceOf } from '../records'
import { roomAndFamily } from './family'
import type { Services } from './service'

/** What the "more" page of a device asks and changes. */
export const deviceCareServices: Services = {
  /** Every device hears its gateway differently well; a gateway hears the Wi-Fi. */
  'GET /device/v1/device/signal'({ world, values }) {
    const device = deviceOf(world, values.deviceId)
    return {
      lqi: String(device.state === 'online' ? 80 + ((world.devices.indexOf(device) * 37) % 170) : -1),
    }
  },

  'PUT /space/v1/room/device'({ world, values: { deviceId, roomId } }) {
    deviceOf(world, deviceId).roomId = roomAndFamily(world, roomId).room.roomId
  },

  'POST /device/v1/device/unbind'({ world, values }) {
    const device = deviceOf(world, values.deviceId)
    for (const child of world.subDevices(device)) world.removeDevice(child)
    world.removeDevice(device)
  },

  'POST /device/evecca/all/device': ({ world }) =>
    world.devices.filter(({ isOutside }) => isOutside).map(deviceItem),

  'POST /device/v1/logs/upload/start-collecting-log'({ world, values }) {
    deviceOf(world, values.deviceId)
  },
  'POST /device/v1/logs/upload/stop-collecting-log'({ world, values }) {
    deviceOf(world, values.deviceId)
  },
}
