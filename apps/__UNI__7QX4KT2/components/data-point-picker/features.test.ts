import { expect, test } from 'vitest'
import {
  inWritingOrder,
  isDpBlocked,
  isSceneKeyDpDisabled,
  pruneChoices,
  type DeviceFeature,
} from './features'

const chosen = (values: Record<number, boolean | number>) =>
  new Map(Object.entries(values).map(([id, dpidValue]) => [`properties_${id}`, { dpidValue }]))

test.each([
  ['SP03', 2, {}, true],
  ['SP03', 2, { 1: false }, true],
  ['SP03', 2, { 1: true }, false],
  ['SP03', 26, {}, false],
  ['SP05', 1, {}, false],
  ['SP05', 2, { 1: true }, true],
  ['SP05', 2, { 1: true, 4: 1 }, false],
  ['SP05', 5, { 1: true, 4: 3 }, true],
  ['SP05', 20, { 1: true }, false],
  ['SP05', 3, { 1: true, 4: 1 }, true],
  ['SP06', 27, { 1: false }, true],
  ['SP07', 16, { 1: true }, false],
  ['SP01', 2, {}, false],
])('%s: data point %i after %o is blocked: %s', (category, id, values, isBlocked) =>
  expect(isDpBlocked(`properties_${id}`, category, chosen(values))).toBe(isBlocked),
)

test.each([
  ['off takes all that needs power', { 4: 2, 2: 260, 5: 6, 20: 1, 1: false }, [1]],
  ['another mode takes temperature and fan', { 1: true, 2: 260, 4: 3, 5: 6 }, [1, 4]],
  ['what fits stays', { 1: true, 2: 260, 4: 2 }, [1, 2, 4]],
])('an air conditioner: %s', (_, values, left) =>
  expect([...pruneChoices('SP05', chosen(values)).keys()]).toEqual(left.map(id => `properties_${id}`)),
)

test.each([
  ['SP05', [1, 4, 5, 2], [1, 4, 2, 5]],
  ['SP03', [1, 24, 2], [1, 24, 2]],
  ['SP03', [7, 26, 1], [1, 26, 7]],
  ['SP01', [3, 1], [3, 1]],
])('%s gets the data points %o in the order %o', (category, ids, order) => {
  const choices = new Map(ids.map(id => [`properties_${id}`, { id }]))
  expect(inWritingOrder(category, choices).map(({ id }) => id)).toEqual(order)
})

test('a key can be chosen once it runs a scene; its own events only as conditions', () => {
  const feature = (more: Partial<DeviceFeature>): DeviceFeature => ({
    dpId: 1,
    showId: 'properties_1',
    type: 'enum',
    dpName: '',
    dpDescription: '',
    ...more,
  })
  const bindings = [{ dpId: 1, sceneId: '7' }, { dpId: 2 }]
  const isDisabled = (more: Partial<DeviceFeature>, pickType: 1 | 2 = 2) =>
    isSceneKeyDpDisabled(feature(more), 'SP09', bindings, pickType)
  expect(isDisabled({})).toBe(false)
  expect(isDisabled({ dpId: 2 })).toBe(true)
  expect(isDisabled({ dpId: 3, type: 'boolean' })).toBe(false)
  const pressed = { dpId: 3, functionType: 'events', eventId: 10000 }
  expect([isDisabled(pressed, 1), isDisabled(pressed), isDisabled({ ...pressed, eventId: 9 }, 1)]).toEqual([
    false,
    true,
    true,
  ])
  expect(isSceneKeyDpDisabled(feature({ dpId: 2 }), 'SP01', [], 2)).toBe(false)
})
