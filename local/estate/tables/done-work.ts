/*
 * Provides past inspections, patrols and repairs, and the contacts for outside services. Each list
 * of work starts with written rows and goes on with generated ones, whose hours grow with the
 * index so that the newest stay first.
 */
import { landlord, plenty, someHouse } from './plenty'

/** Who did it, and what it is called; its age in hours. Newest first. */
interface DoneSeed {
  name: string
  by: string
  hours: number
  isLate?: boolean
}

/**
 * The generated rows start at 60 hours because the last written one is 50 hours old; a new written
 * row has to fit between them.
 */
export const doneInspectionRows: DoneSeed[] = [
  { name: '水泵房日检', by: '王强', hours: 2 },
  { name: '配电房周检', by: '王强', hours: 26, isLate: true },
  { name: '电梯机房周检', by: '李志明', hours: 50 },
  ...plenty(index => ({ name: `配电房日检${index + 1}`, by: '王强', hours: 60 + index * 12 })),
]

export const donePatrolRows: DoneSeed[] = [
  { name: '园区夜间巡更', by: '王强', hours: 7 },
  { name: '地下车库巡更', by: '徐刚', hours: 31, isLate: true },
  ...plenty(index => ({ name: `地库巡更${index + 1}`, by: '王强', hours: 40 + index * 12 })),
]

/**
 * A repair with a handler but no remark has no result yet. Each generated index gives one of
 * either kind, at the same age.
 */
export const oldRepairRows: {
  by: string
  house: string
  /** Code of the category. */
  type: string
  content: string
  handler: string
  hours: number
  fee?: number
  /** The result, once there is one. */
  remark?: string
}[] = [
  {
    by: '吴建平',
    house: '1栋1单元902',
    type: '0',
    content: '厨房水管接口渗水',
    handler: '王强',
    hours: 5,
    fee: 35,
    remark: '已更换密封圈',
  },
  { by: '黄雅琴', house: '2栋2单元601', type: '3', content: '门禁卡刷不开', handler: '王强', hours: 20 },
  {
    by: '许静怡',
    house: '5栋1单元901',
    type: '1',
    content: '空调不制冷',
    handler: '李志明',
    hours: 44,
    remark: '已加注冷媒',
  },
  ...plenty(index => index).flatMap(index =>
    [{}, { remark: '已更换灯泡' }].map(result => ({
      by: landlord,
      house: someHouse(index),
      type: '0',
      content: `房间${index + 1}灯不亮`,
      handler: '王强',
      hours: 50 + index * 12,
      ...result,
    })),
  ),
]

/**
 * The phone may be missing, as in the last row, so readers have to allow for undefined.
 */
export const serviceContactRows: [name: string, phone?: string][] = [
  ['门禁与对讲售后 林工', '4008005920'],
  ['电梯维保中心（24小时值班，节假日不休，请先报电梯编号）', '4008105521'],
  ['充电桩售后 王工', '13860001122'],
  ['网络服务（暂无电话）'],
]
