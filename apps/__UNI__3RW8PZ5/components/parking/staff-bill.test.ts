/*
 * Checks the payment and the flags of a staff bill, both for a chosen rule and for a place that
 * has its own.
 */
import { expect, test } from 'vitest'
import { staffBill } from './staff-bill'

/**
 * Billed as one month and one day: 300 plus a thirtieth of it, 10, gives 310.00.
 */
const days = { startTime: '2026-03-30', endTime: '2026-04-30' }
const park = { parkId: 'p', parkName: '', onlinePay: '1' }
const rule = { ruleId: 'r', ruleName: '月卡', ruleType: '0', monthlyRent: 300 }
/**
 * Its `ruleId` makes the place's own rule count instead of the chosen one.
 */
const place = { placeId: '1', placeName: 'A-1', ruleId: 'r', projectParkBillingRuleVo: rule }

// Without a rule the amount is still empty, yet the bill counts as due; a free rule gives zero and
// nothing due.
test.each([
  ['before a rule is chosen', { park }, '', [true, false, true]],
  ['by the rule and the days', { park, rule }, '310.00', [true, false, true]],
  ['without online payment', { park: { ...park, onlinePay: '0' }, rule }, '310.00', [true, false, false]],
  ['of a free rule', { park, rule: { ...rule, ruleType: '1' } }, '0.00', [false, false, false]],
  ['of a guest card', { park, rule: { ...rule, ruleName: '贵宾卡A' } }, '0.00', [false, false, false]],
  ['set by the first car', { place: { ...place, firstActAmount: 60 }, rule }, '60', [true, true, true]],
  ['of a shared place without amounts', { place, rule }, '0.00', [false, false, false]],
])('a bill %s', (_, terms, payment, [isDue, isFixed, hasMode]) => {
  expect(staffBill({ ...days, ...terms })).toMatchObject({ payment, isDue, isFixed, hasMode })
})
