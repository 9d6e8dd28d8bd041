/*
 * Makes new timers and finds the first reason why one can't be saved.
 */
import type { DeviceTaskRecord, TimerType } from '@home/api/task'
import { clockNow, secondsOf } from '@home/components/device-task/task-time'
import type { TimingExecuteEntry } from './mapping'

/**
 * The id and the action lists are left out on purpose: executeEntries takes their absence as the
 * sign of an untouched timer.
 */
export const newTimer = (
  taskType: TimerType,
  owner: Pick<DeviceTaskRecord, 'deviceType' | 'deviceId'>,
): DeviceTaskRecord => ({
  ...owner,
  taskType,
  taskName: '',
  typeForTime: 'time',
  modType: taskType === 'time' ? 'once' : 'period',
  onceTime: clockNow(),
  fromTime: clockNow(),
  toTime: clockNow(3600),
  week: '',
  openTime: '',
  closeTime: '',
  openTimeUnit: 'seconds',
  closeTimeUnit: 'seconds',
})

/** Periods end on the day on which they begin. */
export const isBackwards = ({ taskType, fromTime, toTime }: DeviceTaskRecord) =>
  taskType !== 'time' && secondsOf(fromTime) >= secondsOf(toTime)

/** Why a timer can't be saved; nothing when it can. */
export function whyIncomplete(timer: DeviceTaskRecord, entries: TimingExecuteEntry[]): string | undefined {
  const { taskType, fromTime, toTime, openTime, closeTime } = timer
  // This comes first, so the length of the period worked out below is above zero.
  if (isBackwards(timer)) return '结束时间必须大于开始时间'
  if (taskType === 'loop') {
    if (!openTime) return '请设置开启时长'
    if (!closeTime) return '请设置关闭时长'
    // One on-and-off cycle may fill the period exactly. Number() keeps + from joining texts, as
    // '10' and '20' would give '1020'.
    const isTooLong = secondsOf(toTime) - secondsOf(fromTime) < Number(openTime) + Number(closeTime)
    if (isTooLong) return '循环单元时长不能大于定时总时长'
  }
  return entries.some(({ checked }) => checked) ? undefined : '请设置执行开关'
}
