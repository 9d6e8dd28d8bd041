/** Order type → group → its services. */
export const serviceRows: Record<string, Record<string, string[]>> = {
  1: {
    水电维修: ['水管漏水', '龙头更换', '照明故障', '插座开关'],
    门窗维修: ['门锁故障', '窗户漏风'],
    公共设施: ['门禁故障', '路灯不亮', '道闸故障'],
    环境卫生: ['垃圾清运', '绿化养护'],
    邻里事务: ['噪音扰民'],
  },
  2: {
    电梯设备: ['电梯异响', '电梯停运'],
    消防设备: ['烟感报警', '消火栓漏水'],
    供配电设备: ['配电柜过热', '发电机故障'],
    给排水设备: ['水泵异常', '水箱溢水'],
  },
  3: { 设备保养: ['电梯保养', '水泵保养'] },
  4: { 设备巡检: ['配电房巡检', '消防巡检', '远程巡检'] },
  5: { 巡更: ['夜间巡更', '地库巡更'] },
}

/** No department looks after these. */
export const unattendedServices = ['噪音扰民']

export const feeNames = ['人工费', '材料费', '配件费', '上门服务费']

/** Phrases that an owner can add to a rating, by number of stars. */
export const satisfactionRows: [name: string, phrases: string[]][] = [
  ['非常不满意', ['响应太慢', '问题没有解决', '态度差']],
  ['不满意', ['等待时间长', '现场没有清理']],
  ['一般', ['服务一般', '还需改进']],
  ['满意', ['处理及时', '态度良好']],
  ['非常满意', ['响应迅速', '技术专业', '服务热情']],
]
