import { houseNamed } from '../places/houses'
import { makeId } from '../ids'
import type { Services } from '../services'
import { arrearsRows } from '../tables/bills'

export interface Bill {
  billId: string
  houseId: string
  /** "2026-05" */
  month: string
  feeName: string
  /** In yuan. */
  amount: number
  isPaid: boolean
}

const monthBefore = (count: number) => {
  const now = new Date()
  return new Date(now.getFullYear(), now.getMonth() - count, 15).toLocaleDateString('sv-SE').slice(0, 7)
}

/** The bills of the last months; the houses of the table have not paid theirs. */
export const seedBills = (): Bill[] =>
  arrearsRows
    .flatMap(({ house, months, fees }) =>
      Array.from({ length: months }, (_, index) =>
        Object.entries(fees).map(([feeName, amount]) => ({
          houseId: houseNamed(house).houseId,
          month: monthBefore(index + 1),
          feeName,
          amount,
          isPaid: false,
        })),
      ).flat(),
    )
    .map((bill, index) => ({ billId: makeId('bill', index + 1), ...bill }))

export const arrears = (bills: Bill[], house: { houseId?: string }) =>
  bills
    .filter(({ houseId, isPaid }) => houseId === house.houseId && !isPaid)
    .reduce((sum, { amount }) => sum + amount, 0)

export const billServices: Services = {
  'GET /pmd/billingInfo/getBillByHouseIds/:houseId': ({ estate, params }) => ({
    theTotalAmountOfArrears: Number(arrears(estate.bills, params).toFixed(2)),
  }),
}
