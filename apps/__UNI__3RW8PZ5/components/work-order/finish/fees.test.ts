/*
 * Checks the fees of a finished repair: what stays of a typed amount, when the fees may not be
 * charged, and what is sent.
 */
import { expect, test } from 'vitest'
import { cleanPrice, feeProblem, feeRecord, type Fee } from './fees'

// Further decimals are cut off, not rounded, and a trailing point stays so that typing can go on.
test.each([
  ['12.345', '12.34'],
  ['.', '0.'],
  ['.5', '0.5'],
  ['-5', ''],
  ['7.', '7.'],
  ['0.5元', '0.5'],
])('of "%s" stays "%s"', (typed, kept) => expect(cleanPrice(typed)).toBe(kept))

const fee = (price: string, checked = true): Fee => ({ feeName: '人工费', projectId: '1', price, checked })
const [tooMuch, incomplete] = ['金额超过最大限制，请确认', '请完善维修费用后再提交']

// The limit itself is allowed: 999999.98 and 0.01 reach it exactly, one cent more is refused.
test.each<[string, Fee[], string | undefined]>([
  ['none charged', [fee('5', false)], incomplete],
  ['one without an amount', [fee('5'), fee('')], incomplete],
  ['nothing to pay', [fee('0')], incomplete],
  ['too much in all', [fee('999999.99'), fee('0.01')], tooMuch],
  ['the largest total', [fee('999999.98'), fee('0.01')], undefined],
])('%s', (_name, fees, problem) => expect(feeProblem(fees)).toBe(problem))

test('only charged fees are sent, and the sum is exact', () => {
  // Amounts are added in cents, 10 + 20 = 30. `projectId` is dropped from the records.
  const { feeList, totalPrice } = feeRecord([fee('0.1'), fee('0.2'), fee('9', false)])
  expect([feeList, totalPrice]).toEqual([
    [
      { feeName: '人工费', price: '0.1', checked: true },
      { feeName: '人工费', price: '0.2', checked: true },
    ],
    '0.30',
  ])
})
