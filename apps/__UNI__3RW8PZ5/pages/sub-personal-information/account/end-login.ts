import type { Page } from '@platform/page'
import { sendHostEvent } from '@estate/utils/host-events'

/** The host has to know that the login has ended, also when the user has gone back meanwhile. */
export function endLogin(page: Page) {
  const tellHost = () => sendHostEvent('event_exit_login')
  if (page.isGone) tellHost()
  else page.close(0, tellHost)
}
