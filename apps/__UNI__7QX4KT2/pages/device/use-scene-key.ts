import { failureText } from '@platform/http'
import { ref, shallowRef } from 'vue'
import { toast } from '@platform/toast'
import { getKeySceneBinding, saveKeySceneBinding, type KeySceneBinding } from '../../api/scene-keys'
import { shownPicture } from '../../components/device-page/parts/key-pictures'
import type { DeviceSettings } from '../../components/device-page/use-device-settings'
import type { MenuRow } from '../../components/menu-rows/menu-rows.vue'
import { handOver } from '../../config/storage-keys'

/** What the page does when the scene editor has brought the user back, by the page's route key. */
const editorKeys = {
  'scene-switch': 'multSwitchStorageData',
  'multifunction-switch': 'multStorageData',
} as const

/**
 * A key of a wall panel that runs a scene: its binding, and the two choosers for it. `dpId` is the data point to which
 * the scene is bound; `query` is what the page needs to be found again, beside the device.
 */
export function useSceneKey(
  { page, deviceId, record }: DeviceSettings,
  route: keyof typeof editorKeys,
  dpId: () => number | undefined,
  query: () => Record<string, string> = () => ({}),
) {
  const binding = shallowRef<Partial<KeySceneBinding>>({})
  const view = ref<'key' | 'scene' | 'picture'>('key')
  const reading = page.latest()

  async function load() {
    const isLatest = reading()
    const key = dpId()
    if (key === undefined) return
    const answer = await getKeySceneBinding({ deviceId, dpId: key })
    if (!isLatest()) return
    if (answer.success) binding.value = answer.data?.dpId ? answer.data : {}
    else toast(failureText(answer))
  }

  return {
    page,
    deviceId,
    record,
    route,
    query,
    binding,
    view,
    async show() {
      if (handOver.get(editorKeys[route])) view.value = 'scene'
      handOver.remove(editorKeys[route])
      await load()
    },
    /** Marks that the scene editor returns here. */
    awaitEditor: () => handOver.set(editorKeys[route], { deviceId }),
    /** Stores a change of the binding and goes back to the key. */
    async save(changes: Pick<KeySceneBinding, 'sceneId' | 'backgroundUrl'>, method: 'POST' | 'PUT') {
      const { id } = binding.value
      const answer = await page.loading(
        saveKeySceneBinding({ deviceId, dpId: dpId()!, ...(id && { id }), ...changes }, method),
      )
      if (!answer.success) return toast(failureText(answer, '保存失败'))
      view.value = 'key'
      await load()
    },
    rows: (): MenuRow[] => [
      {
        title: '场景设置',
        value: binding.value.sceneName || '请设置',
        tap: () => (view.value = 'scene'),
      },
      {
        title: '场景图片',
        thumb: shownPicture(binding.value.backgroundUrl),
        tap: () => (view.value = 'picture'),
      },
    ],
  }
}

export type SceneKey = ReturnType<typeof useSceneKey>
