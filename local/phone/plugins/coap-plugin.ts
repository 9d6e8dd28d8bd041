import type { NetworkType, PermissionName, PermissionState } from '@platform/host'
import { parseExact } from '@platform/json'
import type { LanReply } from '../../lan'
import type { Link } from '../link'

type Answer = (reply: unknown) => void

/** What the plugin needs of the phone around it. */
interface Surroundings {
  link: Link
  network(): NetworkType
  permission(name: PermissionName): PermissionState
}

const permissionNames: [pattern: RegExp, name: PermissionName][] = [
  [/CAMERA/, 'camera'],
  [/RECORD_AUDIO/, 'microphone'],
  [/LOCATION/, 'location'],
  [/BLUETOOTH/, 'bluetooth'],
  [/STORAGE|MEDIA/, 'storage'],
  [/NOTIFICATIONS/, 'notifications'],
]

const codes: Record<PermissionState, number> = { granted: 0, refused: -1, blocked: -2 }

/** The plugin "zanvo-smart-coap": the home network, permissions, and the host's way to add a device. */
export function coapPlugin({ link, network, permission }: Surroundings) {
  const states = (names: string[]) =>
    names.map(name => permission(permissionNames.find(([pattern]) => pattern.test(name))?.[1] ?? 'phone'))

  /** The home network is there only on Wi-Fi. */
  function ask(action: string, data: unknown, answer: Answer = () => {}) {
    if (network() !== 'wifi') return answer({ isSuccess: false, payload: {} })
    link.ask(action, data, ({ payload, ...reply }: LanReply) =>
      answer({ ...reply, payload: parseExact(payload || '{}') }),
    )
  }

  return {
    request: (method: string, address: string, body: string, answer?: Answer) =>
      ask('coapRequest', { method, address, body }, answer),
    subscribe: (address: string, answer: Answer) => ask('coapObserve', address, answer),
    unsubscribe: (address: string) => link.ask('coapForget', address),
    discover(milliseconds: number, answer: Answer) {
      const end = Date.now() + milliseconds
      ask('coapDiscover', undefined, reply => Date.now() <= end && answer(reply))
    },
    checkPermissions: (names: string[], answer: Answer) =>
      answer(states(names).map(state => state === 'granted')),
    checkPermissionV2: (names: string[], answer: Answer) =>
      answer(Math.min(...states(names).map(state => codes[state]))),
    openDeviceAdd: (data: unknown, answer?: Answer) =>
      link.ask('event', { name: 'page_app_device_add', data }, answer),
  }
}
