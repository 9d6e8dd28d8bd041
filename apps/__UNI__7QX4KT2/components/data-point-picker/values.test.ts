/*
 * These tests follow a feature's value from the device's units to the user's and back. A shared
 * helper builds a feature, normalizes its spec, gets the choice config and makes both an action
 * and a condition of it, so one call shows every stage. The later cases check the single
 * conversions on their own: encoding, units and the default range.
 */
import { expect, test } from 'vitest'
import type { DpValue } from '@home/store/types'
import type { DeviceFeature } from './features'
import { encodeDpValue, getDpUiConfig, getDpUnit, normalizeDpSpec, toAction, toCondition } from './values'

const bindings = [{ dpId: 1, sceneId: '7', sceneName: '回家' }]
const modes = [
  { value: '1', text: '自动' },
  { value: '2', text: '制冷' },
]

function choose(
  categoryCode: string,
  more: Partial<DeviceFeature>,
  spec: object = {},
  { stored, value }: { stored?: DpValue; value?: DpValue } = {},
) {
  const dpId = more.dpId ?? 1
  const feature = {
    dpId,
    showId: `properties_${dpId}`,
    dpName: 'name',
    dpDescription: '温度',
    type: '',
    ...more,
  }
  const ui = getDpUiConfig({ categoryCode, bindings }, feature, normalizeDpSpec(spec), stored)
  // Stands for the user's pick. It has to be set before the action and condition are made, since
  // both encode and describe what `ui` holds at that moment.
  if (value !== undefined) ui.dpidValue = value
  return {
    ui,
    action: toAction(feature, ui, categoryCode),
    condition: toCondition(feature, ui, categoryCode, 'gt'),
  }
}

/**
 * In device units. Divided by the scale of 10 this is a range of 16 to 30 in steps of 1.
 */
const air = { min: 160, max: 300, step: 10, scale: 10 }

test('a number is chosen in display units and stored in those of the device', () => {
  const { ui, action, condition } = choose('SP05', { dpId: 2, type: 'int' }, air, { value: 26 })
  expect(ui).toMatchObject({ actionType: 'slider', min: 16, max: 30, step: 1, unit: '°C' })
  expect(action).toMatchObject({ dpidValue: 260, termType: 'eq', actionDescribe: '温度:26°C' })
  expect(condition).toMatchObject({
    dpidValue: 260,
    propertiesValue: 260,
    termType: 'gt',
    conditionDescribe: '温度:大于26°C',
  })
  // With nothing stored, a number begins at the minimum in display units: 160 / 10 = 16.
  expect(choose('SP05', { type: 'long' }, air).ui.dpidValue).toBe(16)
})

test.each([
  ['boolean', {}, 'switch', false, '温度:关闭'],
  ['enum', { enumList: modes }, 'list', 1, '温度:自动'],
  ['event', {}, 'event', true, '温度:开启'],
])('a new %s begins with its first value', (type, spec, kind, dpidValue, actionDescribe) => {
  // The event has a number's type on purpose: `functionType` is looked at first, so it gets no
  // slider and its comparison stays `eq`.
  const feature = type === 'event' ? { type: 'int', functionType: 'events' } : { type }
  const { ui, action, condition } = choose('SP01', feature, spec)
  expect(ui.actionType).toBe(kind)
  expect(action).toMatchObject({ dpidValue, actionDescribe })
  expect(condition).toMatchObject({ dpidValue, termType: 'eq', conditionDescribe: actionDescribe })
})

test('a key is described by its scene, and a mode of the air conditioner has buttons', () => {
  expect(choose('SP00', { type: 'enum' }, {}, { value: true }).action.actionDescribe).toBe('回家:开启')
  // The stored 2 is a number and the entry's value the text '2'; they match because both are
  // compared as strings.
  const { ui, action } = choose('SP05', { dpId: 4, type: 'enum' }, { enumList: modes }, { stored: 2 })
  expect(ui).toMatchObject({ actionType: 'button', btnList: modes, listLen: [] })
  expect(action).toMatchObject({ dpidValue: 2, actionDescribe: '温度:制冷' })
  expect(choose('SP01', { type: 'enum' }).ui.dpidValue).toBeUndefined()
})

// For the curtain 70 is shown as 100 - 70 = 30 and stored as 100 - 30 = 70. 0.29 * 100 falls just
// below 29 in floating point, so encoding has to round.
test.each([
  ['CT00', 1, 30, 70],
  ['SP05', 10, 26.5, 265],
  ['SS09', 100, 0.29, 29],
])('%s with scale %i: %d is stored as %i and shown again', (category, scale, value, stored) => {
  const { ui } = choose(category, { type: 'int' }, { scale, max: 1000 }, { stored })
  expect(ui.dpidValue).toBe(value)
  expect(encodeDpValue(ui, category)).toBe(stored)
})

test.each([
  ['SS09', 7, 'ug/m3'],
  ['SS08', 1, '°C'],
  ['SP02', 9, '%'],
  ['SL01', 1, ''],
])('%s data point %i is measured in "%s"', (category, id, unit) =>
  expect(getDpUnit(category, `properties_${id}`)).toBe(unit),
)

// An empty text is no object and gets 0 to 100, whereas an empty object would get a maximum of 0.
test('a data point without a range has the common one', () =>
  expect(normalizeDpSpec('')).toEqual({ scale: 1, enumList: [], min: 0, max: 100, step: 1 }))
