import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { failureText } from '../api/call'
import type { RequestResult } from './request'

/** Waits for a change that the user has asked for. False: it was not made, and the user has been told why. */
export async function makeChange(
  page: Page,
  request: Promise<RequestResult>,
  otherwise?: string,
  waitingText?: string,
) {
  const answer = await page.loading(request, waitingText)
  if (!answer.success) toast(failureText(answer, otherwise))
  return answer.success
}
