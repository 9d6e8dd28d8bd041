import { expect, test } from 'vitest'
import { buttonName } from './face-entry'

const active = { haveFace: 1, isActive: 1, isHaveDevice: 1 }

test.each([
  ['去上传', { haveFace: 0, isActive: 2 }],
  ['去上传', { isActive: 2 }],
  ['替换人脸', { ...active, dlStatus: 0 }],
  ['替换人脸', { ...active, dlStatus: 9, isHaveDevice: 0 }],
  ['替换人脸', { ...active, isActive: 2 }],
  ['去上传', { ...active, dlStatus: 9 }],
])('%s for %o', (name, record) => {
  expect(buttonName(record, false)).toBe(name)
  expect(buttonName(record, true)).toBe('完成')
})
