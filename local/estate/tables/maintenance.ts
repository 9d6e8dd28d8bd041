/** The kinds of answers are those of `MaintainOperateType`. */
type ItemRow = [operateType: string, description: string, more?: Record<string, unknown>]

/** What is to be done to every device under maintenance. */
export const maintenanceItems: ItemRow[] = [
  ['3', '运行是否平稳、无异响'],
  ['0', '润滑油状态', { items: '正常/偏少/需更换', defaultItem: '正常' }],
  ['1', '已清洁的部位', { items: '机房/控制柜/轿厢/井道' }],
  ['6', '电机温度（℃）', { thresholdMin: 10, thresholdMax: 65 }],
  ['2', '情况说明'],
  ['4', '现场照片', { photoRequire: '2' }],
  ['5', '运行视频'],
]

/** The devices that an order for the service maintains; the first and each second one after it by their codes. */
export const maintainedDevices: Record<string, string[]> = {
  电梯保养: ['1号客梯'],
  水泵保养: ['生活水泵A', '2号配电柜', '消防主机'],
}

/** Who is to maintain and to inspect equipment, until somebody is in charge. */
export const plannedStaff = '王强、李志明'
