/*
 * Checks the time left of a care function, the refusal to move past an end, and the hour choices.
 * The air drying entry serves for all the time cases.
 */
import { expect, it } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { careFunctions, hourOptions, motionRefusal, remainingTime } from './drying-rack'

const airDrying = careFunctions[1]!

/** Values by property; `[value, timestamp]` for a dated one. */
const left = (values: Record<string, number | boolean | [number, number]>) =>
  remainingTime(airDrying, name => {
    // A property that a case doesn't name reads as a missing point, which differs from one with
    // the value 0.
    const value = values[name]
    if (value === undefined) return undefined
    const [plain, timestamp] = Array.isArray(value) ? value : [value]
    return { value: plain, timestamp } as DataPoint
  })

// The point with the later timestamp wins, and a tie goes to the run under way. Both settings must
// be 12 to mean no countdown. Both points must be present at 0 to hide the time; with neither
// known, it shows 00:00.
it.each([
  ['off', { wind_dry: false, wind_left: 90 }, undefined],
  ['minutes', { wind_dry: true, wind_left: [90, 2], wind_run_left: [10, 1] }, '01:30'],
  ['the later one', { wind_dry: true, wind_left: [90, 1], wind_run_left: [605, 2] }, '10:05'],
  ['a tie', { wind_dry: true, wind_left: [90, 1], wind_run_left: [40, 1] }, '00:40'],
  ['nothing left', { wind_dry: true, wind_left: 0, wind_run_left: 0 }, undefined],
  ['nothing known', { wind_dry: true }, '00:00'],
  ['no countdown', { wind_dry: true, wind_dry_set: 12, wind_dry_run_set: 12, wind_left: 40 }, undefined],
  ['one countdown', { wind_dry: true, wind_dry_set: 12, wind_dry_run_set: 3, wind_run_left: 40 }, '00:40'],
] as const)('time left: %s', (_name, values, expected) => {
  expect(left(values as never)).toBe(expected)
})

it('refuses to move beyond either end', () => {
  expect([motionRefusal('down', 100), motionRefusal('up', 0)]).toEqual([
    '当前已经处于最低位置',
    '当前已经处于最高位置',
  ])
  expect([motionRefusal('down', 0), motionRefusal('up', 100), motionRefusal('stop', 0)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})

// The hour comes from the value plus one, not from the text; only '取消' is recognised by its text.
it('offers hours from 1H, and the way to end a countdown', () => {
  const enumList = [
    { value: 0, text: '1小时' },
    { value: 12, text: '取消' },
  ]
  expect(hourOptions({ enumList } as DataPoint).map(({ text }) => text)).toEqual(['1H', '关闭倒计时'])
})
