import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { topPage } from '@platform/navigation'
import { usePage } from '@platform/page'
import { navigateToPage, redirectToPage } from '@estate/router/router'
import { waitingCall } from '@estate/utils/call-events'
import type { DeviceCallData } from './events'

/**
 * Opens the page of a call. The host may announce a call more than once, and several start pages may hear of it; a new
 * call takes the place of one that has just ended.
 */
function openCall(call: DeviceCallData) {
  const data = JSON.stringify(call)
  const top = topPage()
  if (!top?.route.endsWith('/h-call-rtc')) return navigateToPage('h-call-rtc', { data })
  if (top.isLeaving.value && top.query.data !== data) redirectToPage('h-call-rtc', { data })
}

/** While the component's page is open, calls of door stations are answered, whatever page is on top. */
export function useIncomingCalls() {
  // Once it has been asked for, the host's call module can announce calls.
  host.plugin('SmartSDK-RtcModel')
  const page = usePage()
  page.on(bus, 'event_uni_device_call', openCall)
  const waiting = waitingCall()
  if (waiting) openCall(waiting)
  // Nobody should have to wait at the door for a script.
  page.after(2000, () => void import('../pages/home/h-call-rtc.vue').catch(() => {}))
}
