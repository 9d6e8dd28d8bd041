import { host } from '@platform/host'

/** What `zanvo-smart-public` answers to every request. */
export interface PluginReply<T = unknown> {
  success: boolean
  code: number
  msg: string
  data: T
}

/** The phone's MQTT client. Some requests answer more than once. */
export interface PublicPlugin {
  action(
    request: { method: string; [field: string]: unknown },
    answer: (reply: PluginReply<any>) => void,
  ): void
}

export interface CoapReply<T = any> {
  isSuccess: boolean
  payload?: T
}

/** A gateway that answers a search on the home network. */
export interface DiscoveryReply extends CoapReply<{ data?: { uuid?: string; [field: string]: unknown } }> {
  host: string
  port: number
}

/** CoAP on the home network, and the phone's permissions. */
export interface CoapPlugin {
  request(method: 'PUT' | 'POST', url: string, body: string, answer: (reply: CoapReply) => void): void
  subscribe(url: string, notify: (reply: CoapReply) => void): void
  unsubscribe(url: string): void
  discover(milliseconds: number, found: (reply: DiscoveryReply) => void): void
  checkPermissions(names: string[], answer: (granted: boolean[]) => void): void
  /** 0: granted. -1: not granted. -2: undecided; only asking the user tells a lasting refusal. */
  checkPermissionV2(names: string[], answer: (code: 0 | -1 | -2) => void): void
  /** Opens the host's own way of adding a device. */
  openDeviceAdd(data: { homeId?: string; gatewayId?: string }, answer: (result: unknown) => void): void
}

export const publicPlugin = () => host.plugin<PublicPlugin>('zanvo-smart-public')
export const coapPlugin = () => host.plugin<CoapPlugin>('zanvo-smart-coap')
