/*
 * Pins the button's label and waiting flag around both ends of the 120 seconds.
 */
import { expect, test } from 'vitest'
import { codeButton } from './code-wait'

// 30_400 ms floors to 30 seconds, which leaves 90.
test.each([
  [Infinity, '获取验证码', false],
  [0, '重新获取（120）', true],
  [30_400, '重新获取（90）', true],
  [119_999, '重新获取（1）', true],
  [120_000, '重新获取', false],
  [121_000, '获取验证码', false],
  [-5_000, '重新获取（120）', true],
])('%i ms after the last code: %s', (elapsed, label, isWaiting) =>
  expect(codeButton(elapsed)).toEqual({ label, isWaiting }),
)
