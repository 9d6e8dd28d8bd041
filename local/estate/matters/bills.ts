import { houseNamed } from '../places/houses'
import { day, makeId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { find, page, type Services } from '../services'
import { arrearsRows, paymentRows } from '../tables/bills'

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

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

const payments = paymentRows.map(
  ({ by, house, plate, fees, discount = 0, payType, isCancelled, days }, index) => {
    const time = Date.now() - days * day
    const amount = sum(Object.values(fees))
    return {
      payOrderNo: makeId('payment', index + 1),
      personId: personNamed(by).id,
      billingType: house ? '0' : '1',
      houseName: house,
      plateNumber: plate,
      orderStatus: isCancelled ? '2' : '1',
      createTime: timeText(time),
      payTime: isCancelled ? undefined : timeText(time),
      payType,
      payAbleAmount: amount,
      promotionAmount: discount,
      actAmount: amount - discount,
      details: Object.entries(fees).map(([name, payAbleAmount], item) => ({
        billingNo: makeId('bill', 1000 * (index + 1) + item),
        ...(house ? { feeName: name } : { orderType: name }),
        payAbleAmount,
        ...(plate && { delayStartTime: timeText(time), delayEndTime: timeText(time + 30 * day) }),
      })),
    }
  },
)

export const billServices: Services = {
  'GET /pmd/billingInfo/getPersonBilling': ({ user, query }) =>
    page(
      payments.filter(
        ({ personId, billingType }) =>
          personId === user.id && (!query.status || billingType === query.status),
      ),
      query,
    ),

  'GET /pmd/billingInfo/getBillingDetails': ({ user, query }) =>
    find(
      payments.filter(({ personId }) => personId === user.id),
      'payOrderNo',
      query.payOrderNo,
      '订单',
    ),

  'GET /pmd/billingInfo/getBillByHouseIds/:houseId': ({ estate, params }) => ({
    theTotalAmountOfArrears: Number(arrears(estate.bills, params).toFixed(2)),
  }),
}
