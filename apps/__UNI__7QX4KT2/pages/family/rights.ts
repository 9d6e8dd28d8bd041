import type { MemberRecord } from '@home/api/family'
import { canManage, familyRoleList } from '@home/config/roles'

const isOwner = (roleCode?: string) => roleCode === 'ROLE_OWNER'

/** What the user may do with a family. Nothing, while the role is not known. */
export const familyRights = (roleCode?: string, isDefaultFamily = false) => ({
  manage: canManage({ roleCode }),
  /** Hand it over, or delete it. */
  end: isOwner(roleCode) && !isDefaultFamily,
  leave: roleCode === 'ROLE_ADMIN' || roleCode === 'GENERAL_USER',
})

/** What the user may do with a member, the user's own record included. */
export function memberRights(roleCode?: string, memberRole?: string) {
  const isManager = canManage({ roleCode })
  const isPlainMember = !canManage({ roleCode: memberRole })
  return {
    rename: isOwner(roleCode) || (isManager && isPlainMember),
    changeRole: isManager && !isOwner(memberRole) && (isOwner(roleCode) || isPlainMember),
    remove: isManager && !isOwner(memberRole),
  }
}

/** What stands beside a member: the role, but for who hasn't taken up the invitation. */
export const memberState = ({ inviteStatus, roleName }: MemberRecord) =>
  inviteStatus === '等待接受' || inviteStatus === '已拒绝' ? inviteStatus : roleName

/** The roles that can be given. Only a hand-over makes an owner. */
export const givenRoles = familyRoleList.filter(role => !isOwner(role.roleCode))

/** The roles with which the user may invite somebody. */
export const invitedRoles = (roleCode?: string) =>
  isOwner(roleCode) ? givenRoles : givenRoles.filter(role => !canManage(role))
