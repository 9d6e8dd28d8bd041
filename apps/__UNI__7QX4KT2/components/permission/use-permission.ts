import { inject, ref } from 'vue'
import { host } from '@platform/host'
import { logError } from '@platform/log'
import { pageKey } from '@platform/page'
import { toast } from '@platform/toast'
import { coapPlugin } from '@home/utils/plugins'
import { offerSettings } from '../cus-popup-dialog/offer-settings'

/** `isStrict`: without it nothing works; new systems refuse the others though what they are for works all the same. */
const kinds = {
  camera: { name: '相机', android: 'android.permission.CAMERA', isStrict: true },
  album: { name: '存储', android: 'android.permission.READ_EXTERNAL_STORAGE', isStrict: true },
  microphone: { name: '麦克风', android: 'android.permission.RECORD_AUDIO', isStrict: false },
  storage: { name: '存储', android: 'android.permission.WRITE_EXTERNAL_STORAGE', isStrict: false },
} as const

export type PermissionKind = keyof typeof kinds

const codeOf = (permission: string) =>
  new Promise<0 | -1 | -2>(answer => {
    const plugin = coapPlugin()
    if (plugin) plugin.checkPermissionV2([permission], answer)
    else answer(-1)
  })

/**
 * Secures a permission before it is used: `if (await allow('microphone')) talk()`. While the phone asks the user,
 * `<PermissionReason :kind="asked" />` says what for.
 */
export function usePermission() {
  const page = inject(pageKey, undefined)
  const asked = ref<PermissionKind>()

  async function request(kind: PermissionKind) {
    asked.value = kind
    try {
      return await host.device.requestPermission(kind)
    } catch (error) {
      logError(error)
      return undefined
    } finally {
      asked.value = undefined
    }
  }

  async function allow(kind: PermissionKind): Promise<boolean> {
    try {
      return await secure(kind)
    } catch (error) {
      logError(error)
      toast(`请先打开${kinds[kind].name}权限`)
      return false
    }
  }

  async function secure(kind: PermissionKind): Promise<boolean> {
    // iOS asks by itself once more when the permission is used.
    if (host.device.systemInfo().platform === 'ios') {
      await request(kind)
      return true
    }
    const { name, android, isStrict } = kinds[kind]
    const code = await codeOf(android)
    if (code === 0) return true
    if (code !== -1 && code !== -2) return false
    const answer = await request(kind)
    if (answer === 'blocked') void offerSettings(name, page)
    // After -2 only a lasting refusal counts for those.
    return answer === 'granted' || (code === -2 && answer === 'refused' && !isStrict)
  }

  return { asked, allow }
}
