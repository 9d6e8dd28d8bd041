import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { pause, type Surface } from '@estate/components/work-order/action-runner'

/** A page of orders: it loads them again after every change, its own and those of other pages. */
export function useListSurface(reload: () => unknown): Surface {
  const page = usePage()
  const follow = page.whenShown(reload)
  page.on(bus, 'refreshList', follow)
  return {
    async changed(delay) {
      if (delay) await pause(page, delay)
      await follow()
    },
    failed: follow,
    reported: follow,
  }
}
