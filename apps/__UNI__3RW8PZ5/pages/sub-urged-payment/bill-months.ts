import type { MonthBills } from '@estate/common/api/bill/urged'

/** The bills of each month: the first of every fee, and what they come to. */
export const billMonths = ({ mapList }: MonthBills) =>
  Object.entries(mapList).map(([month, fees]) => {
    const rows = Object.values(fees ?? {}).flatMap(bills => bills?.slice(0, 1) ?? [])
    return {
      title: `${month}账单`,
      rows,
      total: rows.reduce((sum, { payAbleAmount = 0 }) => sum + Number(payAbleAmount), 0),
    }
  })
