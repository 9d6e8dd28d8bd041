/*
 * Words a conflicting task for the user, as a title with its kind and a note with its switches,
 * days and times.
 */
import type { DeviceTaskRecord } from '@home/api/task'
import { clockText, weekText } from '@home/components/device-task/task-time'
import { timingType } from './timing-types'

/**
 * Delay is tested first, because a delay has the taskType 'time' too.
 */
export const conflictTitle = ({ taskType, typeForTime }: DeviceTaskRecord) =>
  `${typeForTime === 'delay' ? '延时' : timingType(taskType).title}  重复`

/** "开关1、开关2：星期一 08:00 - 09:00" */
export function conflictNote(task: DeviceTaskRecord): string {
  const { taskType, onceTime, fromTime, toTime, week, onceAction = [], openAction = [] } = task
  // A loop keeps its switches in openAction, the other kinds in onceAction.
  const names = (taskType === 'loop' ? openAction : onceAction).map(({ dpidName }) => dpidName)
  const time = taskType === 'time' ? onceTime : `${clockText(fromTime)} - ${clockText(toTime)}`
  return `${names.join('、')}：${weekText(week)} ${time}`
}
