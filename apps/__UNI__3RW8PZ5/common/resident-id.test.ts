/*
 * Pins down the order in which an identity number is refused, from emptiness through length, form
 * and region to the check character, since the first failing check decides the message.
 */
import { expect, test } from 'vitest'
import { checkResidentId, hasNonAlphanumeric } from './resident-id'

// In the first row the weighted sum is 167, and 167 % 11 = 2 picks "X"; a small "x" passes the
// pattern but not this comparison.
test.each([
  ['11010519491231002X', ''],
  // Nothing looks at the date of birth.
  ['110105194913310021', ''],
  ['', '证件号码不能为空'],
  ['null', '证件号码不能为空'],
  [undefined, '证件号码不能为空'],
  ['1101051949123100', '证件号码长度不为18位'],
  ['11010519491231002XX', '证件号码长度不为18位'],
  ['1101051949A231002X', '证件号码格式错误'],
  ['99010519491231002X', '地址编码错误'],
  ['11010519491231002x', '证件号码校验位错误'],
  ['110105194912310021', '证件号码校验位错误'],
])('%s: %s', (value, message) => {
  expect(checkResidentId(value)).toEqual([!!message, message])
})

// Full-width digits count as foreign characters, an empty text does not.
test.each([
  ['E1234x', false],
  ['', false],
  ['E12 34', true],
  ['１２', true],
])('other than letters and digits in "%s": %s', (value, expected) => {
  expect(hasNonAlphanumeric(value)).toBe(expected)
})
