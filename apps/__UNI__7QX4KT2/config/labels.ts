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

export const weatherKeyNames = { temperature: '温度', humidity: '湿度', pm: 'PM2.5' }
export const termTypeNames = { lt: '小于', eq: '等于', gt: '大于' }
export const humidityLevelNames = { dry: '干燥', cozy: '舒适', wet: '潮湿' }
export const hazeLevelNames = { 1: '霾', 2: '中度霾', 3: '重度霾', 4: '严重霾' }
export const weekdayNames = { 1: '一', 2: '二', 3: '三', 4: '四', 5: '五', 6: '六', 7: '日' }
