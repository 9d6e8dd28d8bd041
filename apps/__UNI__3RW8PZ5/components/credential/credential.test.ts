/*
 * Runs every number through the rules of members and of staff, so that a row shows where the two
 * part, and tries the masking of numbers separately.
 */
import { expect, test } from 'vitest'
import { maskCredential, memberRules, numberProblem, staffRules } from './credential'

// 350203198501104321 has a plausible date (month 01, day 10) but a wrong check character, so only
// members are refused; month 13 fails for both.
test.each([
  ['111', '', '', ''],
  ['111', '3502 031985', '仅支持填写数字和字母', '仅支持填写数字和字母'],
  ['111', '35020319850110047', '证件号长度不为18位', '证件号码长度不为18位'],
  ['111', '350203198501104321', '证件号码校验位错误', ''],
  ['111', '350203198513104321', '证件号码校验位错误', '证件号码校验位错误'],
  ['414', 'E1234567', '', ''],
])('the number of a document of type %s: "%s"', (credentialType, credentialNo, ofMember, ofStaff) => {
  const credential = { credentialType, credentialNo }
  expect(numberProblem(credential, memberRules)).toBe(ofMember)
  expect(numberProblem(credential, staffRules)).toBe(ofStaff)
})

// Eight characters keep six and get min(8, 2) = 2 stars, with nothing left after position 14.
test.each([
  ['350203', '350203'],
  ['35020319', '350203**'],
  ['350203198501104321', '350203********4321'],
])('%s is shown as %s', (number, shown) => {
  expect(maskCredential(number, 111)).toBe(shown)
  expect(maskCredential(number, '414')).toBe(number)
})
