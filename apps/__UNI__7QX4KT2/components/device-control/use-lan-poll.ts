import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { globalData } from '@home/config/environment'
import { coapRequest } from '@home/utils/coap/coap'
import { deviceTarget } from './control-target'
import { applyReport } from './device-record'
import { gatewayOf, lanAddress } from './lan-gateway'
import type { DeviceReport } from './reports'

const pollTime = 6000

/** While the cloud is away, a page with a device asks its gateway again and again how the device is. */
export function useLanPoll(deviceId: string) {
  const page = usePage({ show: () => void follow(), hide: () => endPoll() })
  let endPoll = () => {}

  async function read() {
    const address = lanAddress(gatewayOf(deviceId))
    if (!address) return
    const dpids = deviceTarget(deviceId)
      .points()
      .map(({ dpid }) => Number(dpid))
    const { isSuccess, payload } = await coapRequest<DeviceReport>('POST', `${address}/iot/read`, {
      method: 'read',
      params: { type: 'cache', dpids },
      did: deviceId,
    })
    if (isSuccess && payload && String(payload.did) === deviceId && !page.isGone)
      applyReport(deviceId, payload)
  }

  /** Asks at once and from then on, as long as the page shows; outside LAN mode it stops. */
  const follow = page.whenShown(async () => {
    endPoll()
    if (!globalData.lanEnv) return
    if (!gatewayOf(deviceId)) toast('局域网下未搜索uuid网关设备')
    endPoll = page.every(pollTime, read)
    await read()
  })

  return follow
}
