import { failureText, type RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'

/**
 * Ends a page that does one thing to an order: after a success its opener hears of it under the event's name and the
 * page closes; after a failure the page stays as it was filled. An answer can get lost after the server has done it, so
 * the opener looks again when the page is left then.
 */
export async function submit(page: Page, request: Promise<RequestResult>, event: string, report?: unknown) {
  const answer = await page.loading(request)
  if (!answer.success) {
    page.ending(() => page.opener.emit(event, report))
    return toast(failureText(answer))
  }
  page.opener.emit(event, report)
  page.close()
}
