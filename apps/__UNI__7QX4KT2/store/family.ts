import { dataOf } from '../api/call'
import { getDeviceAndGroupList, getSpaceRole, requestSpaceList } from '../api/space'
import { sleep } from '../utils/methods'
import { mainStore } from './main'
import type { SpaceRecord } from './types'

/** What the last run knew is on the screen, and waits no longer than this for the user to be known. */
const patience = 1000

/**
 * The user's families, those of the last run if the cloud doesn't tell. Who the user of that run was says nothing: the
 * token tells the cloud, as long as the user isn't known.
 */
export async function loadFamilies() {
  const store = mainStore()
  const knowing = store.isUserKnown()
  const isKnown = await (store.userInfo.userId ? Promise.race([knowing, sleep(patience)]) : knowing)
  const answer = await requestSpaceList({ userId: isKnown ? store.userInfo.userId : undefined })
  const families = answer.success ? (answer.data ?? []) : store.allFamilyData
  store.getAllFamilyData(families)
  const { spaceId } = store.curFamilyData
  // Somebody has removed the user while nothing was heard.
  const isLost = answer.success && !families.some(family => family.spaceId === spaceId)
  if (spaceId && isLost) store.dropFamily(spaceId)
  return { families, isAnswered: answer.success }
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

/** Learns what belongs to the current family. */
async function loadDevices() {
  const store = mainStore()
  const { spaceId } = store.curFamilyData
  const devices = spaceId && (await dataOf(getDeviceAndGroupList({ spaceId, roomId: null })))
  if (devices && spaceId === store.curFamilyData.spaceId) store.getAllDeviceList(devices)
}

let entering: Promise<boolean> | undefined

/**
 * For whoever can't wait for the home screen, which does this by itself. Several who ask at the same time share one
 * answer. False: the cloud doesn't tell the families.
 */
export function enterFamily() {
  return (entering ??= enter().finally(() => (entering = undefined)))
}

async function enter() {
  const { families, isAnswered } = await loadFamilies()
  const family = currentAmong(families)
  if (family) {
    mainStore().setCurFamilyData(family)
    await Promise.all([loadRole(), loadDevices()])
  }
  return isAnswered
}
