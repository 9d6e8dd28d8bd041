import { bus } from '@platform/bus'
import { failureText, mayBeDone, type RequestResult } from '@platform/http'
import { pageStack } from '@platform/navigation'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { globalData } from '@estate/config/environment'
import { sendHostEvent } from '@estate/utils/host-events'

/** A record was made, changed or decided: open lists and details show it, and a new one of the user's at its top. */
export const tellChange = (isNew = false) => bus.emit('refreshList', isNew)

/** A refusal with this as its data: somebody else has already decided. */
const decidedBefore = 2

/**
 * Waits for a decision, tells how it went and has open lists and details follow. Nothing = undecided; else the time
 * that its message needs before the page is left. With `leave` it is left first: what was withdrawn can't be read again.
 */
export async function decide(
  page: Page,
  request: Promise<RequestResult>,
  done?: string,
  leave?: (delay: number) => void,
) {
  const answer = await page.loading(request)
  const isDecided = answer.success || answer.data === decidedBefore
  const message = answer.success ? done : failureText(answer)
  // Who has left meanwhile only needs to hear of a failure.
  if (!isDecided || !page.isGone) toast(message)
  const delay = message ? globalData.showToastTime : 0
  if (isDecided) leave?.(delay)
  tellChange()
  return isDecided ? delay : undefined
}

/**
 * Sends a new or changed record. True: it is stored; else the form stays as it was filled. Open lists look again in any
 * case: an answer can get lost after the server has stored the record.
 */
export async function save(
  page: Page,
  request: Promise<RequestResult>,
  { isNew = true } = {},
): Promise<boolean> {
  const answer = await page.loading(request)
  tellChange(isNew && mayBeDone(answer))
  if (!answer.success) toast(failureText(answer))
  return answer.success
}

/** Goes back to the list with the router key; where the host opened a later page itself, back to the host. */
export function returnToList(page: Page, list: string, delay = 0) {
  const routes = pageStack().map(({ route }) => route)
  const place = routes.map(route => route.endsWith(`/${list}`)).lastIndexOf(true)
  // A doorbell call may lie over the page.
  const steps = place < 0 ? 0 : routes.lastIndexOf(page.route) - place
  page.close(delay, steps > 0 ? steps : () => sendHostEvent('close'))
}
