/*
 * Checks the functions behind the settings pages with hand-made data points: texts of power-on
 * states, the rows that a category offers, the limits of a calibration and the period of the log.
 */
import { expect, test } from 'vitest'
import type { DataPoint, DpValue } from '@home/store/types'
import { powerOnPoints, powerOnText } from './power-on'
import { isCalibrationTime, settingsOf } from './settings'
import { logPeriod } from './switch-log'

const point = (dpid: number, property: string, value?: DpValue, propertyAnotherName = '') =>
  ({ dpid, property, value, propertyAnotherName }) as DataPoint

const switches = [point(1, 'switch_1', true, '主灯'), point(2, 'switch_2', true, '射灯')]
/**
 * Numbering starts at 29 because SP01 pairs data point 29 with switch 1 and 30 with switch 2,
 * which lend their names.
 */
const relays = (...values: DpValue[]) =>
  values.map((value, index) => point(29 + index, `relay_status_${index + 1}`, value))

// 0 and '0' count as one state, since values are compared as strings. Without the switches, only
// the states are left in the text.
test.each([
  ['SP01', [...switches, ...relays(0, '0')], '所有开关(断电)'],
  ['SP01', [...switches, ...relays(1, 2)], '主灯通电、射灯记忆'],
  ['SP01', relays(1, 2), '通电、记忆'],
  ['SP03', [point(14, 'relay_status', 1)], '通电(所有开关)'],
])('the power-on states of %s in one text', (categoryCode, points, text) =>
  expect(powerOnText(categoryCode, points)).toBe(text),
)

test('a key that runs a scene has no power-on state to set', () => {
  // Modes 18 and 20 hold 0 and lead to 39 and 41; 19 holds 1, so 40 drops out.
  const keys = [point(18, 'mode_1', '0'), point(19, 'mode_2', 1), point(20, 'mode_3', 0)]
  const states = [39, 40, 41].map(dpid => point(dpid, `relay_status_${dpid}`, 0))
  const settable = powerOnPoints('SP04', [...keys, ...states])
  expect(settable.map(({ dpid }) => dpid)).toEqual([39, 41])
})

const lightMode = { ...point(50, 'light_mode', 5), enumList: [{ value: 5, text: '呼吸' }] }

// For SP02, point 8 belongs to the first curtain and point 11 to the second, so each gives one
// row. The log of SP10 needs no data point, and SS00 has no rules at all.
test.each<[string, DataPoint[], string[]]>([
  ['SP01', [...relays(0), lightMode], ['上电状态设置', '指示灯状态设置', '背光开关']],
  [
    'SP02',
    [point(1, 'control_1', 0), point(8, 'direction'), point(11, 'time', 0)],
    ['电机转向', '快捷校准', '背光开关'],
  ],
  ['SP10', [], ['开关日志']],
  ['CT00', [point(5, 'direction', 1)], ['电机转向']],
  ['SS00', switches, []],
])('%s offers what its data points allow', (categoryCode, points, titles) => {
  const sections = settingsOf({ categoryCode, points, backlight: point(101, 'backlight', true) })
  expect(sections.flatMap(({ settings }) => settings.map(({ title }) => title))).toEqual(titles)
})

// No built-in option has the value 5, so the title comes from the enumList text and the note stays
// undefined.
test('an indicator option writes its own value, not its place', () => {
  const [section] = settingsOf({ categoryCode: 'SP03', points: [lightMode] })
  expect(section!.settings[0]!.options).toEqual([{ value: 5, title: '呼吸', note: undefined }])
})

// Number('1e2') would be 100 and within range; the digits-only pattern is what refuses it.
test('a calibration takes 10 to 900 whole seconds', () =>
  expect(['9', '10', '900', '901', '', '1e2', '12.5', '-20'].filter(isCalibrationTime)).toEqual([
    '10',
    '900',
  ]))

test('the log covers today and the seven days before it', () => {
  // 3 March minus seven days is day -4 of the month, which Date carries back to 25 February in a
  // leap year.
  const { startTimestamp, endTimestamp } = logPeriod(new Date(2024, 2, 3, 15, 30))
  expect(new Date(startTimestamp)).toEqual(new Date(2024, 1, 25))
  expect(new Date(endTimestamp)).toEqual(new Date(2024, 2, 3, 23, 59, 59, 999))
})
