/*
 * Checks the member form in three steps: which message a faulty form brings up, what is sent when
 * an application is repeated, and who counts as already present. The date is fixed, because the
 * lease and move-in checks compare with today.
 */
import { shownToast } from '@platform/toast'
import { beforeEach, expect, test, vi } from 'vitest'
import { checkForm } from '@estate/components/form/checks'
import { memberApplication, memberChecks, newMemberForm, presentMember } from './member-form'

beforeEach(() => {
  // Months count from 0, so today is 2026-05-06. Only `Date` is faked; timers keep running as
  // usual.
  vi.useFakeTimers({ now: new Date(2026, 4, 6), toFake: ['Date'] })
  // Vitest runs a function returned from `beforeEach` as the cleanup after each test.
  return () => vi.useRealTimers()
})

const toastText = () => shownToast.value?.text

const filled = () => ({
  ...newMemberForm(),
  houseId: '7',
  telephone: '13712340009',
  code: '340009',
  personName: '王小明 ',
  memberType: '2',
})
const card = { credentialType: '', credentialNo: 'P123', problem: '' }

// Each row overrides fields of a form that passes. A document with its type replaces both
// telephone and code; without the type, that is the first complaint. A lease may end on the very
// day of moving in.
test.each([
  [{}, undefined],
  [{ telephone: '' }, '请输入手机号码'],
  [{ code: '' }, '请输入手机验证码'],
  [{ telephone: '', code: '', credential: card }, '请选择证件类型'],
  [{ telephone: '', code: '', credential: { ...card, credentialType: '414' } }, undefined],
  [{ memberType: '' }, '请选择亲属关系'],
  [{ householdType: '3' }, '请确认租赁日期'],
  [{ householdType: '3', rentStopDay: '2026-05-05' }, '截止时间不能早于当天'],
  [{ householdType: '3', rentStopDay: '2026-05-07', checkInDay: '2026-05-08' }, '截止时间不能早于入住日期！'],
  [{ householdType: '3', rentStopDay: '2026-05-08', checkInDay: '2026-05-08' }, undefined],
])('a member with %o', (fields, message) => {
  shownToast.value = undefined
  checkForm({ ...filled(), ...fields }, memberChecks)
  expect(toastText()).toBe(message)
})

test('an application is made again only for the same person', () => {
  const member = { houseId: '7', householdType: '2', relaId: '5', telephone: '13712340009' }
  const form = { ...newMemberForm(member), houseId: '7' }
  expect(memberApplication(form).relaId).toBe('5')
  expect(memberApplication({ ...form, telephone: '13712340010' })).not.toHaveProperty('relaId')
})

test('who has been refused can be added again', () => {
  // The telephone equals the state here, so looking up '9' or '2' picks the member in that state.
  const members = ['9', '2'].map(auditStatus => ({
    houseId: '7',
    householdType: '2',
    telephone: auditStatus,
    auditStatus,
  }))
  expect(presentMember(members, '9')).toBe(undefined)
  expect(presentMember(members, '2')?.refusal).toBe('住户已存在，无法申请')
})
