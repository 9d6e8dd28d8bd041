import { expect, test } from 'vitest'
import { formatMoneyInput, isFirstAmountGreater } from './money'

test.each([
  ['.5', '0.5'],
  ['12.345', '12.34'],
  ['1.2.3', '1.23'],
  ['1..5', '1.5'],
  ['007', '7'],
  ['0', '0'],
  ['1.', '1.'],
  [' .5', '.5'],
  ['1234567', '123456'],
  ['1234567.89', '123456'],
  ['12元', '12'],
  ['abc', ''],
  ['9'.repeat(25), '999999'],
])('the typed amount "%s" becomes "%s"', (typed, cleaned) => {
  let result
  formatMoneyInput(typed, text => (result = text))
  expect(result).toBe(cleaned)
})

test.each([
  ['12.5', 12.49, true],
  [0.3, 0.1 + 0.2, false],
  [1.005, 1, false],
  [3, '3.00', false],
])('%s is more than %s: %s', (a, b, expected) => {
  expect(isFirstAmountGreater(a, b)).toBe(expected)
})
