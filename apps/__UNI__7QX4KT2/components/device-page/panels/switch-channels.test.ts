/*
 * Covers which data points count as switchable channels, and how the state of all switches
 * together is summed up.
 */
import { expect, test } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { channelsOf, overallState } from './switch-channels'

const point = (dpid: number, property: string, value?: boolean, control = true) =>
  ({ dpid, property, value, control }) as DataPoint

test('only a group lists channels that the application may not write', () => {
  // The countdown is writable yet never listed, because its property doesn't start with switch.
  const points = [point(1, 'switch_1'), point(2, 'switch_2', false, false), point(3, 'countdown_1')]
  expect(channelsOf(points, false).map(({ dpid }) => dpid)).toEqual([1])
  expect(channelsOf(points, true).map(({ dpid }) => dpid)).toEqual([1, 2])
})

// An empty list is both all on and all off. Channel 2 isn't writable in the second case, yet being
// off it still prevents all on.
test.each([
  [[], true, true],
  [[point(1, 'switch_1', true), point(2, 'switch_2', false, false)], false, false],
  [[point(1, 'switch_1', true), point(2, 'switch_2', true)], true, false],
  [[point(1, 'switch_1')], false, true],
])('all on and all off of %o', (points, isAllOn, isAllOff) => {
  expect(overallState(points)).toEqual({ isAllOn, isAllOff })
})
