import { isTabPage, open, replace, switchTab, topPage, workPage } from '@platform/navigation'
import type { Page } from '@platform/page'
import { follow, routesByKey, routeTo, type RouteEvents, type RouteQuery } from '@platform/routes'
import { toast } from '@platform/toast'
import { mainStore } from '../store/main'
import { mayManage, withRight } from '../store/may-manage'
import { homeTab, pagesConfig, sceneTab, userTab } from './pages'

/** Route key (the last part of a page's path) → the page's address. */
export const routeMap = routesByKey(pagesConfig)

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

export const refusal = '仅家庭所有者和管理员可以操作'

type Target = Parameters<typeof buildRouteOptions>

const managedRoutes = new Set(pagesConfig.filter(({ manage }) => manage).map(({ path }) => `/${path}`))
const isManaged = (address = '') => managedRoutes.has(address)

function move(by: typeof open, target: Target) {
  const [key, query = {}] = target
  if (!isManaged(routeMap.get(key))) return void follow(by, buildRouteOptions(...target))
  // Between such pages the way stays open while the rights can't be told.
  const wasAllowed = isManaged(`/${workPage()?.route}`) || undefined
  void withRight(query, right => finishMove(by, target, right), wasAllowed)
}

function finishMove(by: typeof open, target: Target, isAllowed: boolean) {
  if (isAllowed) return follow(by, buildRouteOptions(...target))
  toast(refusal)
  // Who has lost their rights meanwhile has no other way back.
  const present = workPage()
  if (present && isManaged(`/${present.route}`) && mayManage(present.query) === false)
    switchTab(homeTab, present)
}

/** Opens a page on top of the present one, by its route key. Who may not open it is told so. */
export const navigateToRoute = (...target: Target) => move(open, target)

/** Opens a page in place of the present one; the usual way of moving. */
export const redirectToRoute = (...target: Target) => move(replace, target)

/** The same at the end of a piece of work: what came to lie over the page stays, and one that was left stays left. */
export const redirectFrom = (page: Page, ...target: Target) => page.isGone || move(page.replace, target)

export const switchToHome = () => switchTab(homeTab)
export const switchToScenes = () => switchTab(sceneTab)
export const switchToUser = () => switchTab(userTab)

/** Somebody rings, or talks at the door. */
export const isInCall = () => !!topPage()?.spec.staysOnTop

/** A call lies over a page that the user is in the middle of: it goes on after the call, with all that was typed. */
export const hasInterrupted = () => workPage() !== topPage() && !isTabPage(workPage()!.route)
