/*
 * Checks how switches are paired with their countdowns and what note each row shows. `deviceRows`
 * takes the countdown from the device's own data points, `taskRows` from cloud tasks. The notes
 * name the state opposite to the present one.
 */
import { expect, it } from 'vitest'
import type { DeviceTaskRecord } from '@home/api/task'
import type { DataPoint } from '@home/store/types'
import { countdownNote, deviceRows, taskRows } from './countdown-rows'

const point = (dpid: number, property: string, value: DataPoint['value']) =>
  ({ dpid, property, propertyAnotherName: property, value }) as DataPoint

it('reads the countdowns that a device runs by itself', () => {
  const rows = deviceRows([
    point(1, 'switch_1', false),
    point(2, 'switch_2', true),
    point(3, 'switch_3', true),
    point(7, 'countdown_1', 0),
    point(8, 'countdown_2', 1800),
  ])
  // Switch 2 finds its 1800 s at point 2 + 6 = 8; switch 3 has no point 9, so no countdown.
  expect(rows.map(row => [row.dpid, row.countdownDpid, countdownNote(row)])).toEqual([
    [1, 7, ''],
    [2, 8, '00时30分钟后自动关闭'],
    [3, undefined, ''],
  ])
})

it('finds the countdowns that the cloud runs', () => {
  // Key and delay are strings here, while the points have numeric ids.
  const task = { delayTime: '60', onceAction: [{ dpidKey: '7', dpidValue: true }] } as DeviceTaskRecord
  const lamps = [
    point(1, 'switch_led_1', true),
    point(2, 'bright_value_1', 60),
    point(7, 'switch_led_7', false),
  ]
  expect(taskRows('SP03', lamps, [task]).map(row => [row.dpid, countdownNote(row)])).toEqual([
    [1, ''],
    [7, '00时01分钟后自动开启'],
  ])
  const dpidsOf = (category: string) => taskRows(category, lamps, []).map(({ dpid }) => dpid)
  expect([dpidsOf('SP10'), dpidsOf('SP01')]).toEqual([[1], [1, 2, 7]])
})
