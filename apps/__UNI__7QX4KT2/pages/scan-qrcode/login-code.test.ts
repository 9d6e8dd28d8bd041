/*
 * Checks that parts after a second "&" are dropped, and that an empty serial number or one with a
 * wildcard gets no topic.
 */
import { expect, test } from 'vitest'
import { readLoginCode, screenTopic } from './login-code'

test.each([
  ['S1&42', 'S1', '42'],
  ['S1&42&more', 'S1', '42'],
  ['S1', 'S1', ''],
  ['https://a.example/?b=c&d', 'https://a.example/?b=c', 'd'],
])('%s', (text, sn, bindCode) => expect(readLoginCode(text)).toEqual({ sn, bindCode }))

test.each(['', '+', 'S1/#'])('no topic for the serial number "%s"', sn =>
  expect(screenTopic(sn)).toBeUndefined(),
)
