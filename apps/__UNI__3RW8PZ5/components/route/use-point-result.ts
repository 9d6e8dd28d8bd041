import { failureText, type RequestResult } from '@platform/http'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'

/**
 * A page on which the result of a point is made. It closes once a result is saved, here or on a page that it has
 * opened. Its opener hears `event` when anything was sent, as an answer can get lost after the server has saved;
 * `true` says that it is saved.
 */
export function usePointResult(event = 'refresh') {
  let isSent = false
  let isSaved = false

  const page = usePage({
    unload() {
      if (isSent) page.opener.emit(event, isSaved)
    },
  })

  function refresh(isDone: boolean) {
    isSent = true
    if (!isDone) return
    isSaved = true
    if (page.isGone) page.opener.emit(event, true)
    else page.close()
  }

  return {
    page,
    /** Handlers for a page that makes the result in place of this one. */
    events: { refresh },
    async send(request: Promise<RequestResult>) {
      isSent = true
      const answer = await page.loading(request)
      if (answer.success) refresh(true)
      else toast(failureText(answer))
    },
  }
}
