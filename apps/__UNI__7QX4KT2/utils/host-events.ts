import { host } from '@platform/host'
import { log } from '@platform/log'

/** Hands a named event to the host application. */
export function emitterEvent(name: string, data: unknown = {}, reply?: (answer: unknown) => void) {
  log('To the host:', name, data)
  host.sendEvent(name, data, reply)
}

/** Hears every event of the host application. Returns the way to stop. */
export const receiveEvent = (receiver: (name: string, data: unknown) => void) => host.onEvent(receiver)

/** Asks the host for a fresh access token. */
export const emitterTokenEvent = (data: unknown, reply: (answer: unknown) => void) =>
  emitterEvent('event_app_token_get', data, reply)

/** Opens the host's add-device flow (iOS). */
export const emitterAddDeivceEvent = (data: { homeId?: string; gatewayId?: string }) =>
  emitterEvent('page_app_device_add', data, answer => log('The add-device flow answered', answer))

/** Prepares the host's camera software. */
export const emitterThirdSdkInitEvent = () =>
  emitterEvent('event_app_thirdsdk_init', { ys: true, yushi: false, yuntian: false })
