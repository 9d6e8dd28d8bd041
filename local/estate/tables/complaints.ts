/*
 * Provides the complaints that the estate starts with. The written rows cover the stages from a
 * new complaint to a scored one, and the generated rows add three stages per index for the
 * landlord. Those begin at 170 hours, after the oldest written row at 160, which keeps the newest
 * first.
 */
import { landlord, plenty, someHouse } from './plenty'

/**
 * The optional fields tell the stage: no handler yet, a handler, then a reply and perhaps a score.
 */
export interface ComplaintSeed {
  by: string
  house: string
  /** Code of the category. */
  type: string
  content: string
  /** Its age. */
  hours: number
  scene?: string
  handler?: string
  /** The result, once there is one. */
  reply?: string
  score?: number
}

/** Newest first. */
export const complaintRows: ComplaintSeed[] = [
  {
    by: '林晓梅',
    house: '1栋2单元1201',
    type: '0',
    content: '楼道垃圾两天没有清运，有异味',
    hours: 3,
    scene: 'rubbish',
  },
  { by: '吴建平', house: '1栋1单元902', type: '2', content: '晚上十一点后中心花园仍有人唱歌', hours: 9 },
  {
    by: '黄雅琴',
    house: '2栋2单元601',
    type: '4',
    content: '电梯按键失灵，多次反映没有处理',
    hours: 30,
    scene: 'lift',
    handler: '王强',
  },
  {
    by: '林晓梅',
    house: '3栋1单元602',
    type: '3',
    content: '门岗态度不好',
    hours: 75,
    handler: '吴敏',
    reply: '已与当班人员沟通，并向业主致歉',
  },
  {
    by: '蔡明辉',
    house: '3栋2单元102',
    type: '8',
    content: '路灯连续几晚不亮',
    hours: 160,
    scene: 'lamp',
    handler: '王强',
    reply: '已更换灯具和线路',
    score: 5,
  },
  ...plenty(index => index).flatMap(index =>
    [{}, { handler: '王强' }, { handler: '王强', reply: '已现场处理' }].map(progress => ({
      by: landlord,
      house: someHouse(index),
      type: String(index % 5),
      content: `第${index + 1}次反映楼道照明不足`,
      hours: 170 + index * 20,
      ...progress,
    })),
  ),
]
