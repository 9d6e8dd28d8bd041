import type { RouteQuery } from '@platform/routes'
import { toast } from '@platform/toast'
import { handOver } from '@home/config/storage-keys'
import { redirectToRoute } from '@home/router/router'
import { mainStore } from '@home/store/main'
import type { ListName, SceneAction, SceneRecord } from '@home/store/scene-types'
import { makeItem, mostItems, withItems, type Body, type ItemType } from './items'

/** The item at a place of the scene that is being built. */
const sceneItem = <List extends ListName>(list: List, index: number) => mainStore().sceneData[list][index]

/**
 * For the pages that make one kind of condition or action: what they edit, and the ways back to the editor.
 * Takes the page's query.
 *
 *     const { edited, put, leave } = useSceneItem('actionList', page.query)
 *     put('delay', { delaySeconds: 60, … })
 */
export function useSceneItem<List extends ListName>(list: List, query: RouteQuery) {
  const store = mainStore()
  const index = query.isCreate ? Number(query.isCreate) : undefined

  function toEditor() {
    const { type, op, isZigbee, deviceId, gatewayId } = query
    redirectToRoute('create-edit', { type, op, isZigbee, deviceId, gatewayId, from: 'next' })
  }

  /** The chooser that led here stays closed once something was chosen. One choice may hold many items. */
  function done(scene: SceneRecord) {
    const most = mostItems[list]
    if (scene[list].length > Math.max(most, store.sceneData[list].length)) return toast(`最多添加${most}个`)
    store.getCurSceneData(scene)
    handOver.remove('chooseListStorage')
    toEditor()
  }

  return {
    /** The item that the user tapped in the editor; nothing when a new one is made. */
    edited: index === undefined ? undefined : sceneItem(list, index),
    /** Puts an item in the place of the edited one, or new ones at the end, and leads back to the editor. */
    put<Type extends ItemType>(type: Type, ...bodies: Body<Type>[]) {
      const items = bodies.map(body => makeItem(type, body))
      done(withItems(store.sceneData, list, items, index))
    },
    /** Replaces all actions, and leads back to the editor. */
    putActions(actionList: SceneAction[]) {
      done({ ...store.sceneData, actionList })
    },
    /** Back without a change, to where the page was opened. */
    leave() {
      if (query.create === 'true' && index === undefined) redirectToRoute('create')
      else toEditor()
    },
  }
}
