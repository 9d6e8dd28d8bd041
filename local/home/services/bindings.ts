import { deviceOf } from '../records'
import type { Device, HomeWorld } from '../world'
import type { Services } from './service'

const keyOf = ({ deviceId, dpId }: { deviceId: string; dpId?: string }) => `${deviceId} ${dpId}`

/** A temperature panel controls devices of its own kind; a curtain channel controls curtain motors. */
const canControl = (panel: Device, device: Device, dpId?: string) =>
  dpId
    ? device.categoryCode === 'CT00' && device.spaceId === panel.spaceId
    : device.categoryCode === panel.categoryCode && device.gatewayId === panel.gatewayId && !device.isPanel

const controlled = (world: HomeWorld, values: { deviceId: string; dpId?: string }) =>
  values.dpId ? world.curtainChannels.get(keyOf(values)) : deviceOf(world, values.deviceId).bindDeviceId

/** Which devices wall panels control. */
export const bindingServices: Services = {
  'GET /device/v1/list/bind/device'({ world, values }) {
    const panel = deviceOf(world, values.deviceId)
    return world.devices
      .filter(device => canControl(panel, device, values.dpId))
      .map(({ deviceId, deviceName }) => ({
        deviceId,
        deviceName,
        bind: deviceId === controlled(world, values),
      }))
  },

  'POST /device/v1/bind/device'({ world, values }) {
    if (values.dpId) world.curtainChannels.set(keyOf(values), values.bindDeviceId)
    else deviceOf(world, values.deviceId).bindDeviceId = values.bindDeviceId ?? ''
  },
}
