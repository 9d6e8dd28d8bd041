import { ref, shallowRef } from 'vue'
import type { Page } from '@platform/page'
import type { SceneDeviceItem } from '@home/api/scene-devices'
import type { DpValue } from '@home/store/types'
import type { DeviceFeature, PickType } from './features'
import { loadDpUiConfig, loadPickerDevice, type PickerDevice } from './picker-device'

/** What conditions and actions say of their device. */
export const deviceFields = ({
  deviceId,
  deviceName,
  productId,
  productName,
  pictureUrl,
}: SceneDeviceItem) => ({
  deviceId,
  deviceName,
  productId,
  productName,
  imgUrl: pictureUrl,
})

/** The way from a device to its features, for the pages of conditions and actions. What comes late counts no more. */
export function useDeviceChoice(page: Page, type: PickType) {
  const turn = page.latest()
  const item = shallowRef<SceneDeviceItem>()
  const device = shallowRef<PickerDevice>()
  const isLoaded = ref(false)

  function forget() {
    turn.forget()
    item.value = undefined
    device.value = undefined
    isLoaded.value = false
  }

  return {
    item,
    /** Its features; nothing before they are loaded, or when they can't be had. */
    device,
    isLoaded,
    async choose(chosen: SceneDeviceItem) {
      forget()
      const isLatest = turn()
      item.value = chosen
      const loaded = await page.loading(loadPickerDevice(page, chosen.deviceId, type))
      if (!isLatest()) return
      device.value = loaded
      isLoaded.value = true
    },
    forget,
    /** How to choose the value of a feature, beginning with the stored one. */
    async configOf(feature: DeviceFeature, stored?: DpValue) {
      const isLatest = turn()
      const ui = await page.loading(loadDpUiConfig(page, device.value!, feature, stored))
      return isLatest() ? ui : undefined
    },
  }
}
