/*
 * Pins down how the month calculations treat month ends and days that the target month lacks.
 */
import { expect, test } from 'vitest'
import { addCalendarMonths, addMonthsMinusOneDay, addPassMonths } from './end-days'

// From 2023-03-30, day 30 equals April's length, so the term ends on the 30th, not the 29th. The
// text '0' is truthy and passes the guard that stops the number 0.
test.each([
  [1, '2024-01-15', '2024-02-14'],
  [12, '2024-01-01', '2024-12-31'],
  [1, '2024-01-31', '2024-02-29'],
  [1, '2023-01-31', '2023-02-28'],
  [1, '2024-03-31', '2024-04-30'],
  [1, '2023-03-30', '2023-04-30'],
  [1, '2024-01-29', '2024-02-29'],
  ['3', '2024-11-30', '2025-02-28'],
  ['0', '2024-05-15', '2024-05-14'],
  [0, '2024-05-15', ''],
  [1, '', ''],
])('a term of %s months from %s ends on "%s"', (months, start, end) => {
  expect(addMonthsMinusOneDay(months, start)).toBe(end)
})

// One month after 2026-01-31 is 31 February, which runs on to 3 March, while a pass stops at the
// 28th.
test.each([
  [1, '2026-01-31', '2026-03-03', '2026-02-28'],
  [1, '2024-01-31 23:59:59', '2024-03-02', '2024-02-29'],
  [1, '2024-01-15', '2024-02-15', '2024-02-15'],
  [3, '2024-12-10', '2025-03-10', '2025-03-10'],
  [12, '2024-02-29', '2025-03-01', '2025-02-28'],
  [1, '2024-03-01', '2024-04-01', '2024-03-31'],
  [12, '2024-01-01', '2025-01-01', '2024-12-31'],
])('%s months after %s: %s by the calendar, %s for a pass', (months, start, day, passEnd) => {
  expect(addCalendarMonths(months, start)).toBe(day)
  expect(addPassMonths(months, start)).toBe(passEnd)
})
