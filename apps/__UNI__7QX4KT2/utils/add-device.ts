import { host } from '@platform/host'
import { emitterAddDeivceEvent } from './host-events'
import { coapPlugin } from './plugins'

/** Opens the host's own way of adding a device to a family, or below one of its gateways. */
export function addDevice(data: { homeId?: string; gatewayId?: string }) {
  if (host.device.systemInfo().platform === 'ios') emitterAddDeivceEvent(data)
  else coapPlugin()?.openDeviceAdd(data, () => {})
}
