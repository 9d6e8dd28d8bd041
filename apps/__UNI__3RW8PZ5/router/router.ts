import { open, replace } from '@platform/navigation'
import type { Page } from '@platform/page'
import { follow, routesByKey, routeTo, type RouteEvents, type RouteQuery } from '@platform/routes'
import { pageTable } from './pages'

/** Router key (the last part of a page's path) → address. */
export const router = routesByKey(pageTable)

/** What a move to another page needs; nothing for an empty key. */
export const buildPageRouteOptions = (key: string, query?: RouteQuery, events?: RouteEvents) =>
  routeTo(key, router.get(key) ?? '', query, events)

type Target = Parameters<typeof buildPageRouteOptions>

/**
 * Opens a page on top of the present one by its router key. `events` hears what the opened page tells its
 * opener, by name.
 */
export const navigateToPage = (...target: Target) => follow(open, buildPageRouteOptions(...target))

/** Opens a page in place of the present one. */
export const redirectToPage = (...target: Target) => follow(replace, buildPageRouteOptions(...target))

/** The same at the end of a piece of work: what came to lie over the page stays, and one that was left stays left. */
export const redirectFrom = (page: Page, ...target: Target) =>
  follow(page.replace, buildPageRouteOptions(...target))
