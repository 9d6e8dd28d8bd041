import { dataOf } from '../api/call'
import { getDeviceAndGroupList, getSpaceRole, requestSpaceList } from '../api/space'
import { mainStore } from './main'
import type { SpaceRecord } from './types'

/**
 * The user's families, those of the last run if the cloud doesn't tell. Who the user of that run was says nothing: the
 * token tells the cloud, as long as the user isn't known.
 */
export async function loadFamilies() {
  const store = mainStore()
  const userId = (await store.isUserKnown()) ? store.userInfo.userId : undefined
  const answer = await requestSpaceList({ userId })
  const families = answer.success ? (answer.data ?? []) : store.allFamilyData
  store.getAllFamilyData(families)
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
