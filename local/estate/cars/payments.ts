import type { Estate } from '..'
import { day, makeId, timeText } from '../ids'
import { find, type Call, type Services } from '../services'
import type { Car } from './cars'

/** What was paid for a car. */
export interface CarPayment {
  payOrderNo: string
  plateNumber: string
  /** "1" monthly pass, "2" single parking. */
  orderType: string
  time: string
  payment: number
  monthlyRent: number
  period: string
  used: string
}

const monthOf = ({ time }: CarPayment) => time.slice(0, 7)

function passPayment(car: Car, number: number, paidAt: number, payment: number): CarPayment {
  return {
    payOrderNo: makeId('bill', 50_001 + number),
    plateNumber: car.plateNumber,
    orderType: '1',
    time: timeText(paidAt),
    payment,
    monthlyRent: car.monthlyRent ?? 0,
    period: `${timeText(paidAt).slice(0, 10)}~${car.expTime.slice(0, 10)}`,
    used: car.monthlyRent ? `${Math.round((payment / car.monthlyRent) * 100) / 100}个月` : '',
  }
}

/** For each car with a rent its last three months, and one visit before it had a pass. */
export const seedCarPayments = (cars: Car[]): CarPayment[] =>
  cars
    .filter(({ monthlyRent }) => monthlyRent)
    .flatMap((car, index) => [
      ...[5, 36, 67].map((days, month) =>
        passPayment(car, index * 4 + month, Date.now() - days * day, car.monthlyRent!),
      ),
      {
        ...passPayment(car, index * 4 + 3, Date.now() - 67 * day, 12.5),
        orderType: '2',
        monthlyRent: 5,
        used: '2.5小时',
      },
    ])

/** Takes the money on site, or leaves a bill. */
export function charge(estate: Estate, car: Car, { receivable, payment, paymentMode }: Call['body']) {
  const amount = Number(payment) || 0
  Object.assign(car, { receivable, payment })
  if (!amount) return
  if (String(paymentMode) === '1') car.payState = 1
  else estate.carPayments.unshift(passPayment(car, estate.carPayments.length, Date.now(), amount))
}

/** A bill keeps a newly registered car waiting. */
export function chargeNewCar(estate: Estate, car: Car, bill: Call['body']) {
  charge(estate, car, bill)
  if (car.payState) car.auditStatus = 4
}

/** Returns the plates of the cars. */
export function payCarBills(estate: Estate) {
  const unpaid = estate.cars.filter(({ payState }) => payState)
  for (const car of unpaid) {
    Object.assign(car, { payState: 0, auditStatus: 2 })
    charge(estate, car, { ...car, paymentMode: '0' })
  }
  return unpaid.map(({ plateNumber }) => plateNumber)
}

export const carPaymentServices: Services = {
  'GET /pmd/billingInfo/getCarBillingInfoHis': ({ estate, query }) => {
    const months = new Map<string, CarPayment[]>()
    for (const payment of estate.carPayments) {
      const isAsked =
        payment.plateNumber === query.plateNumber &&
        (!query.orderType || payment.orderType === query.orderType) &&
        (!query.date || monthOf(payment) === query.date)
      if (isAsked) months.set(monthOf(payment), [...(months.get(monthOf(payment)) ?? []), payment])
    }
    return [...months].map(([month, list]) => ({
      name: month.replace('-', '年').concat('月'),
      countFee: list.reduce((sum, { payment }) => sum + payment, 0),
      list,
    }))
  },

  'GET /pmd/billingInfo/getCarBillingInfoDetail': ({ estate, query }) => {
    const { orderType, payment, monthlyRent, period, used } = find(
      estate.carPayments.filter(({ plateNumber }) => plateNumber === query.plateNumber),
      'payOrderNo',
      query.payOrderNo,
      '账单',
    )
    return {
      orderType,
      list: [
        {
          orderPeriod: period,
          actAmount: payment.toFixed(2),
          monthlyRent,
          intervalPeriod: used,
          payAbleAmount: payment.toFixed(2),
          promotionAmount: '0.00',
        },
      ],
    }
  },
}
