import { computed } from 'vue'
import { usePage } from '@platform/page'
import { mainStore } from './main'

type Query = Record<string, unknown>

/**
 * Whether the user may change what a page's query names: the current family, or a device or group in it. In another
 * family the user may have another role.
 */
export function mayManage({ virtualGroupId, deviceId = virtualGroupId }: Query) {
  const { canManage, curAllDeviceData, localdeviceDetail } = mainStore()
  if (!canManage || !deviceId) return canManage
  // A new device may be known to its gateway only.
  const { gatewayId, parentDeviceId } = localdeviceDetail[String(deviceId)]?.deviceDetail ?? {}
  const ids = new Set([deviceId, gatewayId, parentDeviceId].map(String))
  return curAllDeviceData.some(({ deviceId }) => ids.has(deviceId))
}

/** The same for the page on which a component stands. */
export function useMayManage() {
  const { query } = usePage()
  return computed(() => mayManage(query))
}
