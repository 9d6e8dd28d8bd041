/*
 * Checks `overtime` against a fixed planned end.
 */
import { expect, test } from 'vitest'
import { overtime } from './rows'

// The first case is 50 hours, thus two days and two; 5:59 is cut to five.
test.each([
  ['2026-05-08 12:00:00', '2天2小时'],
  ['2026-05-07 10:00:00', '1天0小时'],
  ['2026-05-06 15:59:00', '5小时'],
  [undefined, ''],
])('an order due at ten and finished at %s', (actualEndTime, text) => {
  expect(overtime({ planEndTime: '2026-05-06 10:00:00', actualEndTime })).toBe(text)
})
