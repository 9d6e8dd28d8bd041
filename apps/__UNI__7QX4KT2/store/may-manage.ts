import { computed } from 'vue'
import { failureText } from '@platform/http'
import { usePage, type Page } from '@platform/page'
import { toast } from '@platform/toast'
import { enterFamily, loadOtherDevices } from './family'
import { mainStore } from './main'

type Query = Record<string, unknown>

/** The device or group that a page's query names. */
const itemOf = ({ virtualGroupId, deviceId = virtualGroupId }: Query) => String(deviceId ?? '')

/** The family in which it was listed. A new device may be known to its gateway only. */
function familyOf(id: string) {
  const { deviceFamilies, localdeviceDetail } = mainStore()
  const { gatewayId = '', parentDeviceId = '' } = localdeviceDetail[id]?.deviceDetail ?? {}
  return deviceFamilies[id] ?? deviceFamilies[gatewayId] ?? deviceFamilies[parentDeviceId]
}

/**
 * Whether the user may change what a page's query names: the current family, or a device or group in it. In another
 * family the user may have another role; what is listed in none is the current one's. Nothing: the role is not known.
 */
export function mayManage(query: Query): boolean | undefined {
  const { canManage, curRoleData, curFamilyData } = mainStore()
  const id = itemOf(query)
  const family = id && familyOf(id)
  if (family && family !== curFamilyData.spaceId) return false
  return curRoleData.roleCode ? canManage : undefined
}

/** A device of which an alarm tells can be in a family that this phone has never shown. */
function isUnlisted(query: Query) {
  const id = itemOf(query)
  return id && !familyOf(id) && mainStore().allFamilyData.length > 1
}

/** The same as the cloud tells it now. Nothing: it can't be asked. */
export async function askMayManage(query: Query) {
  // The user of the last run, who stands in at a start, has other rights.
  await mainStore().isUserKnown()
  const isAnswered = await enterFamily()
  if (isAnswered && !mainStore().curFamilyData.spaceId) return false
  if (mayManage(query) && isUnlisted(query)) await loadOtherDevices()
  return mayManage(query)
}

/** Does what only a manager may, as soon as that is known. Nobody else's tap has an answer. */
export async function asManager(page: Page, action: () => unknown) {
  const right = mayManage(page.query) ?? (await page.loading(askMayManage(page.query)))
  if (page.isGone) return
  if (right === undefined) toast(failureText({ errMsg: '' }))
  else if (right) await action()
}

/** Whether the user may do so on the page on which a component stands. */
export function useMayManage() {
  async function learn() {
    const right = mayManage(query)
    if (right === undefined || (right && isUnlisted(query))) await askMayManage(query)
  }
  const { query } = usePage({ show: () => void learn(), pullDown: learn })
  return computed(() => mayManage(query) === true)
}
