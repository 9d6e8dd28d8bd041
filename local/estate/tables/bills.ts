import { ownHouses, plenty } from './plenty'

/** Houses that owe their latest months, with the fees of one month in yuan. */
export const arrearsRows: { house: string; months: number; fees: Record<string, number> }[] = [
  { house: '3栋1单元602', months: 3, fees: { 物业服务费: 268.5, 公摊水电费: 31.26 } },
  { house: '1栋1单元902', months: 1, fees: { 物业服务费: 246 } },
  { house: '2栋2单元601', months: 14, fees: { 物业服务费: 312.8, 公摊水电费: 27.4, 垃圾清运费: 12 } },
  ...ownHouses.map(house => ({ house, months: 2, fees: { 物业服务费: 190 } })),
]

/** What was paid, newest first: for a house or for a car with its term. */
export const paymentRows: {
  by: string
  house?: string
  plate?: string
  fees: Record<string, number>
  discount?: number
  /** Code of the way to pay. */
  payType?: number
  isCancelled?: boolean
  days: number
}[] = [
  {
    by: '林晓梅',
    house: '1栋2单元1201',
    fees: { 物业服务费: 268.5, 公摊水电费: 31.26 },
    discount: 20,
    payType: 4,
    days: 3,
  },
  { by: '林晓梅', plate: '闽D8K520', fees: { 车位管理费: 80 }, payType: 5, days: 12 },
  { by: '林晓梅', house: '3栋1单元602', fees: { 物业服务费: 268.5 }, isCancelled: true, days: 40 },
  { by: '吴建平', house: '1栋1单元902', fees: { 物业服务费: 246 }, payType: 1, days: 9 },
  ...plenty(month => [
    { by: '林晓梅', house: '1栋2单元1201', fees: { 物业服务费: 268.5 }, payType: 4, days: 60 + month * 30 },
    { by: '林晓梅', plate: '闽D8K520', fees: { 车位管理费: 80 }, payType: 5, days: 62 + month * 30 },
  ]).flat(),
]

/** Reminders of those who have not paid. */
export const urgedRows: {
  house: string
  status: string
  by?: string
  paid?: number
  remark?: string
}[] = [
  { house: '2栋2单元601', status: '9' },
  { house: '3栋1单元602', status: '0', by: '王强' },
  { house: '1栋1单元902', status: '9' },
  { house: '5栋2单元1202', status: '2', by: '李志明', paid: 537 },
  { house: '3栋2单元102', status: '1', by: '王强', remark: '业主已申请减免' },
  ...ownHouses.map(house => ({ house, status: '0', by: '王强' })),
]
