/*
 * Tests the rules for the staff form and the records built from it. The cases start from one form
 * that passes both lists of checks and change only what they are about, so a failure points at the
 * changed fields. The check cases read their outcome from the toast, the record cases from the
 * returned object.
 */
import { shownToast } from '@platform/toast'
import { expect, test } from 'vitest'
import { checkForm } from '@estate/components/form/checks'
import {
  deviceChecks,
  deviceRecord,
  newStaffForm,
  repairChecks,
  repairRecord,
  type StaffForm,
} from './staff-registration'

const complete: StaffForm = {
  ...newStaffForm(),
  type: '1',
  isHouse: true,
  house: { id: 'h1', name: '1栋101' },
  area: { id: 'a1', name: '花园' },
  reporter: { personName: '林晓梅', telephone: '13950882011', personId: 'p1' },
  serviceId: 's1',
  appointment: '2026年05月06日 14:30',
  content: '漏水',
  facilityName: '客梯',
  pictures: [{ url: 'a', type: 'image', upload: false }],
}

test.each<[Partial<StaffForm>, typeof repairChecks, string | undefined]>([
  [{}, repairChecks, undefined],
  [{ house: { id: '', name: '' } }, repairChecks, '请完善报事位置后再提交'],
  [
    { reporter: { personName: '林', telephone: '12345', personId: '' } },
    repairChecks,
    '请完善联系电话后再提交',
  ],
  [{ isHouse: false, reporter: newStaffForm().reporter }, repairChecks, undefined],
  [{ isRepeated: true }, repairChecks, '请完善关联工单号后再提交'],
  [{ content: '😀' }, repairChecks, '存在非法字符'],
  [{}, deviceChecks, undefined],
  [{ pictures: [] }, deviceChecks, '请上传图片！'],
])('%o (%#)', (change, checks, message) => {
  // The toast is shared by all cases; without this reset, a case that expects none would still see
  // the message of an earlier one.
  shownToast.value = undefined
  checkForm({ ...complete, ...change }, checks)
  // Without a message this compares with undefined, so no toast may have appeared.
  expect(shownToast.value).toEqual(message && expect.objectContaining({ text: message }))
})

test('a repair of a public area names no reporter; a link counts only for a repeated report', () => {
  // Months count from zero, so 4 is May. The 7 seconds return in the expected 14:30:07, as the
  // form's time has none.
  const now = new Date(2026, 4, 6, 10, 0, 7)
  const form = { ...complete, linkedNo: 'R1' }
  expect(repairRecord(form, now)).toMatchObject({
    regionType: 0,
    regionId: 'h1',
    reporterId: 'p1',
    appointmentTime: '2026-05-06 14:30:07',
    workOrderLink: '',
  })
  // The house and the reporter are still filled in on this form, but neither may be sent for an
  // area.
  expect(repairRecord({ ...form, isHouse: false, isRepeated: true }, now)).toMatchObject({
    regionType: 1,
    regionId: 'a1',
    reporterId: '',
    workOrderLink: 'R1',
  })
})

test('a device repair carries the kind of its place', () => {
  const tree = [{ id: 'frameRoot', name: '楼栋', children: [{ id: 'a1', name: '花园', type: 3 }] }]
  expect(deviceRecord(complete, tree)).toMatchObject({ regionType: 3, regionFullName: '花园', gradeSort: 1 })
})
