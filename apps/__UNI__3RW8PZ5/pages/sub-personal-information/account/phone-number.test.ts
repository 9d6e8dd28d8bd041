/*
 * Checks the masking, grouping and validation of mobile numbers, with one present number to
 * compare against.
 */
import { expect, test } from 'vitest'
import { grouped, maskNumber, numberProblem } from './phone-number'

test('numbers are masked for their role, and grouped', () => {
  // 11 digits less 3 and 4 shown leave 4 stars; with 3 and 2 they leave 6.
  expect(maskNumber('13950882011', [3, 4])).toBe('139****2011')
  expect(maskNumber('13950882011', [3, 2])).toBe('139******11')
  // The hyphen splits the digits, so there is no run of 11 and the text stays as it is.
  expect(maskNumber('0592-5551234', [3, 4])).toBe('0592-5551234')
  expect(grouped('13950882011')).toBe('139 5088 2011')
})

// The first number fails by its second digit 6, the next by having 10 digits; the last is valid
// and new.
test.each([
  ['16950882011', '请输入正确的手机号码'],
  ['1395088201', '请输入正确的手机号码'],
  ['13950882011', '与当前手机号一致，请确认'],
  ['13850882011', ''],
])('%s: "%s"', (typed, problem) => {
  expect(numberProblem(typed, '13950882011')).toBe(problem)
})
