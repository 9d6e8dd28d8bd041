import { computed, watch } from 'vue'
import { failureText } from '@platform/http'
import { whileLoading } from '@platform/loading'
import { topPage } from '@platform/navigation'
import { usePage, type Page } from '@platform/page'
import { toast } from '@platform/toast'
import { enterFamily, loadOtherDevices } from './family'
import { mainStore } from './main'

type Query = Record<string, unknown>

/** The device or group that a page's query names. */
const itemOf = ({ virtualGroupId, deviceId = virtualGroupId }: Query) => String(deviceId ?? '')

/** The family in which it was listed. A new device may be known to its gateway only. */
function familyOf(id: string) {
  if (!id) return undefined
  const { deviceFamilies, localdeviceDetail } = mainStore()
  const { gatewayId, parentDeviceId } = localdeviceDetail[id]?.deviceDetail ?? {}
  // A list may hold an entry with an empty id, which is no device's gateway.
  return [id, gatewayId, parentDeviceId].map(known => known && deviceFamilies[known]).find(Boolean)
}

/**
 * Whether the user may change what a page's query names: the current family, or a device or group in it. In another
 * family the user may have another role; what is listed in none is the current one's. Nothing: the role is not known.
 */
export function mayManage(query: Query): boolean | undefined {
  const { canManage, curRoleData } = mainStore()
  if (isElsewhere(query)) return false
  return curRoleData.roleCode ? canManage : undefined
}

/** Whether the device or group belongs to another than the current family, as far as this phone knows. */
function isElsewhere(query: Query) {
  const family = familyOf(itemOf(query))
  return family !== undefined && family !== mainStore().curFamilyData.spaceId
}

/**
 * The same, as far as it needn't be asked for: what was listed in another family may have moved to the current one.
 * `fallback` counts while the role is not known.
 */
export const knownRight = (query: Query, fallback?: boolean) =>
  isElsewhere(query) ? undefined : (mayManage(query) ?? fallback)

/** A device of which an alarm tells can be in a family that this phone has never shown. */
function isUnlisted(query: Query) {
  const id = itemOf(query)
  return id && !familyOf(id) && mainStore().allFamilyData.length > 1
}

/** Whether the user may, as the cloud tells it now. Nothing: it can't be asked. */
export async function askMayManage(query: Query) {
  // The user of the last run, who stands in at a start, has other rights.
  await mainStore().isUserKnown()
  const isAnswered = await enterFamily()
  if (isAnswered && !mainStore().curFamilyData.spaceId) return false
  if (!isAnswered && isElsewhere(query)) return undefined
  if (mayManage(query) && isUnlisted(query)) await loadOtherDevices()
  return mayManage(query)
}

/** The same for who waits: it may be known before all answers are here. */
function learnMayManage(query: Query) {
  return new Promise<boolean | undefined>(resolve => {
    const stop = watch(() => (isUnlisted(query) ? undefined : knownRight(query)), resolve)
    void askMayManage(query).then(resolve).finally(stop)
  })
}

/**
 * Goes on as soon as it is known whether the user may change what a query names, if no other page has opened meanwhile.
 * `fallback` counts while the role is not known.
 */
export async function withRight(query: Query, goOn: (mayManage: boolean) => unknown, fallback?: boolean) {
  const shown = topPage()
  const right = knownRight(query, fallback) ?? (await whileLoading(learnMayManage(query), '', shown))
  if (shown !== topPage()) return
  if (right === undefined) toast(failureText({ errMsg: '' }))
  else await goOn(right)
}

/** Does what only a manager may. Nobody else's tap has an answer. */
export const asManager = ({ query }: Page, action: () => unknown) =>
  withRight(query, mayManage => mayManage && action())

/** Whether the user may do so on the page on which a component stands. */
export function useMayManage() {
  async function learn() {
    const right = knownRight(query)
    if (right === undefined || (right && isUnlisted(query))) await askMayManage(query)
  }
  const { query } = usePage({ show: () => void learn(), pullDown: learn })
  return computed(() => mayManage(query) === true)
}
