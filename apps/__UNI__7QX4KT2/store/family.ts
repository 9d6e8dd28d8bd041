import { getSpaceRole, requestSpaceList } from '../api/space'
import { mainStore } from './main'
import type { SpaceRecord } from './types'

/** The user's families, those of the last run if the cloud doesn't tell. */
export async function loadFamilies() {
  const store = mainStore()
  if (!store.userInfo.userId) await store.getUserInfo()
  const answer = await requestSpaceList({ userId: store.userInfo.userId })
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

/** For whoever can't wait for the home screen, which does this by itself. False: the cloud doesn't tell the families. */
export async function enterFamily() {
  const { families, isAnswered } = await loadFamilies()
  const family = currentAmong(families)
  if (family) {
    mainStore().setCurFamilyData(family)
    await loadRole()
  }
  return isAnswered
}
