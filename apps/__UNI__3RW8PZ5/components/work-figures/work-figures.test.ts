/*
 * Checks the monthly work figures: how counts become rates and a total, and which wheels the month
 * picker gets. The present month is passed in, so the results don't depend on the clock.
 */
import { expect, test } from 'vitest'
import { monthWheels } from './months'
import { countWork } from './work-count'

test('rates are rounded, also where nothing was to be done or a count is a text', () => {
  const { rows, total } = countWork({
    staffId: '1',
    complainRecord: { allTaskNum: '8', completedTaskNum: 3 },
    inspectTask: { allTaskNum: 3, completedTaskNum: 2 },
    patrolInfo: { allTaskNum: 0 },
    repairRecord: undefined,
  })
  // 3 of 8 is 37.5 and rounds up to 38. Nothing received gives 0 instead of a division by zero.
  expect(rows.map(({ name, rate }) => [name, rate])).toEqual([
    ['报事投诉', 38],
    ['巡检', 67],
    ['巡更', 0],
  ])
  // The total's rate comes from the sums, 5 of 11, not from the mean of the rates. The text "8"
  // must count as a number here.
  expect(total).toEqual({ received: 11, completed: 5, rate: 45 })
  expect(countWork({}).total.rate).toBe(0)
})

test.each([
  ['2026-03', '2026-03', 3],
  ['2025-11', '2025-11', 12],
  // The wheel of the months still stands on the old one when the year is turned.
  ['2026-11', '2026-03', 3],
])('the wheels for %s stand on %s', (month, shown, months) => {
  const { columns, values } = monthWheels(month, '2026-03')
  // 2000 to 2026 makes 27 years.
  expect([values.join('-'), columns[0]!.length, columns[1]!.length]).toEqual([shown, 27, months])
})
