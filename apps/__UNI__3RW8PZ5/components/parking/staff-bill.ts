import type { BillingRule, CarPark, ParkPlace } from '@estate/common/api/car/parking'
import { isFilled } from '../form/checks'
import { calculateParkingFee, isFree } from './fee'

const costsNothing = (rule: BillingRule) =>
  isFree(rule) || rule.ruleName === '免费车' || rule.ruleName.includes('贵宾卡')

interface Terms {
  park?: CarPark
  place?: ParkPlace
  /** The chosen rule, unless the place has its own. */
  rule?: BillingRule
  startTime: string
  endTime: string
}

/** What a registration by the staff costs. */
export interface StaffBill {
  receivable: string
  payment: string
  /** There is something to pay. */
  isDue: boolean
  /** The place's first car has set the amounts. */
  isFixed: boolean
  /** The staff chooses between payment on site and a bill. */
  hasMode: boolean
}

const nothing: StaffBill = {
  receivable: '0.00',
  payment: '0.00',
  isDue: false,
  isFixed: false,
  hasMode: false,
}

export function staffBill({ park, place, rule, startTime, endTime }: Terms): StaffBill {
  if (place?.ruleId) {
    const { projectParkBillingRuleVo: own, firstPayableAmount, firstActAmount } = place
    if (!own || costsNothing(own) || !isFilled(firstActAmount)) return nothing
    return {
      receivable: String(firstPayableAmount ?? 0),
      payment: String(firstActAmount),
      isDue: true,
      isFixed: true,
      hasMode: true,
    }
  }
  if (rule && costsNothing(rule)) return nothing
  const fee = rule ? calculateParkingFee(startTime, endTime, rule.monthlyRent) : ''
  return {
    receivable: fee,
    payment: fee,
    isDue: true,
    isFixed: false,
    hasMode: !park || park.onlinePay === '1',
  }
}
