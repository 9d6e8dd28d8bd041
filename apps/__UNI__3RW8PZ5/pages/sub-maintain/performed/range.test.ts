/*
 * Checks that both limits are excluded, and that text, empty and missing results are out of range.
 */
import { expect, test } from 'vitest'
import { isInRange } from './range'

test.each([
  ['40', true],
  ['10', false],
  ['65', false],
  ['热', false],
  ['', false],
  [undefined, false],
])('%s between 10 and 65: %s', (result, expected) => {
  expect(isInRange({ result, thresholdMin: 10, thresholdMax: '65' })).toBe(expected)
})
