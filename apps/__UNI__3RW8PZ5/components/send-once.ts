import type { RequestResult } from '@platform/http'
import type { PageData } from '../utils/request'

/** `isEarlier`: it tells what became of an earlier try, and nothing was sent now. */
type Answer<T, Earlier> =
  (RequestResult<T> & { isEarlier?: false }) | (RequestResult<Earlier> & { isEarlier: true })

/** What has been sent since the application started, by what it is about. */
const sent = new Map<string, Promise<unknown>>()

/**
 * Sends what must not happen twice. Who goes back before the answer, or never gets one, still has the filled form:
 * before a second try, `lookBack` asks the server what became of the first. Its answer stands for the request; nothing
 * = the first try has done nothing. What may be wanted again, such as a complaint, names its form (`page.id`) among
 * what it is about.
 */
export async function sendOnce<T, Earlier>(
  about: unknown[],
  send: () => Promise<RequestResult<T>>,
  lookBack: () => Promise<RequestResult<Earlier> | undefined>,
): Promise<Answer<T, Earlier>> {
  const key = JSON.stringify(about)
  if (sent.has(key)) {
    await sent.get(key)
    const earlier = await lookBack()
    if (earlier) return { ...earlier, isEarlier: true }
  }
  const request = send()
  sent.set(key, request)
  return request
}

/** Looks back for a record among the newest of a list. One that can't be had leaves open what became of the record. */
export async function findSent<Row>(
  list: Promise<RequestResult<PageData<Row>>>,
  isIt: (row: Row) => boolean,
) {
  const answer = await list
  return answer.success && !answer.data.records.some(isIt) ? undefined : answer
}
