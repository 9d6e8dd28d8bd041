/*
 * Checks where the wheels come to stand for a wanted moment, and which hour and minute they offer
 * first, at and inside the bounds.
 */
import { expect, test } from 'vitest'
import { dateTimeWheels } from './date-time-wheels'

/**
 * Midnight as the upper bound leaves one hour and one minute on the last day.
 */
const max = '2035-01-31 00:00'

// Minutes start at 30 only in the first hour; at 11:45 they start at 00. 31 February becomes 1
// February.
test.each([
  ['2025-01-31 10:45', '2025-01-31 10:30', '10时 30分', '2025-01-31 10:45'],
  ['2025-01-31 11:45', '2025-01-31 10:30', '10时 00分', '2025-01-31 11:45'],
  ['2025-01-31 10:10', '2025-01-31 10:30', '10时 30分', '2025-01-31 10:30'],
  ['2025-02-31 08:05', '2025-01-31 10:30', '00时 00分', '2025-02-01 08:05'],
  ['2035-01-31 08:05', '2025-01-31 10:30', '00时 00分', '2035-01-31 00:00'],
])('%s, not before %s', (wanted, min, firstRows, value) => {
  const wheels = dateTimeWheels(wanted, min, max)
  expect(wheels.time.columns.map(rows => rows[0]!.text).join(' ')).toBe(firstRows)
  expect(wheels.value).toBe(value)
})
