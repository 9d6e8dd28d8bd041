import type { PageHooks } from '@platform/navigation'
import { usePage } from '@platform/page'
import { redirectFrom, redirectToRoute } from '@home/router/router'
import { deviceTarget, groupTarget } from '../device-control/control-target'

/** One of the pages around a feature of a device or group. The query that all of them share tells which. */
export function useFeaturePage(hooks: PageHooks = {}) {
  const page = usePage(hooks)
  const { from = 'detail', deviceId = '', categoryCode = '' } = page.query
  const isGroup = from === 'group-detail'

  return {
    page,
    deviceId,
    categoryCode,
    isGroup,
    target: isGroup ? groupTarget(deviceId) : deviceTarget(deviceId),
    /** Moves on to another page of the feature, unless the user has left meanwhile. */
    go: (route: string, more: Record<string, unknown> = {}) =>
      redirectFrom(page, route, { from, deviceId, categoryCode, ...more }),
    /** Back to the page of the device or group. */
    leave: () => redirectToRoute(from, isGroup ? { virtualGroupId: deviceId, from } : { deviceId }),
  }
}
