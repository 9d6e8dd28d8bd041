import { shieldFromDoubleTap } from '@platform/double-tap'
import { host, type CallModule, type PermissionName } from '@platform/host'
import { tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { createDoorCall } from './door-call'

/** A call of a page over the host's call module. It ends with the page, however that is left. */
export function useDoorCall(options: Parameters<typeof createDoorCall>[1]) {
  const module = host.plugin<CallModule>('SmartSDK-RtcModel')
  const account = tryParseJson(useMainStore().androidTrtcSdkInfo)
  if (account) module?.initSdk(globalData.g_env, account)
  const call = createDoorCall(module, options)
  usePage({ unload: () => void call.drop() })

  return {
    ...call,
    module,
    unlock(station: string, deviceId: string, room: string) {
      // A double tap opens the door once.
      shieldFromDoubleTap()
      module?.onOpenLock(station, deviceId, room, text => toast(text))
    },
    isAllowed: askPermissions(),
  }
}

export const isIos = () => host.device.systemInfo().platform === 'ios'

/** Asks for what a talk needs. The result tells, now and later, whether the phone lets one begin. */
function askPermissions(): () => Promise<boolean> {
  const { platform, system } = host.device.systemInfo()
  // Without these, Android ends the application from version 12 on; other phones leave the call without a sound.
  const isStrict = platform === 'android' && Number(/\d+/.exec(system)?.[0]) >= 12
  const names: PermissionName[] = isStrict ? ['bluetooth', 'microphone'] : ['microphone']
  const asked = (async () => {
    for (const name of names) await host.device.requestPermission(name)
  })().catch(logError)

  return async () => {
    if (!isStrict) return true
    await asked
    const states = await Promise.all(names.map(host.device.permissionState))
    return states.every(state => state === 'granted')
  }
}
