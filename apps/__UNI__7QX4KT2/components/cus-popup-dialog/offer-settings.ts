import { host } from '@platform/host'
import { ask } from './ask'

/** Tells the user what a permission refused for good means, and offers the way to the phone's settings. */
export async function offerSettings(permission: '相机' | '麦克风' | '蓝牙') {
  const wantsSettings = await ask({
    desc: `你已禁止授权Zanvo智能${permission}权限，可能会造成功能不可用，如需使用请到设置里授予权限`,
    cancelBtnText: '禁止',
    comfirmBtnText: '授权',
  })
  if (wantsSettings) host.device.openSettings()
}
