import { host } from '@platform/host'
import type { PageEntry } from '@platform/navigation'
import { ask } from './ask'

type Permission = '相机' | '麦克风' | '蓝牙' | '存储'

const desc = (permission: Permission) =>
  permission === '存储'
    ? '你已禁止授予Zanvo智能存储权限，可能会造成功能不可用，如需使用请到设置里授子权限'
    : `你已禁止授权Zanvo智能${permission}权限，可能会造成功能不可用，如需使用请到设置里授予权限`

/** Tells the user what a permission refused for good means, and offers the way to the phone's settings. */
export async function offerSettings(permission: Permission, page?: PageEntry) {
  const question = { desc: desc(permission), cancelBtnText: '禁止', comfirmBtnText: '授权' }
  const wantsSettings = await ask(question, page)
  if (wantsSettings) host.device.openSettings()
}
