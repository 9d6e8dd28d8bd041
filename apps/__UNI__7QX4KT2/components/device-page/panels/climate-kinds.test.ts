/*
 * Feeds handmade data points to the climate kinds and checks the next set temperature, the header
 * figures and the function tiles. A small reader stands in for the device: a point that a case
 * leaves out reads as undefined, which is how the cases reach the fallbacks.
 */
import { describe, expect, test } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { climateKinds, nextTarget } from './climate-kinds'

type Point = Partial<DataPoint>
const reader =
  (...points: Point[]) =>
  (name: number | string) =>
    points.find(point => point.dpid === name || point.property === name) as DataPoint | undefined

// In degrees a step is multiplied by the scale, so 260 + 1 × 10 gives 270; in units 200 + 5 gives
// 205. A missing step or scale counts as 1. The limit itself can be reached, as 170 - 10 = 160
// shows; only a value beyond it yields the text.
test.each<[Point, 1 | -1, 'degrees' | 'units', number | string]>([
  [{ value: 260, scale: 10, step: 1, max: 300 }, 1, 'degrees', 270],
  [{ value: 200, scale: 10, step: 5, max: 350 }, 1, 'units', 205],
  [{ value: 26 }, -1, 'degrees', 25],
  [{ value: 170, scale: 10, step: 1, min: 160 }, -1, 'degrees', 160],
  [{ value: 160, scale: 10, step: 1, min: 160 }, -1, 'degrees', '当前为最低温度'],
  [{ value: 300, scale: 10, step: 1, max: 300 }, 1, 'degrees', '当前为最高温度'],
])('from %o by %i in %s to %s', (point, direction, stepIn, next) => {
  expect(nextTarget(point as DataPoint, direction, stepIn)).toBe(next)
})

// A zero reads as not measured for the air conditioner, but as a real figure for fresh air. A
// humidity point that is absent gives undefined rather than a dash.
test.each([
  [
    'airConditioner',
    [
      { dpid: 3, value: 275, scale: 10 },
      { dpid: 18, value: 0 },
    ],
    ['温度：27.5℃', '湿度：-'],
  ],
  ['airConditioner', [{ dpid: 3, value: 0 }], ['温度：-', undefined]],
  ['airConditioner', [], ['温度：-', undefined]],
  [
    'freshAir',
    [
      { dpid: 9, value: 0 },
      { dpid: 8, value: 0 },
    ],
    ['温度：0.0℃', '湿度：0%'],
  ],
  ['floorHeating', [{ dpid: 24, value: 205, scale: 10 }], ['温度：20.5℃']],
])('the header of %s with %o', (kind, points, header) => {
  expect(climateKinds[kind]!.header(reader(...(points as Point[])))).toEqual(header)
})

describe('function tiles', () => {
  // The position in the list becomes the value, so '制冷' is 1 in the mode below.
  const choices = (...texts: string[]) => texts.map((text, value) => ({ value, text }))
  const countdown = { dpid: 19, property: 'countdown_set', value: 0, enumList: [] }
  const titles = (kind: string, points: Point[], productId?: string) =>
    climateKinds[kind]!.tiles(reader(...points), productId)
      .filter(tile => tile)
      .map(tile => [tile!.title, tile!.text, tile!.icon])

  test('an air conditioner picks its icons by text, and one product has no countdown', () => {
    // The value is text while the choices hold numbers; the match compares both as strings.
    const mode = { dpid: 4, property: 'mode', value: '1', enumList: choices('制热', '制冷') }
    // No choice has the value 9, so the tile shows a dash and the first fan icon.
    const fan = { dpid: 5, property: 'fan_speed_enum', value: 9, enumList: choices('高风') }
    expect(titles('airConditioner', [mode, fan, countdown])).toEqual([
      ['模式', '制冷', 'zhileng-active'],
      ['风速', '-', 'zidong-fan_speed-active'],
      ['定时', undefined, 'dingshi'],
      ['倒计时', undefined, 'daojishi'],
    ])
    expect(titles('airConditioner', [countdown], '0ZVSP050060H')).toEqual([['定时', undefined, 'dingshi']])
  })

  test('fresh air and floor heating have a tile for every value', () => {
    // Here the icon follows the value, not the text, and only the current value's tile is active.
    const speed = { dpid: 27, value: 1, enumList: choices('自动', '低', '中', '高') }
    expect(titles('freshAir', [speed]).map(([title, , icon]) => `${title} ${icon}`)).toEqual([
      '自动风 switch-normal',
      '低风 disu-active',
      '中风 zhongsu-normal',
      '高风 gaosu-normal',
    ])
    const mode = { dpid: 2, property: 'mode', value: 3, enumList: choices('手动', '居家', '离家', '自动') }
    expect(titles('floorHeating', [mode]).map(([, , icon]) => icon)).toEqual([
      'shoudong-normal',
      'jujia-normal',
      'lijia-normal',
      'zidong-active',
    ])
  })
})
