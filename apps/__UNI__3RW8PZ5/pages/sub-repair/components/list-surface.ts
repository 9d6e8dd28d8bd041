import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import type { Surface } from '../../../components/work-order/action-runner'

/** A page of orders: it loads them again after every change, its own and those of other pages. */
export function useListSurface(reload: () => unknown): Surface {
  const page = usePage()
  page.on(bus, 'refreshList', reload)
  return {
    // Not waited for: the other orders' buttons answer meanwhile.
    changed: delay => void page.after(delay, reload),
    reported: reload,
  }
}
