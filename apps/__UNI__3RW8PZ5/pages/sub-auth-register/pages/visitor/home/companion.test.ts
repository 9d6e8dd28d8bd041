/*
 * Checks the number of an identity card by itself, and then a new companion against those already
 * listed and the host.
 */
import { expect, test } from 'vitest'
import { credentialProblem, repeatProblem } from './companion'

// The number with a space is also too short, so its case shows that the characters are looked at
// before the length.
test.each([
  ['', ''],
  ['3502 0319850110', '仅支持填写数字和字母'],
  ['35020319850110', '证件号长度不为18位'],
  ['350203198501100010', '证件号码校验位错误'],
  ['11010519491231002X', ''],
])('number "%s": "%s"', (number, problem) => {
  expect(credentialProblem(number)).toBe(problem)
})

const person = (mobileNo: string, credentialNo = '') => ({ personName: '何伟', mobileNo, credentialNo })
const others = [person('13700000001', '11010519491231002X'), person('13700000002')]

// The second listed person has no card either, so the first case shows that two empty numbers are
// no repeat. The third is the host's own number.
test.each([
  [person('13700000003'), undefined],
  [person('13700000001'), '该手机号已存在'],
  [person('13900000000'), '该手机号已存在'],
  [person('13700000003', '11010519491231002X'), '该证件号已存在'],
])('%o among others', (added, problem) => {
  expect(repeatProblem(added, others, '13900000000')).toBe(problem)
})
