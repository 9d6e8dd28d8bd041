import { host, type PermissionName } from '@platform/host'
import type { ConfirmDialogOptions } from '../components/dv-confirm-dialog/dv-confirm-dialog.vue'

/** Where pictures come from, in the order of the source sheet. */
export const imageSourceTypes = ['camera', 'album'] as const

/** The page's own `dv-confirm-dialog`. */
type Dialog = { ask(options: Partial<ConfirmDialogOptions>): Promise<boolean | undefined> } | null

/** Asks for a permission; true = allowed. After a refusal the dialog, if given, offers the system's settings. */
export async function requestPermission(name: PermissionName, dialog?: Dialog): Promise<boolean> {
  const isAllowed = (await host.device.requestPermission(name)) === 'granted'
  if (!isAllowed) {
    dialog?.ask({ title: '没有开启权限', confirmText: '设置' }).then(isConfirmed => {
      if (isConfirmed) host.device.openSettings()
    })
  }
  return isAllowed
}

export const requestCameraOrAlbumPermission = (source: number, dialog?: Dialog) =>
  requestPermission(imageSourceTypes[source] ?? 'album', dialog)

/** For downloads. */
export const requestStoragePermission = (dialog?: Dialog) => requestPermission('storage', dialog)
