import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { updateUser, type UserChange } from '@home/api/account'
import { mainStore } from '@home/store/main'
import type { UserInfo } from '@home/store/types'
import { makeChange } from '@home/utils/make-change'

/** Changes the user's own record, and shows what the cloud has made of it. */
export async function changeUser(
  page: Page,
  change: (user: Partial<UserInfo>) => Omit<UserChange, 'userId'>,
) {
  const store = mainStore()
  // The start may have been without the cloud.
  if (!store.userInfo.userId) await page.loading(store.getUserInfo())
  const { userId } = store.userInfo
  if (!userId) {
    toast('操作失败')
    return false
  }
  const fields = change(store.userInfo)
  const isDone = await makeChange(page, updateUser({ userId, ...fields }))
  if (isDone) store.$patch(({ userInfo }) => void Object.assign(userInfo, fields))
  await page.loading(store.getUserInfo())
  return isDone
}
