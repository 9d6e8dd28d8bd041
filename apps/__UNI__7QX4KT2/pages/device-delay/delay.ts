/*
 * Makes the record of a new delay and converts its length in seconds to rows on a minute and a
 * second wheel, and back. Both conversions use firstSecond, which keeps them inverse to each
 * other.
 */
import type { DeviceTaskRecord } from '@home/api/task'
import { clockNow } from '@home/components/device-task/task-time'
import { numberRows } from '@home/components/cus-picker-view/number-rows'

export const newDelay = (owner: Pick<DeviceTaskRecord, 'deviceType' | 'deviceId'>): DeviceTaskRecord => ({
  ...owner,
  modType: 'once',
  taskType: 'time',
  typeForTime: 'delay',
  onceTime: clockNow(),
  delayTime: '2',
  delayTimeUnit: 'seconds',
  onceAction: [],
})

/** Minutes and seconds: two seconds at least, an hour at most. */
const firstSecond = (minute: number) => (minute === 0 ? 2 : 0)
export const delayWheels = ([minute = 0]: number[]) => [
  numberRows(0, 60),
  numberRows(firstSecond(minute), minute === 60 ? 0 : 59),
]

export const toWheels = (length: number) => {
  const minute = Math.floor(length / 60)
  // 90 seconds give [1, 30]; 5 seconds give [0, 3], as the second wheel then starts at 2.
  return [minute, (length % 60) - firstSecond(minute)]
}
export const fromWheels = ([minute = 0, row = 0]: number[]) => minute * 60 + row + firstSecond(minute)
