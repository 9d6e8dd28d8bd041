import { choose } from '@home/components/cus-popup-bottom/choose'
import type { FamilyRole } from '@home/store/types'

/** Lets the user choose another role than the one in force; nothing when it stays. */
export async function chooseRole(roles: FamilyRole[], present?: string) {
  const options = roles.map(({ roleName, roleDesc }) => ({ title: roleName, note: roleDesc }))
  const chosen = roles.findIndex(({ roleCode }) => roleCode === present)
  const index = await choose({ title: '选择家人权限', options, chosen })
  return index === undefined || index === chosen ? undefined : roles[index]
}
