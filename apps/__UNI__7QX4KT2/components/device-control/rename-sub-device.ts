import type { Page } from '@platform/page'
import { updateDeviceName } from '@home/api/device'
import { mainStore } from '@home/store/main'
import { makeChange } from '@home/utils/make-change'
import { saveName } from '../cus-popup-dialog/ask'
import { reloadDevice } from './device-record'

/** Asks for the name of a device below another one, and puts it into the record of that one. */
export async function renameSubDevice(
  page: Page,
  parentId: string,
  { deviceId, deviceName: present }: { deviceId: string; deviceName?: string },
) {
  const save = (deviceName: string) => makeChange(page, updateDeviceName({ deviceId, deviceName }))
  if (!(await saveName(present, save, { comfirmBtnText: '保存' }))) return
  mainStore().getRefresh(true)
  await reloadDevice(parentId)
}
