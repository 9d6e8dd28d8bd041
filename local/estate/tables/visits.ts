import { landlord, plenty, someHouse, someName } from './plenty'

export interface VisitSeed {
  visitor: string
  /** Code of the kind of visitor. */
  type: string
  /** "0" waits for the owner, "1" for the estate, "2" passed, "9" refused. */
  status: string
  house: string
  host: string
  /** From now until it begins. */
  hours: number
  companions?: string[]
  reason?: string
  rejectReason?: string
  plateNumber?: string
  period?: string
  isLeave?: string
  isAutoDelay?: number
}

const home = { house: '1栋2单元1201', host: '林晓梅' }

/** Newest first. */
export const visitRows: VisitSeed[] = [
  {
    ...home,
    visitor: '何丽丽',
    type: '1',
    status: '0',
    hours: 20,
    reason: '朋友聚会',
    companions: ['何伟', '刘倩'],
  },
  { ...home, visitor: '赵师傅', type: '2', status: '1', hours: 2, isAutoDelay: 1 },
  {
    ...home,
    visitor: '郑小燕',
    type: '4',
    status: '1',
    hours: 12,
    period: '* * 9-11 ? * 1,3,5',
    reason: '每周保洁',
  },
  { ...home, visitor: '陈志明', type: '1', status: '2', hours: 1, plateNumber: '闽D12345', reason: '探亲' },
  { ...home, visitor: '王海', type: '6', status: '9', hours: -5, rejectReason: '访客信息不完整' },
  { ...home, visitor: '李建', type: '5', status: '2', hours: -90, isLeave: '1', reason: '量尺寸' },
  {
    house: '1栋1单元902',
    host: '吴建平',
    visitor: '孙婷',
    type: '1',
    status: '1',
    hours: 6,
    plateNumber: '闽DD23456',
  },
  { house: '2栋2单元601', host: '黄雅琴', visitor: '周外卖', type: '3', status: '1', hours: 1 },
  ...['0', '1', '2', '9'].flatMap(status =>
    plenty(index => ({
      ...(status === '2' ? home : { house: someHouse(index), host: landlord }),
      visitor: someName(index),
      type: String((index % 5) + 1),
      status,
      hours: -100 - index * 30,
      ...(index % 3 && { reason: '探亲访友' }),
      ...(status === '2' && { isLeave: '1' }),
    })),
  ),
]
