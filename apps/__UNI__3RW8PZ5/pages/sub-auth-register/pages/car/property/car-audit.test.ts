/*
 * Checks what the different kinds of car application cost and what is sent when one is passed. The
 * kinds are made from one first registration by changing the fields that tell them apart. The
 * amounts are compared with their type, since some are numbers and others text.
 */
import { expect, test } from 'vitest'
import type { CarApplication } from '@estate/common/api/car/car'
import type { BillingRule } from '@estate/common/api/car/parking'
import { billOf, passed } from './car-audit'

const application: CarApplication = {
  preRegId: '1',
  plateNumber: '闽A12345',
  auditStatus: '1',
  registerType: '1',
  relType: '1',
  effTime: '2026-01-15 00:00:00',
  expTime: '2026-02-15 23:59:59',
}
const rule = { ruleId: 'r', ruleName: '月卡', ruleType: '0', monthlyRent: 300 }
/**
 * One month at 150.1. The duration is given, so the dates aren't counted.
 */
const extension = {
  ...application,
  registerType: '2',
  expTime: '2026-01-31',
  duration: 1,
  monthlyRent: 150.1,
}
/**
 * A ruleId on a first registration is what makes the place a shared one.
 */
const shared = { ...application, ruleId: 's', ruleType: '2' }

// After the name come the application, the chosen rule, and then receivable, payment and isFixed
// as expected. A shared place is fixed only when both amounts are there; a rent of 0 leaves the
// payment empty.
test.each<[string, CarApplication, BillingRule | undefined, string | number, string, boolean]>([
  ['a first registration', application, rule, '310.00', '310.00', false],
  ['one whose rules have not come', application, undefined, '', '', false],
  ['an extension by the months asked for', extension, undefined, 150.1, '150.1', false],
  ['an extension without a rent', { ...extension, monthlyRent: 0 }, undefined, 0, '', false],
  ['a shared place without amounts', shared, undefined, '0.00', '0.00', false],
  ['a shared place', { ...shared, firstPayableAmount: 80, firstActAmount: 60 }, undefined, 80, '60', true],
])('the bill of %s', (_, car, picked, receivable, payment, isFixed) => {
  expect(billOf(car, picked)).toEqual({ receivable, payment, isFixed })
})

test('a free car goes out without amounts', () => {
  const bill = billOf(application, rule)
  const decision = { laneIds: ['a', 'b'], bill, payment: '300.00', byBill: true }
  // The application brings a payment of 5 and the decision one of 300.00, yet neither may appear:
  // toEqual fails on an extra field that has a value.
  expect(passed({ ...application, payment: 5 }, { ...decision, rule: { ...rule, ruleType: '1' } })).toEqual({
    ...application,
    ruleId: 'r',
    ruleName: '月卡',
    ruleType: '1',
    laneList: 'a,b',
    hasFree: true,
  })
  // The bill says 310.00 and the staff 300.00. The receivable follows the bill, the payment what
  // the staff entered.
  expect(passed(application, { ...decision, rule })).toMatchObject({
    receivable: '310.00',
    payment: '300.00',
    paymentMode: 1,
  })
})
