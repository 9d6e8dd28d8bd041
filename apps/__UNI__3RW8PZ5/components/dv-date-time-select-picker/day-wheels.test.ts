/*
 * Checks which rows the day wheels offer between two bounds and on which day they come to stand.
 * `wheels` sends its texts through `readDay`, `dayWheels` and `dayText`, and cuts each column down
 * to its first and last row.
 */
import { expect, test } from 'vitest'
import { dayText, dayWheels, readDay } from './day-wheels'

const wheels = (wanted: string, min: string, max: string) => {
  const { columns, values } = dayWheels(readDay(wanted), readDay(min), readDay(max))
  return { rows: columns.map(rows => `${rows[0]?.text} ${rows.at(-1)?.text}`), day: dayText(values) }
}

// Each wheel settles by itself: for 2020-07-20 the year falls back to 2024, while July and the
// 20th stay.
test.each([
  ['in the first month', '2024-03-20', ['2024年 2026年', '03月 12月', '15日 31日'], '2024-03-20'],
  ['in the last month', '2026-08-10', ['2024年 2026年', '01月 08月', '01日 20日'], '2026-08-10'],
  ['between', '2025-02-10', ['2024年 2026年', '01月 12月', '01日 28日'], '2025-02-10'],
  ['a day that the month lacks', '2025-04-31', ['2024年 2026年', '01月 12月', '01日 30日'], '2025-04-01'],
  ['before the bounds', '2020-07-20', ['2024年 2026年', '03月 12月', '01日 31日'], '2024-07-20'],
  ['after the bounds', '2030-10-25', ['2024年 2026年', '03月 12月', '01日 31日'], '2024-10-25'],
])('rows %s', (_, wanted, rows, day) => {
  expect(wheels(wanted, '2024-03-15 00:00', '2026-08-20 00:00')).toEqual({ rows, day })
})

test('both bounds cut the rows of one month', () => {
  // The 20th lies after the last row, yet the wheel goes to the first row, the 10th, not to the
  // nearest.
  expect(wheels('2024-05-20', '2024-05-10', '2024-05-12')).toEqual({
    rows: ['2024年 2024年', '05月 05月', '10日 12日'],
    day: '2024-05-10',
  })
})
