import { searchGateways } from '@home/store/coap'
import { mainStore } from '@home/store/main'
import type { DpControls } from '@home/store/types'
import { coapRequest, gatewayAddress } from '@home/utils/coap/coap'

/** The uuid of the gateway that a device belongs to. */
export function gatewayOf(deviceId: string) {
  const { localdeviceDetail } = mainStore()
  const gatewayId = localdeviceDetail[deviceId]?.deviceDetail.gatewayId
  return gatewayId && localdeviceDetail[gatewayId]?.deviceDetail.deviceUuid
}

/** Where a gateway answers on the home network. One that hasn't been found is looked for, and has none yet. */
export function lanAddress(uuid?: string) {
  if (!uuid) return undefined
  const host = mainStore().localNetdeviceList[uuid]?.host
  if (!host) searchGateways()
  return host && gatewayAddress(host)
}

const writes = { write: 'write', 'group/write': 'groupWrite' }

/** Writes to a device or a group through its gateway. Resolves to what went wrong, or to the empty text. */
export async function lanWrite(
  uuid: string | undefined,
  path: keyof typeof writes,
  did: string,
  params: DpControls,
): Promise<string> {
  const address = lanAddress(uuid)
  if (!address) return '局域网下未搜索到网关设备'
  const { isSuccess } = await coapRequest('PUT', `${address}/iot/${path}`, {
    method: writes[path],
    params,
    did,
  })
  return isSuccess ? '' : '网络异常，请稍后再试'
}
