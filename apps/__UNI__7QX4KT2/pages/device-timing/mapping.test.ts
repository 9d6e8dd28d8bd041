/*
 * Checks the way of a timer's choices into stored actions and back: executeEntries offers data
 * points, withActions writes the checked ones, and executeEntries reads them again. A round trip
 * alone would miss two mistakes that cancel out, so the written values are also tested by
 * themselves, as are the texts made from them.
 */
import { expect, it, test } from 'vitest'
import type { DeviceTaskRecord } from '@home/api/task'
import type { DataPoint } from '@home/store/types'
import { actionText, dryingRackFunctionList, executeEntries, executeText, withActions } from './mapping'

/**
 * With neither an id nor onceAction, the timer counts as untouched, and executeEntries then checks
 * the presets of the category.
 */
const timer = (taskType: DeviceTaskRecord['taskType'] = 'time', id?: string): DeviceTaskRecord => ({
  id,
  deviceType: 'device',
  deviceId: '1',
  typeForTime: 'time',
  taskType,
  modType: 'once',
})
const point = (dpid: number, property: string, value = false) =>
  ({ dpid, property, propertyAnotherName: `${property}!`, value }) as DataPoint

/**
 * countdown_1 here and percent_control_1 below must be filtered out, as their properties don't
 * begin with 'switch_' or 'control_'.
 */
const switches = [point(1, 'switch_1', true), point(2, 'switch_2'), point(7, 'countdown_1')]
const curtains = [point(1, 'control_1'), point(2, 'percent_control_1'), point(4, 'control_4')]

test.each([
  ['SP01', 'time', switches, [1, 2]],
  ['SP01', 'loop', switches, [1, 2]],
  ['SP02', 'time', curtains, [1, 4]],
  ['SP05', 'time', [point(1, 'switch')], [1]],
  ['SP06', 'time', [point(1, 'switch')], [1]],
  ['SP06', 'random', [point(1, 'switch')], [1]],
  ['SP10', 'time', [point(1, 'switch_1')], [1]],
  ['SP10', 'random', [point(1, 'switch_1')], [1]],
] as const)('%s, %s: what was chosen comes back after saving', (categoryCode, type, points, dpids) => {
  const offered = executeEntries(categoryCode, [...points], timer(type))
  expect(offered.map(({ dpid }) => dpid)).toEqual(dpids)
  // A loop is tried with true only: withActions writes true to openAction whatever was chosen, so
  // false could not come back.
  for (const value of type === 'loop' ? [true] : [true, false]) {
    const chosen = offered.map((entry, index) => ({ ...entry, checked: index === 0, value }))
    const stored = { ...withActions(categoryCode, timer(type), chosen), id: '9' }
    // For SP06 at random, true is stored as false and turned round again on reading.
    const [first, ...others] = executeEntries(categoryCode, [...points], stored)
    expect([first!.checked, first!.value, others.some(({ checked }) => checked)]).toEqual([
      true,
      value,
      false,
    ])
  }
})

it('writes to curtains where they go, and to switches at random the opposite', () => {
  const chosen = (value: boolean) => [{ dpid: 1, checked: true, value }]
  const written = (categoryCode: string, type: DeviceTaskRecord['taskType'], value: boolean) =>
    withActions(categoryCode, timer(type), chosen(value)).onceAction![0]!.dpidValue
  expect([written('SP02', 'time', true), written('SP02', 'time', false)]).toEqual([0, 2])
  expect([written('SP06', 'random', true), written('SP06', 'time', true)]).toEqual([false, true])
  // For SP01, a random timer takes its values from the present state of the switches, here on and
  // off, even though no action is stored.
  const [on, off] = executeEntries('SP01', switches, timer('random', '9'))
  expect([on!.value, off!.value]).toEqual([true, false])
})

it('has one function of a drying rack at a time', () => {
  // The rack's list has its dpids as strings, so '2' must be looked up as a string; isOf converts
  // both sides before it compares.
  const rack = { ...dryingRackFunctionList.find(({ dpid }) => dpid === '2')!, checked: true, value: 1 }
  // A new rack timer has no stored action and hence no entries, which leaves the prompt to choose.
  expect(executeText('CDR00', executeEntries('CDR00', [], timer()))).toBe('请选择')
  const stored = { ...withActions('CDR00', timer(), [rack]), id: '9' }
  expect(executeText('CDR00', executeEntries('CDR00', [], stored))).toBe('动作:下降')
  expect(actionText('CDR00', stored)).toBe('动作:下降')
})

it('tells what a timer does', () => {
  const action = (dpidName: string, dpidValue: number | boolean) => ({ dpidKey: 4, dpidName, dpidValue })
  const onceAction = [action('布帘', 0), action('纱帘', 2)]
  // 0 opens a curtain and 2 closes it, so both read correctly only if the value is compared with
  // 0.
  expect(actionText('SP02', { ...timer(), onceAction })).toBe('布帘:打开、纱帘:关闭')
  expect(actionText('CDR00', { ...timer(), onceAction: [action('灯光', true)] })).toBe('灯光:开')
  // A loop switches both ways, so its text has the names without a state.
  expect(actionText('SP01', { ...timer('loop'), openAction: onceAction })).toBe('布帘、纱帘')
  expect(executeText('SP01', executeEntries('SP01', switches, timer()))).toBe('请选择')
  // SP05 is preset: its switch comes checked and on before the user has chosen anything.
  expect(executeText('SP05', executeEntries('SP05', [point(1, 'switch')], timer()))).toBe('打开')
  const unnamed = { dpid: 1, property: 'switch_1', propertyName: '开关一' } as DataPoint
  expect(executeEntries('SP01', [unnamed], timer())).toMatchObject([{ propertyAnotherName: '开关一' }])
})
