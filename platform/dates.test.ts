/*
 * Checks the date helpers against tables of values and expected texts. The helpers give local
 * time, so moments are built from local parts or compared through `momentOf`, and the rows don't
 * depend on the time zone of the machine.
 */
import { expect, test } from 'vitest'
import {
  buildMonthLabels,
  buildPaddedLabels,
  buildYearLabels,
  daysInMonth,
  formatDate,
  momentOf,
  padNumber,
} from './dates'

// Months count from 0 here, so 2 is March. At +0530, 05:06:07 is 23:36:07 UTC of the day before;
// at -08:00 it is 13:06:07 UTC.
test.each([
  [new Date(2026, 2, 4, 5, 6, 7).getTime(), '2026-03-04 05:06:07'],
  [String(new Date(2026, 2, 4, 5, 6, 7).getTime()), '2026-03-04 05:06:07'],
  ['2026-03-04T05:06:07.123', '2026-03-04 05:06:07'],
  [new Date(2026, 2, 4, 5, 6, 7).toISOString(), '2026-03-04 05:06:07'],
  ['2026-03-04T05:06:07.000+0530', momentOf(Date.UTC(2026, 2, 3, 23, 36, 7))],
  ['2026-03-04 05:06:07-08:00', momentOf(Date.UTC(2026, 2, 4, 13, 6, 7))],
  ['2026-03-04', '2026-03-04'],
  ['2026-03-04 08:00 ~ 2026-03-05 09:00', '2026-03-04 08:00 ~ 2026-03-05 09:00'],
  [undefined, ''],
  [NaN, ''],
])('the moment of %s reads "%s"', (time, text) => expect(momentOf(time)).toBe(text))

const moment = new Date(2024, 4, 7, 8, 9, 3, 45)

// 0 is a time stamp and no missing value. Its year is computed, since west of Greenwich that
// moment still lies in 1969.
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

test('labels and lengths', () => {
  expect(buildYearLabels('2023', 2024)).toEqual(['2023年', '2024年'])
  expect(buildMonthLabels(11)).toEqual(['11月', '12月'])
  expect(buildPaddedLabels(9, 11, '日')).toEqual(['09日', '10日', '11日'])
  expect(buildPaddedLabels(5, 4)).toEqual([])
  expect([daysInMonth(2023, 2), daysInMonth(2024, 2), daysInMonth(2024, 12)]).toEqual([28, 29, 31])
  // A text that is too long keeps its last characters: 2026 at width 2 gives '26'.
  expect([padNumber(5), padNumber(2026), padNumber(7, 3)]).toEqual(['05', '26', '007'])
})
