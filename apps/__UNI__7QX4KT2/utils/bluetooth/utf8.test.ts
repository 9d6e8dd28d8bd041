/*
 * Checks characters of one, three and four bytes, and a lone surrogate.
 */
import { expect, test } from 'vitest'
import { toUtf8Bytes } from './utf8'

test('text for devices is UTF-8, half a pair included', () => {
  expect(toUtf8Bytes('a温😀')).toEqual([0x61, 0xe6, 0xb8, 0xa9, 0xf0, 0x9f, 0x98, 0x80])
  expect(toUtf8Bytes('\ud83d')).toEqual([0xed, 0xa0, 0xbd])
})
