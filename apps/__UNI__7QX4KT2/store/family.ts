import { dataOf } from '../api/call'
import { getDeviceAndGroupList, getSpaceRole, requestSpaceList } from '../api/space'
import { shared, sleep } from '../utils/methods'
import { mainStore } from './main'
import type { SpaceRecord } from './types'

/** What the last run knew is on the screen, and waits no longer than this for the user to be known. */
const patience = 1000

/** Requests for the families are numbered. Answers to those before `newest` are outdated. */
let asked = 0
let newest = 0

/** What is known here is newer than any answer under way. */
function changeFamilies(families: SpaceRecord[]) {
  newest = ++asked
  mainStore().getAllFamilyData(families)
}

/** The user's families; those of the last run, if the cloud doesn't tell them or whose token it is. */
export async function loadFamilies(): Promise<{ families: SpaceRecord[]; isAnswered: boolean }> {
  const store = mainStore()
  const knowing = store.isUserKnown()
  const isKnown = await (store.userInfo.userId ? Promise.race([knowing, sleep(patience)]) : knowing)
  if (!isKnown) return { families: store.allFamilyData, isAnswered: false }
  const { userId } = store.userInfo
  const number = ++asked
  const { success, data: families } = await requestSpaceList({ userId })
  if (number < newest || userId !== store.userInfo.userId) return loadFamilies()
  if (!success) return { families: store.allFamilyData, isAnswered: false }
  newest = number
  store.getAllFamilyData(families)
  const { spaceId } = store.curFamilyData
  // Somebody has removed the user while nothing was heard.
  if (spaceId && !families.some(family => family.spaceId === spaceId)) dropFamily(spaceId)
  return { families, isAnswered: true }
}

/** The user has lost a family. True: it was the current one, and the home screen enters another. */
export function dropFamily(spaceId: string) {
  const store = mainStore()
  store.getRefresh(true)
  changeFamilies(store.allFamilyData.filter(family => family.spaceId !== spaceId))
  if (spaceId !== store.curFamilyData.spaceId) return false
  store.getCurrTabActive('0')
  store.setCurFamilyData({})
  return true
}

/** The saved name shows wherever the family stands, also if no new list can be had. */
export function renameFamily(spaceId: string, spaceName: string) {
  const store = mainStore()
  const renamed = <Family extends Partial<SpaceRecord>>(family: Family) =>
    family.spaceId === spaceId ? { ...family, spaceName } : family
  store.getRefresh(true)
  changeFamilies(store.allFamilyData.map(renamed))
  store.setCurFamilyData(renamed(store.curFamilyData))
}

/** The one among them that the user was in last, else the first. */
export const currentAmong = (families: SpaceRecord[]) =>
  families.find(({ spaceId }) => spaceId === mainStore().curFamilyData.spaceId) ?? families[0]

/** Learns the user's rights in the current family. False: they are not known. */
export async function loadRole() {
  const store = mainStore()
  const { spaceId } = store.curFamilyData
  const role = spaceId && (await getSpaceRole(spaceId))
  if (role && spaceId === store.curFamilyData.spaceId) store.getCurRoleData(role)
  return Boolean(role)
}

const allDevices = (spaceId: string) => dataOf(getDeviceAndGroupList({ spaceId, roomId: null }))

/** Learns what belongs to the current family. False: it isn't known. */
async function loadDevices() {
  const store = mainStore()
  const { spaceId } = store.curFamilyData
  const devices = spaceId && (await allDevices(spaceId))
  if (devices && spaceId === store.curFamilyData.spaceId) store.getAllDeviceList(devices)
  return Boolean(devices)
}

/** Learns what belongs to the user's other families. */
export const loadOtherDevices = shared(async () => {
  const store = mainStore()
  const others = store.allFamilyData.filter(({ spaceId }) => spaceId !== store.curFamilyData.spaceId)
  await Promise.all(
    others.map(async ({ spaceId }) => store.rememberFamily(spaceId, (await allDevices(spaceId)) ?? [])),
  )
})

/**
 * For whoever can't wait for the home screen, which does this by itself. False: the cloud doesn't tell the families, or
 * what belongs to the current one.
 */
export const enterFamily = shared(async () => {
  const { families, isAnswered } = await loadFamilies()
  const family = currentAmong(families)
  if (!family) return isAnswered
  mainStore().setCurFamilyData(family)
  const [areDevicesKnown] = await Promise.all([loadDevices(), loadRole()])
  return isAnswered && areDevicesKnown
})
