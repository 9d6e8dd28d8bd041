import { bus } from '@platform/bus'

const callEvents = ['event_uni_device_call', 'event_uni_device_photo', 'event_uni_call_state'] as const
type CallEvent = (typeof callEvents)[number]

/** The last event of each kind since the latest call began. */
let told: Partial<Record<CallEvent, any>> = {}
let callBegan = 0

/** Passes the host's events about calls on to the pages, also to those that are only just loading. */
export function relayCallEvent(name: string, data: unknown) {
  const event = callEvents.find(relayed => name.includes(relayed))
  if (!event) return
  if (event === 'event_uni_device_call') {
    told = {}
    callBegan = Date.now()
  }
  told[event] = data
  bus.emit(event, data)
}

export const lastCallEvent = (event: CallEvent) => told[event]

/** A call that came before there was a page to show it, and may still ring. */
export const waitingCall = () =>
  told.event_uni_call_state || Date.now() - callBegan > 60_000 ? undefined : told.event_uni_device_call

export const forgetCall = () => void (told = {})
