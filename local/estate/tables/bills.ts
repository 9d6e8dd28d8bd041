/** Houses that owe their latest months, with the fees of one month in yuan. */
export const arrearsRows: { house: string; months: number; fees: Record<string, number> }[] = [
  { house: '3栋1单元602', months: 3, fees: { 物业服务费: 268.5, 公摊水电费: 31.26 } },
  { house: '1栋1单元902', months: 1, fees: { 物业服务费: 246 } },
  { house: '2栋2单元601', months: 14, fees: { 物业服务费: 312.8, 公摊水电费: 27.4, 垃圾清运费: 12 } },
]
