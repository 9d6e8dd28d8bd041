import { log } from '@platform/log'
import { open, replace, switchTab } from '@platform/navigation'
import { follow, routesByKey, routeTo, type RouteEvents, type RouteQuery } from '@platform/routes'
import { mainStore } from '../store/main'
import { homeTab, pagesConfig } from './pages'

/** Route key (the last part of a page's path) → the page's address. */
export const routeMap = routesByKey(pagesConfig)
log('router list->', routeMap.size)

/** What a move to another page needs; nothing for an empty route key. The store remembers the wish. */
export function buildRouteOptions(
  target: string,
  query: RouteQuery = {},
  events?: RouteEvents,
  success?: () => void,
) {
  mainStore().setPageOption({ target, query })
  const route = routeTo(target, routeMap.get(target), query, events)
  return route && { ...route, success }
}

type Target = Parameters<typeof buildRouteOptions>

/** Opens a page on top of the present one, by its route key. */
export const navigateToRoute = (...target: Target) => follow(open, buildRouteOptions(...target))

/** Opens a page in place of the present one; the usual way of moving. */
export const redirectToRoute = (...target: Target) => follow(replace, buildRouteOptions(...target))

export const switchToHome = () => switchTab(homeTab)
