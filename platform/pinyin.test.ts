/*
 * Checks the letter that `initialOf` gives for common names, for first characters with an uncommon
 * reading, and for text without one.
 */
import { expect, test } from 'vitest'
import { initialOf } from './pinyin'

test.each([
  ['陈建国 黄丽娟 欧阳娜 诸葛明 吕布', 'C H O Z L'],
  ['单强 解明 仇英 翟志刚 曾国藩', 'S X Q Z Z'],
  ['重庆市 厦门市 长沙市 沈阳市', 'C X C S'],
  ['anna 1号岗亭 😀', 'A # #'],
])('%s', (names, letters) => {
  expect(names.split(' ').map(initialOf).join(' ')).toBe(letters)
})

test('nothing has a place too', () => {
  expect(['', ' ', undefined, null].map(initialOf)).toEqual(['#', '#', '#', '#'])
})
