import type { Listener } from '@platform/bus'
import { logError } from '@platform/log'
import { open, replace, type PageSpec } from '@platform/navigation'
import { pageTable } from './pages'

type Query = Record<string, unknown>
type Events = Record<string, Listener>

/** Router key (the last part of a page's path) → address. */
export const buildRouter = (pages: PageSpec[]) =>
  new Map(pages.map(({ path }) => [path.split('/').pop()!, `/${path}`]))

export const router = buildRouter(pageTable)

/** What a move to another page needs; nothing for an empty key. */
export function buildPageRouteOptions(key: string, query: Query = {}, events: Events = {}) {
  if (!key) {
    logError('跳转目标不存在router中')
    return undefined
  }
  // The page gets the query record itself; its text in the address only tells where the page came from.
  const text = Object.entries(query).map(([name, value]) => `${name}=${value ?? ''}`)
  return {
    url: `${router.get(key) ?? ''}?${text.join('&')}`,
    query,
    events,
    fail: () => logError('跳转目标不存在', key),
  }
}

function moveBy(move: typeof open, ...values: Parameters<typeof buildPageRouteOptions>) {
  const options = buildPageRouteOptions(...values)
  if (options && !move(options.url, options)) options.fail()
}

/**
 * Opens a page on top of the present one by its router key. `events` hears what the opened page tells its
 * opener, by name.
 */
export const navigateToPage = (key: string, query?: Query, events?: Events) =>
  moveBy(open, key, query, events)

/** Opens a page in place of the present one. */
export const redirectToPage = (key: string, query?: Query, events?: Events) =>
  moveBy(replace, key, query, events)
