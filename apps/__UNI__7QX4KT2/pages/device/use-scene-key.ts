import { failureText } from '@platform/http'
import { ref, shallowRef } from 'vue'
import { toast } from '@platform/toast'
import { getKeySceneBinding, saveKeySceneBinding, type KeySceneBinding } from '@home/api/scene-keys'
import { shownPicture } from '@home/components/device-page/parts/key-pictures'
import type { DeviceSettings } from '@home/components/device-page/use-device-settings'
import type { MenuRow } from '@home/components/menu-rows/menu-rows.vue'
import { handOver } from '@home/config/storage-keys'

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
  let isKnown = false

  /** Ends with the answer to this question, or to the one that has taken its place. */
  const load = () => (underWay = read())
  let underWay: Promise<unknown> = Promise.resolve()
  async function read(): Promise<unknown> {
    const isLatest = reading()
    const key = dpId()
    const answer = key === undefined ? undefined : await getKeySceneBinding({ deviceId, dpId: key })
    if (!isLatest()) return page.isGone || underWay
    if (answer?.success === false) return toast(failureText(answer))
    binding.value = answer?.data?.dpId ? answer.data : {}
    isKnown = true
    return undefined
  }

  /** Nothing is stored over a binding that hasn't come. False: it could not be had, and the user was told. */
  async function know() {
    await underWay
    if (!isKnown) await load()
    return isKnown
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
      if (handOver.take(editorKeys[route])) view.value = 'scene'
      await load()
    },
    know,
    /** Marks that the scene editor returns here. */
    awaitEditor: () => handOver.set(editorKeys[route], { deviceId }),
    /** Stores a change of the binding and goes back to the key. */
    async save(changes: Pick<KeySceneBinding, 'sceneId' | 'backgroundUrl'>, method: 'POST' | 'PUT') {
      if (!(await page.loading(know))) return
      const { id, sceneId } = binding.value
      const answer = await page.loading(
        saveKeySceneBinding({ deviceId, dpId: dpId()!, ...(id && { id }), sceneId, ...changes }, method),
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
