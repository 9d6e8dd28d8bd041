/*
 * Runs the search checks through `checkForm` and reads the toast that a failed check leaves, then
 * tests how an edit is laid over a registered resident.
 */
import { shownToast } from '@platform/toast'
import { expect, test } from 'vitest'
import { checkForm } from '@estate/components/form/checks'
import { queryChecks, withEdited } from './resident-rules'

// The first phone has ten digits and fails on length. The name with an emoji comes with a full
// number, so that nothing but the character check can fail.
test.each([
  [{}, '请填写查询信息'],
  [{ phone: '1350000000' }, '请输入正确的手机号码'],
  [{ phone: '13500000000', personName: '王😀' }, '存在非法字符'],
  [{ personName: '王' }, undefined],
  [{ houseId: '1' }, undefined],
])('a search for %o', (query, message) => {
  // The toast outlives a case, so an earlier message would spoil the rows that expect none.
  shownToast.value = undefined
  const isAllowed = checkForm({ personName: '', phone: '', houseId: '', ...query }, queryChecks)
  expect([isAllowed, shownToast.value]).toEqual([
    !message,
    message && expect.objectContaining({ text: message }),
  ])
})

test('an edit replaces what was registered, also by nothing', () => {
  const resident = { houseId: '1', householdType: '2', memberType: '1', auditStatus: '2' }
  // `memberType` is left out here and must come out undefined, while `auditStatus` is no edited
  // field and stays '2'.
  const edited = { houseId: '1', householdType: '1', plateNumberArray: ['闽D1', '闽D2'] }
  expect(withEdited(resident, edited)).toMatchObject({
    householdType: '1',
    memberType: undefined,
    auditStatus: '2',
    plateNumberStr: '闽D1,闽D2',
  })
})
