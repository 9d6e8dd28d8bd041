/*
 * Tests the path of the registration form: which message the checks give for a new and for an
 * edited resident, what is sent to the server, and when an owner takes the place of another. Each
 * case starts from a form that passes and changes a few fields, so the outcome can be traced to
 * them.
 */
import { shownToast } from '@platform/toast'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Resident } from '@estate/common/api/house/residents'
import { checkForm } from '@estate/components/form/checks'
import {
  editChecks,
  newResidentChecks,
  newResidentForm,
  registrationOf,
  replacesOwner,
  reviewKey,
} from './resident-form'

beforeEach(() => {
  // Months count from 0, so today is 2026-05-06. Just `Date` is faked; real timers keep running.
  vi.useFakeTimers({ now: new Date(2026, 4, 6), toFake: ['Date'] })
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers()
})

const toastText = () => shownToast.value?.text

/**
 * Passes both lists of checks as it stands. A fresh object each time keeps the cases apart.
 */
const filled = () => ({
  ...newResidentForm(),
  houseId: '7',
  telephone: '13712340009',
  personName: '王小明',
  hasOwner: true,
})
const tenant = { householdType: '3', rentStopTime: '2026-08-01 23:59:59' }

// The two messages are for a new and for an edited resident. They differ where the lists do: an
// edit has no check of the house, and it looks at the member type before the first day. With both
// wrong, a new resident hears of the day and an edited one of the type.
test.each([
  [{}, undefined, undefined],
  [{ houseId: '' }, '请确认房屋', undefined],
  [{ telephone: '1371234' }, '手机号未完善', '手机号未完善'],
  [{ telephone: '12712340009' }, '手机号码无效', '手机号码无效'],
  [{ firstDay: '2026-05-05', householdType: '2' }, '入住日期不能早于当前日期！', '信息未完善'],
  [{ householdType: '2' }, '请确定关系', '信息未完善'],
  [{ accessType: '1' }, '权限截止日期不能为空！', '权限截止日期不能为空！'],
  [{ accessType: '1', endDay: '2026-05-06' }, undefined, undefined],
  [{ isPoliceInformed: true }, '请选择国籍', '请选择国籍'],
  [{ ...tenant, hasOwner: false }, '该房屋无业主，请先添加业主', '该房屋无业主，请先添加业主'],
  [{ ...tenant, hasOwner: undefined }, undefined, undefined],
])('a resident with %o', (fields, ofNew, ofEdited) => {
  const messageOf = (checks: typeof editChecks) => {
    shownToast.value = undefined
    checkForm({ ...filled(), ...fields }, checks)
    return toastText()
  }
  expect([messageOf(newResidentChecks), messageOf(editChecks)]).toEqual([ofNew, ofEdited])
})

test('who lives in one house can be registered in another', () => {
  const form = filled()
  // The answer is tied to house 7 by its key. In house 8 the key differs, so state 2 no longer
  // blocks the form.
  form.review = { of: reviewKey(form), state: 2 }
  expect(checkForm(form, newResidentChecks)).toBe(false)
  expect(checkForm({ ...form, houseId: '8' }, newResidentChecks)).toBe(true)
})

test('what belongs to another kind of resident is not sent', () => {
  const form = { ...filled(), ...tenant, memberType: '2', accessType: '1', endDay: '2026-07-01' }
  // The earlier owner stays of type '1', so the member type and the rent date given beside it must
  // both be dropped.
  const change = { verifyHouseholdType: '1', verifyMemberType: 8, verifyRentStopTime: '2026-07-01 23:59:59' }
  const registration = registrationOf(form, {}, change)
  expect(registration).toMatchObject({
    memberType: '',
    rentStopTime: '2026-08-01 23:59:59',
    expTime: '2026-07-01 23:59:59',
    verifyHouseholdType: '1',
  })
  expect(registration).not.toHaveProperty('verifyMemberType')
  expect(registrationOf({ ...form, householdType: '2' })).toMatchObject({ memberType: '2', rentStopTime: '' })
})

/**
 * The access ends at 23:59:59 here, which shows in the next test that an edit moves it to the
 * start of the same day.
 */
const stored: Resident = {
  relaId: '5',
  houseId: '7',
  householdType: '1',
  telephone: '13712340009',
  credentialNo: 'P1',
  permissionValidityType: 1,
  expTime: '2026-07-01 23:59:59',
  checkInTime: '2026-05-06 10:00:00',
  plateNumberStr: '闽D12345,闽D54321',
}

test('an edit keeps who the resident is, and ends their access as the day begins', () => {
  expect(registrationOf(newResidentForm(stored))).toMatchObject({
    relaId: '5',
    plateNumberArray: ['闽D12345', '闽D54321'],
    expTime: '2026-07-01 00:00:00',
  })
})

test.each([
  ['themself', { telephone: '13712340009', credentialNo: 'P1' }, false],
  ['another number', { telephone: '13700000000', credentialNo: 'P1' }, true],
  ['another document', { telephone: '13712340009', credentialNo: 'P2' }, true],
])('an owner is edited in a house with %s as owner', (_name, person, isReplaced) => {
  // The member is an approved owner, since others don't count as one to be replaced.
  const members = [{ houseId: '7', householdType: '1', auditStatus: '2', ...person }]
  expect(replacesOwner({ ...newResidentForm(stored), members })).toBe(isReplaced)
  // Without a stored resident there is nobody to compare with, so even the same person counts as a
  // replacement.
  expect(replacesOwner({ ...newResidentForm(), members })).toBe(true)
})
