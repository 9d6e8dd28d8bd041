import { withoutNulls } from '@platform/json'
import type { DpControls } from '@home/store/types'
import { coapPlugin, type CoapReply, type DiscoveryReply } from '../plugins'

/** The address under which a gateway on the home network keeps its resources. */
export const gatewayAddress = (host: string) => `coap://${host}:5684/1.0`

/** One exchange with a gateway; a phone that can't do it answers like a gateway that doesn't. */
export function coapRequest<T = any>(
  method: 'PUT' | 'POST',
  url: string,
  body: Record<string, unknown>,
): Promise<CoapReply<T>> {
  const text = JSON.stringify({ ...body, time: Date.now(), mid: Math.floor(Math.random() * 1000) })
  return new Promise(answer => {
    const plugin = coapPlugin()
    if (plugin) plugin.request(method, url, text, reply => answer(withoutNulls(reply)))
    else answer({ isSuccess: false })
  })
}

export const coapWrite = (url: string, deviceId: string, dpControls: DpControls) =>
  coapRequest('PUT', url, { method: 'write', params: dpControls, did: deviceId })

/** The sub-devices of a gateway and whether it reaches them. */
export const coapGetDevList = (url: string) =>
  coapRequest<{ params: { list: { did: string; online: boolean }[] } }>('POST', url, {
    method: 'getDevList',
    params: {},
  })

export const coapSubscribe = (url: string, notify: (reply: CoapReply) => void) =>
  coapPlugin()?.subscribe(url, reply => notify(withoutNulls(reply)))

export const coapUnsubscribe = (url: string) => coapPlugin()?.unsubscribe(url)

/** Looks for gateways for so many milliseconds; each one that answers is told at once. */
export const coapDiscover = (milliseconds: number, found: (reply: DiscoveryReply) => void) =>
  coapPlugin()?.discover(milliseconds, reply => found(withoutNulls(reply)))
