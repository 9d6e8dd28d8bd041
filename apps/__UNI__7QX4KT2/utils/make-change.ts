import { failureText, type RequestResult } from '@platform/http'
import { showAgain } from '@platform/navigation'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'

/** Says how a request has ended: a failure in the server's words, a success only with a text. True: a success. */
export function tellResult<Answer extends Pick<RequestResult, 'success' | 'errMsg'>>(
  answer: Answer,
  done?: string,
  otherwise?: string,
): answer is Answer & { success: true } {
  toast(answer.success ? done : failureText(answer, otherwise))
  return answer.success
}

/** Waits for a change that the user has asked for. False: it was not made, and the user has been told why. */
export async function makeChange(
  page: Page,
  request: Promise<RequestResult>,
  otherwise?: string,
  waitingText?: string,
) {
  return tellResult(await changeFrom(page, request, waitingText), undefined, otherwise)
}

/** The same for a page that tells of a failure in its own way. */
export async function changeFrom<Answer extends RequestResult>(
  page: Page,
  request: Promise<Answer>,
  waitingText?: string,
) {
  const answer = await page.loading(request, waitingText)
  // The page that the user has gone on to was loaded before the change. It loads again once our callers have marked in
  // the store what has changed.
  if (answer.success && page.isGone) setTimeout(showAgain)
  return answer
}
