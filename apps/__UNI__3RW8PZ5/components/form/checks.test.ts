/*
 * Runs one list of checks over a form with a few fields replaced, and compares both the result and
 * the toast.
 */
import { hideToast, shownToast } from '@platform/toast'
import { expect, test } from 'vitest'
import { checkForm, hasNoEmoji, isFilled, isMobileNumber, type Check } from './checks'

interface Form {
  houseId: string
  phone: string
  content?: string
  pictures: string[]
}

const checks: Check<Form>[] = [
  ['houseId', isFilled, '请选择房屋'],
  ['phone', isMobileNumber, '请输入正确的手机号'],
  ['content', hasNoEmoji, '存在非法字符'],
  ['pictures', (pictures, { content }) => isFilled(pictures) || isFilled(content), '请上传图片'],
]

// The first row breaks several checks but expects only the first message, so the order of `checks`
// matters. The empty row fails for having neither pictures nor content.
test.each([
  [{ houseId: '', phone: '1' }, '请选择房屋'],
  [{ phone: '1380013800' }, '请输入正确的手机号'],
  [{ content: '好😀' }, '存在非法字符'],
  [{}, '请上传图片'],
  [{ content: '漏水' }, undefined],
])('%j', (form: Partial<Form>, message) => {
  // A toast left by the row before would spoil the last row, which expects none.
  hideToast()
  const isGood = checkForm({ houseId: '7', phone: '13800138000', pictures: [], ...form }, checks)
  expect([isGood, shownToast.value?.text]).toEqual([!message, message])
})
