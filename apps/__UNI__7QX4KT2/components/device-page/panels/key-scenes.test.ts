/*
 * Checks that keys are sorted by mode and joined with their scene names.
 */
import { expect, it } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { keysInMode, withScenes } from './key-scenes'

const key = (dpid: number, property: string, value: number | boolean, extra?: DataPoint['extra']) =>
  ({ dpid, property, value, extra }) as DataPoint

/**
 * The mode points carry the links: 21 has value 0 and leads to switch 1, while 22 has value 1 and
 * leads to scene key 12.
 */
const points = [
  key(1, 'switch_1', true),
  key(2, 'switch_2', false),
  key(11, 'scene_1', false),
  key(12, 'scene_2', false),
  key(21, 'mode_1', 0, { switchDpId: 1, sceneDpId: 11 }),
  key(22, 'mode_2', 1, { switchDpId: 2, sceneDpId: 12 }),
]

it('lists a key under the mode that it works in', () => {
  expect(keysInMode(points, 'switch').map(({ dpid }) => dpid)).toEqual([1])
  expect(keysInMode(points, 'scene').map(({ dpid }) => dpid)).toEqual([12])
  // A mode without a value counts as 0, so both keys are listed as switches.
  const unreported = points.map(point => ({ ...point, value: undefined }) as unknown as DataPoint)
  expect(keysInMode(unreported, 'switch').map(({ dpid }) => dpid)).toEqual([1, 2])
})

it('joins keys with their scenes', () => {
  // A key without a binding gets empty texts, not undefined.
  const joined = withScenes(points.slice(0, 2), [{ dpId: 2, sceneName: '回家' }])
  expect(joined.map(({ sceneName, backgroundUrl }) => [sceneName, backgroundUrl])).toEqual([
    ['', ''],
    ['回家', ''],
  ])
})
