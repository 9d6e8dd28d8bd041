import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import type { EstateResult } from '../../utils/request'

/**
 * Ends a page that does one thing to an order: after a success its opener hears of it under the event's name and the
 * page closes; after a failure the page stays as it was filled.
 */
export async function submit(page: Page, request: Promise<EstateResult>, event: string, report?: unknown) {
  const { success, errMsg } = await page.loading(request)
  if (!success) return toast(errMsg)
  page.opener.emit(event, report)
  page.close()
}
