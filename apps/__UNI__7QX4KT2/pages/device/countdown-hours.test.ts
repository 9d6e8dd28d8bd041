/*
 * Checks that the slider works in hours while the device gets the value of the list entry.
 */
import { expect, test } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { countdownSlider, countdownValue } from './countdown-hours'

test('a running countdown shows its hours, not its number in the list', () => {
  const enumList = [0, 2, 4, 6, 8, 10, 12].map((hours, value) => ({ value, text: `${hours}h` }))
  const point = { value: 3, enumList } as DataPoint
  expect(countdownSlider(point)).toEqual({ min: 0, max: 12, step: 2, value: 6 })
  // 12 hours is entry 6; no entry has 3 hours, hence undefined.
  expect([0, 6, 12, 3].map(hours => countdownValue(point, hours))).toEqual([0, 3, 6, undefined])
})
