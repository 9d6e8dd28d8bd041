import type { DeviceSettings } from '@home/components/device-page/use-device-settings'
import type { MenuRow } from '@home/components/menu-rows/menu-rows.vue'

/** A row with the switch of one of the camera's settings; without its data point the camera can't be told. */
export function cameraSwitch(camera: DeviceSettings, title: string, property: string): MenuRow {
  const point = camera.point(property)
  return {
    title,
    isOn: point?.value === true,
    tap: isOn => point && camera.write({ [point.dpid]: isOn }, { doneText: '设置成功' }),
  }
}
