import type { Listener } from './bus'
import { logError } from './log'
import type { open, PageSpec } from './navigation'

export type RouteQuery = Record<string, unknown>
export type RouteEvents = Record<string, Listener>

/** Route key (the last part of a page's path) → the page's address. */
export const routesByKey = (pages: PageSpec[]) =>
  new Map(pages.map(({ path }) => [path.split('/').pop()!, `/${path}`]))

/** What a move to the page of a route key needs; nothing for an empty key. */
export function routeTo(
  key: string,
  address: string | undefined,
  query: RouteQuery = {},
  events: RouteEvents = {},
) {
  if (!key) {
    logError('跳转目标不存在router中')
    return undefined
  }
  // The page gets the query record itself; its text in the address only tells where the page came from.
  const text = Object.entries(query).map(([name, value]) => `${name}=${value ?? ''}`)
  return {
    url: `${address}?${text.join('&')}`,
    query,
    events,
    fail: () => logError('跳转目标不存在', key),
  }
}

type Route = NonNullable<ReturnType<typeof routeTo>> & { success?: () => void }

/** Makes the move, and tells the route how it went. */
export function follow(move: typeof open, route?: Route) {
  if (!route) return
  if (move(route.url, route)) route.success?.()
  else route.fail()
}
