import type { PageHooks } from '@platform/navigation'
import { usePage } from '@platform/page'
import { redirectToRoute } from '../../router/router'
import type { ListName } from '../../store/scene-types'
import { useSceneItem } from './working-copy'

/**
 * A page that makes or edits one item of the scene that is being built. `leave` is its way back; before that,
 * `closeView` closes a view inside the page, and gives false when there is none to close.
 */
export function useItemPage<List extends ListName>(
  list: List,
  closeView: () => boolean = () => false,
  hooks: PageHooks = {},
) {
  const page = usePage({
    ...hooks,
    back(source) {
      if (source === 'program') return false
      leave()
      return true
    },
  })
  const item = useSceneItem(list, page.query)

  function leave() {
    if (closeView()) return
    if (page.query.create === 'true' && !item.edited) redirectToRoute('create')
    else item.toEditor()
  }

  return { page, leave, ...item }
}
