import { expect, test } from 'vitest'
import { monthCells, otherMonth } from './month'

test('a month begins under its weekday and has all its days', () => {
  // 1 February 2024 was a Thursday.
  const cells = monthCells('2024-02')
  expect(cells.slice(0, 4)).toEqual(['', '', '', '2024-02-01'])
  expect(cells.at(-1)).toBe('2024-02-29')
})

test('months go on over the years', () => {
  expect([otherMonth('2024-01', -1), otherMonth('2024-12', 1)]).toEqual(['2023-12', '2025-01'])
})
