/*
 * Runs the sensor rules on hand-made sensors, without mounting a panel. One helper builds a sensor
 * from a plain table of values, another picks a single row by its title, and the tables compare
 * that row's text with what the user should read. The last test covers the large figures, where
 * the way of writing a value differs by kind.
 */
import { describe, expect, it } from 'vitest'
import type { DataPoint, DpValue } from '@home/store/types'
import { figuresOf, sensorKinds, type Sensor } from './sensor-kinds'

/** A sensor with these values, by dpid or property; `[value, scale]` for a scaled one. */
function sensor(values: Record<string, DpValue | [number, number]>, more: Partial<Sensor> = {}): Sensor {
  // A numeric name such as 15 finds its value because object keys are strings and the lookup
  // converts the number too. A name that isn't listed gives no point at all, and a plain value
  // gives a point with an undefined scale.
  return {
    point(name) {
      const value = values[name]
      if (value === undefined) return undefined
      const [raw, scale] = Array.isArray(value) ? value : [value]
      return { value: raw, scale } as DataPoint
    },
    isOnline: true,
    ...more,
  }
}

const valueOf = (kind: string, title: string, given: Sensor) =>
  sensorKinds[kind]!.rows(given).find(row => row.title === title)?.value

describe('sensor rows', () => {
  // The temperature cases also fix the rounding: -95 at scale 10 is -9.5 and counts as -10, and
  // 295 is 29.5 and counts as 30. One missing reading out of two turns the whole text into a dash.
  it.each([
    ['smoke', '电池电量', sensor({ 15: 86 }), '86%'],
    ['smoke', '电池电量', sensor({}), '0%'],
    ['water', '电池电量', sensor({ 4: 7 }), '7%'],
    ['door', '门窗开关传感器', sensor({ 1: true }), '开'],
    ['door', '门窗开关传感器', sensor({ 1: false }), '关'],
    ['motion', '人体感应状态', sensor({ 1: '0' }), '检测有人移动'],
    ['motion', '人体感应状态', sensor({ 1: 1 }), '没有检测到人经过'],
    ['motion', '人体感应状态', sensor({}), '没有检测到人经过'],
    ['presenceMotion', '工作中', sensor({ 1: 2 }), '有人静止'],
    ['presenceMotion', '设备离线', sensor({ 1: 9 }, { isOnline: false }), ''],
    ['temperature', '当前状态', sensor({ 1: [265, 10], 2: [45, 1] }), '当前温度温暖，空气适中'],
    ['temperature', '当前状态', sensor({ 1: [-95, 10], 2: [295, 10] }), '当前温度严寒，空气适中'],
    ['temperature', '当前状态', sensor({ 2: 45 }), '-'],
    ['environment', '当前状态', sensor({ 2: [347, 10], 3: 60 }), '温度炎热空气潮湿'],
    ['environment', '照度', sensor({}), 'lux'],
  ])('%s: %s', (kind, title, given, expected) => {
    expect(valueOf(kind, title, given)).toBe(expected)
  })

  // The upper edges 10 and 60 still belong to the lower band; 101 and a missing value give an
  // empty text.
  it.each([
    [0, '低'],
    [10, '低'],
    [11, '中'],
    [60, '中'],
    [61, '高'],
    [100, '高'],
    [101, ''],
    [undefined, ''],
  ])('battery of %s percent', (percent, band) => {
    const given = sensor(percent === undefined ? {} : { battery_percentage: percent })
    expect(valueOf('emergency', '电池电量状态', given)).toBe(band)
  })

  it('offers the night light on the one product that has it', () => {
    const titles = (productId: string) =>
      sensorKinds.presenceMotion!.rows(sensor({}, { productId })).map(({ title }) => title)
    expect(titles('0ZVSS070000C')).toContain('感应灯')
    expect(titles('0ZVSS070010C')).not.toContain('感应灯')
  })
})

it('writes figures in full, or cut to whole numbers on the detectors', () => {
  const figures = (kind: string, given: Sensor) =>
    figuresOf(sensorKinds[kind]!, given).map(({ value }) => value)
  expect(figures('temperature', sensor({ 1: [2356, 100], 2: [0, 10] }))).toEqual(['23.56', '0'])
  // -124 and 55 at scale 10 are -12.4 and 5.5; cutting gives -12 and 5, where rounding would give
  // 6. Dpid 7 is left out, hence the dash.
  expect(figures('environmentCo2', sensor({ 2: [-124, 10], 3: [55, 10], 4: 620 }))).toEqual([
    '-12',
    '5',
    '620',
    '-',
  ])
})
