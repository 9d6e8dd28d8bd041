import type { RequestResult } from '@platform/http'
import { ref } from 'vue'
import { getSpaceRole } from '@home/api/space'
import { mainStore } from '@home/store/main'

/** The user's role in a family, for a page about it. */
export function useFamilyRole(spaceId: string) {
  const { curFamilyData, curRoleData } = mainStore()
  const roleCode = ref(spaceId === curFamilyData.spaceId ? curRoleData.roleCode : undefined)

  /** What the page shows comes with the role: nothing stands there that a tap can't change yet. */
  async function withRole<Data>(request: Promise<RequestResult<Data>>): Promise<RequestResult<Data>> {
    const [answer, role] = await Promise.all([request, getSpaceRole(spaceId)])
    roleCode.value = role?.roleCode ?? roleCode.value
    return roleCode.value || !answer.success ? answer : { success: false, errMsg: '' }
  }

  return { roleCode, withRole }
}
