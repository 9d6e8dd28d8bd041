/*
 * Checks that seconds become wheel positions and back unchanged; 3600 stands at 60:00, since there
 * is no wheel for hours.
 */
import { expect, test } from 'vitest'
import { delayWheels, fromWheels, toWheels } from './delay'

test.each([
  [2, '00', '02'],
  [5, '00', '05'],
  [75, '01', '15'],
  [3600, '60', '00'],
])('a delay of %i seconds stands at %s:%s', (length, minute, second) => {
  const wheels = toWheels(length)
  expect(delayWheels(wheels).map((rows, column) => rows[wheels[column]!])).toEqual([minute, second])
  expect(fromWheels(wheels)).toBe(length)
})
