import { placePopup } from '@platform/ask'
import { host, type PermissionName } from '@platform/host'
import { ask } from './ask'
import DvConfirmDialog from './dv-confirm-dialog/dv-confirm-dialog.vue'
import DvPermissionDialog from './dv-permission-dialog/dv-permission-dialog.vue'

/** What the phone's own question is about, for those who want it explained. */
const titles: Partial<Record<PermissionName, string>> = {
  camera: '相机',
  album: '存储',
  videos: '存储',
  storage: '存储',
}

function explain(name: PermissionName) {
  if (!titles[name]) return () => {}
  return placePopup(DvPermissionDialog, popup => popup.open({ title: titles[name] }))
}

/** Asks for a permission; true = allowed. After a refusal the user is offered the system's settings. */
export async function requestPermission(name: PermissionName): Promise<boolean> {
  const endExplanation = explain(name)
  const state = await host.device.requestPermission(name)
  endExplanation()
  if (state === 'granted') return true
  ask(DvConfirmDialog, { title: '没有开启权限', confirmText: '设置' }).then(isConfirmed => {
    if (isConfirmed) host.device.openSettings()
  })
  return false
}
