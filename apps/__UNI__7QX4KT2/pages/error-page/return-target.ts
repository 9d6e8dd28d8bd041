import { isTabPage } from '@platform/navigation'
import { routeMap } from '@home/router/router'

/** Where a page option leads back to: a route key with its query, or nothing for the home tab. */
export function returnTarget(option: { target?: string; query: Record<string, unknown> }) {
  const address = routeMap.get(option.target ?? '')
  if (!address || isTabPage(address.slice(1))) return undefined
  return { target: option.target!, query: { ...option.query } }
}
