import type { Page } from '@platform/page'
import { handOver } from '@home/config/storage-keys'
import { sceneTab } from '@home/router/pages'
import { redirectFrom } from '@home/router/router'
import { mainStore } from '@home/store/main'

/** Who opened the editor leaves a mark and gets the user back; the first mark counts. */
const openers = [
  { mark: 'multStorageData', page: 'multifunction-switch', query: { type: 'scene' }, evenSaved: true },
  { mark: 'multSwitchStorageData', page: 'scene-switch', query: {}, evenSaved: true },
  { mark: 'loseEffectiveScene', page: 'lose-effective-scene', query: {}, evenSaved: false },
] as const

/** Leaves the editor; nothing of the scene stays behind in the application. */
export function leaveEditor(page: Page, how: 'saved' | 'unsaved', isNew: boolean) {
  const opener = openers.find(({ mark, evenSaved }) => handOver.get(mark) && (evenSaved || how === 'unsaved'))
  const origin = opener && handOver.get(opener.mark)
  mainStore().getCurSceneData({})
  handOver.remove('chooseListStorage', 'loseEffectiveScene')
  if (opener) {
    redirectFrom(page, opener.page, {
      ...(typeof origin === 'object' && { deviceId: origin.deviceId }),
      ...opener.query,
    })
  } else if (isNew && how === 'unsaved') redirectFrom(page, 'create')
  else page.switchTab(sceneTab)
}
