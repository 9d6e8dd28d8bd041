import type { Listener } from '@platform/bus'
import { log, logError } from '@platform/log'
import { open, replace, switchTab } from '@platform/navigation'
import { mainStore } from '../store/main'
import { homeTab, pagesConfig } from './pages'

/** Route key (the last part of a page's path) → the page's address. */
export const routeMap = new Map(pagesConfig.map(({ path }) => [path.split('/').pop()!, `/${path}`]))
log('router list->', routeMap.size)

type Query = Record<string, unknown>
type Events = Record<string, Listener>

/** What a move to another page needs; nothing for an empty route key. */
export function buildRouteOptions(
  target: string,
  query: Query = {},
  events: Events = {},
  success?: () => void,
) {
  mainStore().setPageOption({ target, query })
  if (!target) {
    logError('跳转目标不存在router中')
    return undefined
  }
  const text = Object.entries(query).map(([name, value]) => `${name}=${value ?? ''}`)
  return {
    url: `${routeMap.get(target)}?${text.join('&')}`,
    query,
    events,
    success,
    fail: () => logError('跳转目标不存在', target),
  }
}

type Move = typeof open

function moveBy(move: Move, ...values: Parameters<typeof buildRouteOptions>) {
  const options = buildRouteOptions(...values)
  if (!options) return
  if (move(options.url, options)) options.success?.()
  else options.fail()
}

/** Opens a page on top of the present one, by its route key. */
export const navigateToRoute = (...values: Parameters<typeof buildRouteOptions>) => moveBy(open, ...values)

/** Opens a page in place of the present one; the usual way of moving. */
export const redirectToRoute = (...values: Parameters<typeof buildRouteOptions>) => moveBy(replace, ...values)

export const switchToHome = () => switchTab(homeTab)
