/** Code → text. The codes are what the estate's services store. */
type Dictionary = Readonly<Record<string, string>>

/** Field `householdType`. */
export const HouseholdType: Dictionary = { 1: '业主', 2: '家属', 3: '租客' }

/** Field `memberType`: what a family member is to the owner. */
export const MemberType: Dictionary = {
  1: '配偶',
  2: '子',
  3: '女',
  4: '孙子、孙女或外孙子、外孙女',
  5: '父母',
  6: '祖父母或外祖父母',
  7: '兄、弟、姐、妹',
  8: '其他',
}

/** Field `credentialType`. Only the numbers of "111" can be checked. */
export const CredentialType: Dictionary = {
  111: '居民身份证',
  414: '普通护照',
  554: '外国人居留证',
  990: '其他',
}

/** The kinds of visitors that a resident can invite. */
export const VisitorType: Dictionary = { 1: '住户亲友', 4: '家政人员', 5: '装修人员', 6: '其他人员' }

/** Weekday → its code. */
export const WeekdayCode: Dictionary = {
  周一: '1',
  周二: '2',
  周三: '3',
  周四: '4',
  周五: '5',
  周六: '6',
  周日: '7',
}

/** Field `complaintType`. */
export const ComplainType: Dictionary = {
  0: '环境',
  1: '安全',
  2: '秩序',
  3: '工作人员',
  4: '设备设施',
  5: '供水',
  6: '消防',
  7: '供气',
  8: '供电',
  9: '便民设施',
  10: '其他投诉',
}

/** Category of an old repair record. */
export const OldRepairType: Dictionary = {
  0: '水电煤气',
  1: '家电家具',
  2: '电梯',
  3: '门禁',
  4: '公共设施',
  5: '物业设备',
  6: '其他报修',
}

/** Filter of a remote inspection's sensors. */
export const SensorCheckStatus = { ALL: 0, NORMAL: 1, ABNORMAL: 2, OFFLINE: 3 } as const

/** Field `operateType`: what a maintenance item asks for. */
export const MaintainOperateType = {
  RADIO: '0',
  CHECKBOX: '1',
  TEXT: '2',
  /** "0" yes, "1" no. */
  JUDGMENT: '3',
  IMAGE: '4',
  VIDEO: '5',
  /** A measured value. */
  FIGURE: '6',
} as const

/** The end of a validity that has none. */
export const permanentExpTime = '2199-01-01 23:59:59'

/** A dictionary as the choices of a picker: by ascending code, or in the dictionary's order for other keys. */
export const dictToOptions = (dictionary: Dictionary) =>
  Object.entries(dictionary).map(([id, name]) => ({ id, name }))
