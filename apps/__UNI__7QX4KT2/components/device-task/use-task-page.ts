import type { PageHooks } from '@platform/navigation'
import { usePage } from '@platform/page'
import { redirectToRoute } from '../../router/router'
import { deviceTarget, groupTarget } from '../device-page/control-target'

/** One page around the tasks of a device or group. The query that all of them share tells which. */
export function useTaskPage(hooks: PageHooks = {}) {
  const page = usePage(hooks)
  const { from = 'detail', deviceId = '', categoryCode = '' } = page.query
  const isGroup = from === 'group-detail'

  return {
    page,
    deviceId,
    categoryCode,
    isGroup,
    /** What a new task says of its device. */
    owner: { deviceType: isGroup ? 'group' : 'device', deviceId } as const,
    target: isGroup ? groupTarget(deviceId) : deviceTarget(deviceId),
    /** Moves on to another task page, unless the user has left meanwhile. */
    go(route: string, more: Record<string, unknown> = {}) {
      if (!page.isGone) redirectToRoute(route, { from, deviceId, categoryCode, ...more })
    },
    /** Back to the page of the device or group. */
    leave: () => redirectToRoute(from, isGroup ? { virtualGroupId: deviceId, from } : { deviceId }),
  }
}

export type TaskPage = ReturnType<typeof useTaskPage>
