import { expect, test } from 'vitest'
import {
  addCalendarMonths,
  addMonthsMinusOneDay,
  addPassMonths,
  buildMonthLabels,
  buildPaddedLabels,
  buildYearLabels,
  daysInMonth,
  formatDate,
  getDateString,
  padNumber,
} from './date'

const moment = new Date(2024, 4, 7, 8, 9, 3, 45)

test.each([
  [moment, undefined, '2024/05/07 08:09:03'],
  [moment, 'yyyy年MM月dd日', '2024年05月07日'],
  [moment, 'yy-M-d h:m:s.SSS', '24-5-7 8:9:3.045'],
  [moment.getTime(), 'hh:mm', '08:09'],
  ['2024-05-07', undefined, '2024/05/07 00:00:00'],
  ['2024-05-07 20:30:00', 'hh', '20'],
  [moment.toISOString(), 'dd hh', '07 08'],
  [0, 'yyyy', String(new Date(0).getFullYear())],
  [moment, '-', '-'],
  ['', undefined, ''],
  [null, undefined, ''],
  ['不是日期', undefined, ''],
])('%s as %s is "%s"', (value, pattern, text) => {
  expect(formatDate(value, pattern)).toBe(text)
})

test.each([
  ['YM', '2024-05'],
  ['YD', '2024-05-07'],
  ['Ym', '2024-05-07 08:09'],
  ['Ys', '2024-05-07 08:09:03'],
  ['hm', '08:09'],
  ['hs', '08:09:03'],
] as const)('layout %s', (kind, text) => {
  expect(getDateString(kind, moment)).toBe(text)
})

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

test('labels and lengths', () => {
  expect(buildYearLabels('2023', 2024)).toEqual(['2023年', '2024年'])
  expect(buildMonthLabels(11)).toEqual(['11月', '12月'])
  expect(buildPaddedLabels(9, 11, '日')).toEqual(['09日', '10日', '11日'])
  expect(buildPaddedLabels(5, 4)).toEqual([])
  expect([daysInMonth(2023, 2), daysInMonth(2024, 2), daysInMonth(2024, 12)]).toEqual([28, 29, 31])
  expect([padNumber(5), padNumber(2026), padNumber(7, 3)]).toEqual(['05', '26', '007'])
})
