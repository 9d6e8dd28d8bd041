/** The roles that a member of a family can have. */
export const familyRoleList = [
  {
    roleId: '1',
    roleName: '家庭所有者',
    roleCode: 'ROLE_OWNER',
    roleDesc:
      '家庭所有者可以删除家庭，可以绑定、删除设备，添加、移除家人，修改家人权限，进行家庭管理，可以使用设备。',
  },
  {
    roleId: '2',
    roleName: '管理员',
    roleCode: 'ROLE_ADMIN',
    roleDesc: '除使用设备外，可以绑定、删除设备，添加、移除家人，修改家人权限，进行家庭管理。',
  },
  { roleId: '3', roleName: '成员', roleCode: 'GENERAL_USER', roleDesc: '可以使用家庭中的智能设备。' },
]

const managers = new Set<unknown>(['ROLE_OWNER', 'ROLE_ADMIN'])

/**
 * Whether a member with this role may add, rename, set up and remove what belongs to the family. The others only use
 * it, as does a member whose role is not known yet.
 */
export const canManage = (role?: { roleCode?: string }) => managers.has(role?.roleCode)
