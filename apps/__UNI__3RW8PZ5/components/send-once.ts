import { mayBeDone, type RequestResult } from '@platform/http'

/** `isEarlier`: it tells what became of an earlier try, and nothing was sent now. */
type Answer<T, Earlier> =
  (RequestResult<T> & { isEarlier?: false }) | (RequestResult<Earlier> & { isEarlier: true })

/** What has been sent since the application started, by what it is about. */
const sent = new Map<string, Promise<RequestResult>>()

/**
 * Sends what is charged for, or refused, if it comes twice. Who goes back before the answer, or never gets one, still
 * has the filled form: before a second try, `lookBack` asks the server what became of the first, unless that was
 * refused. Its answer stands for the request; nothing = the first try has done nothing.
 */
export async function sendOnce<T, Earlier>(
  about: unknown[],
  send: () => Promise<RequestResult<T>>,
  lookBack: () => Promise<RequestResult<Earlier> | undefined>,
): Promise<Answer<T, Earlier>> {
  const key = JSON.stringify(about)
  const first = sent.get(key)
  if (first && mayBeDone(await first)) {
    const earlier = await lookBack()
    if (earlier) return { ...earlier, isEarlier: true }
  }
  const request = send()
  sent.set(key, request)
  return request
}
