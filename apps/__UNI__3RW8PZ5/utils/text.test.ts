import { expect, test } from 'vitest'
import { hasEmoji, nullValue, toChineseNumeral } from './text'

test.each([
  ['好😀', true],
  ['1️⃣', true],
  ['☀️', true],
  ['©', true],
  ['☀', true],
  ['a©', false],
  ['☀a', false],
  ['𠀀', false],
  ['厨房漏水，请尽快处理!', false],
  ['', false],
  [undefined, false],
])('emoji in "%s": %s', (text, expected) => {
  expect(hasEmoji(text)).toBe(expected)
})

test.each([
  [0, ''],
  [1, '一'],
  [10, '十'],
  [11, '十一'],
  [20, '二十'],
  [99, '九十九'],
  [100, '一百'],
  [101, '一百零一'],
  [110, '一百一十'],
  [2003, '二千零三'],
  [10000, '10000'],
])('%i is "%s"', (number, text) => {
  expect(toChineseNumeral(number)).toBe(text)
})

test('only nothing and the empty text are shown as "-"', () => {
  expect([undefined, null, '', 0, false, 'a'].map(value => nullValue(value))).toEqual([
    '-',
    '-',
    '-',
    0,
    false,
    'a',
  ])
})
