import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { globalData } from '../../config/environment'
import { searchGateways } from '../../store/coap'
import { mainStore } from '../../store/main'
import type { DpControls } from '../../store/types'
import { coapRequest, coapWrite, gatewayAddress } from '../../utils/coap/coap'
import type { CoapReply } from '../../utils/plugins'
import type { DeviceReport } from './reports'

const pollTime = 6000

/** A device on the home network, reached through its gateway while the cloud is away. */
export function useLanDevice(deviceId: string, report: (reply: CoapReply<LanReport>) => void) {
  const store = mainStore()
  const page = usePage({ show: follow, hide: () => endPoll() })
  let endPoll = () => {}

  const kept = () => store.localdeviceDetail[deviceId]?.deviceDetail

  function gatewayUuid() {
    const { gatewayId } = kept() ?? {}
    return gatewayId && store.localdeviceDetail[gatewayId]?.deviceDetail.deviceUuid
  }

  /** Empty until the gateway has answered a search. */
  function address() {
    const host = store.localNetdeviceList[gatewayUuid() ?? '']?.host
    return host && gatewayAddress(host)
  }

  async function read() {
    const base = address()
    const { dpDetailBO = [], backlight } = kept() ?? {}
    if (!base) return
    const dpids = [...dpDetailBO, ...(backlight ? [backlight] : [])].map(point => Number(point.dpid))
    const reply = await coapRequest<LanReport>('POST', `${base}/iot/read`, {
      method: 'read',
      params: { type: 'cache', dpids },
      did: deviceId,
    })
    if (!page.isGone) report(reply)
  }

  /** Finds the gateway and follows the device; outside LAN mode it stops doing so. */
  function follow() {
    endPoll()
    if (!globalData.lanEnv) return
    if (!gatewayUuid()) toast('局域网下未搜索uuid网关设备')
    else if (!address()) searchGateways()
    void read()
    endPoll = page.every(pollTime, read)
  }

  return {
    follow,
    /** Resolves to what went wrong, or to the empty text. */
    async write(controls: DpControls): Promise<string> {
      const base = address()
      if (!base) return '局域网下未搜索到网关设备'
      const { isSuccess } = await coapWrite(`${base}/iot/write`, deviceId, controls)
      return isSuccess ? '' : '网络异常，请稍后再试'
    },
  }
}

export interface LanReport extends DeviceReport {
  did?: string
}
