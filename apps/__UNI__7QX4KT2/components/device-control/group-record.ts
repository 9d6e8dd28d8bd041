import type { Page } from '@platform/page'
import { deleteVirtualGroup, getGroupRecord } from '@home/api/virtual-group'
import { globalData } from '@home/config/environment'
import { homeTab } from '@home/router/pages'
import { mainStore } from '@home/store/main'
import { tellResult } from '@home/utils/make-change'

/**
 * Makes a group the open one and reads its record from the cloud, as long as `isWanted` when the answer comes. On the
 * home network the phone's own record is all there is. False: it could not be had, and the user was told.
 */
export async function openGroup(groupId: string, isWanted = () => true) {
  const store = mainStore()
  if (store.virtualGroupDetail.deviceId !== groupId) store.getLocalGroupCurDeviceDetail(groupId)
  if (globalData.lanEnv) return true
  const answer = await getGroupRecord({ id: groupId })
  if (!isWanted()) return true
  if (answer.data?.deviceId === groupId) store.getCurVirtualGroupDeviceDetail(answer.data, groupId)
  return tellResult(answer)
}

/** The devices stay, each for itself; leads to the home tab. */
export async function dissolveGroup(page: Page, groupId: string) {
  const answer = await page.loading(deleteVirtualGroup({ id: groupId }))
  if (!tellResult(answer)) return
  mainStore().getRefresh(true)
  page.switchTab(homeTab)
}
