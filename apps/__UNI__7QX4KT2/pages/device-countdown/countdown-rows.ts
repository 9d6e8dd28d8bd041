import type { DeviceTaskRecord } from '@home/api/task'
import { labelOf } from '@home/components/device-control/data-point'
import { hoursText } from '@home/components/device-task/task-time'
import type { DataPoint } from '@home/store/types'

/** One switch and its countdown. */
export interface CountdownRow {
  dpid: number
  property: string
  name: string
  isOn: boolean
  /** Seconds; 0 when none runs. */
  length: number
  /** The device counts by itself, at this data point. */
  countdownDpid?: number
  /** Or the cloud does. */
  task?: DeviceTaskRecord
}

/** Whether the countdowns of a device are tasks of the cloud. */
export const hasCountdownTasks = (categoryCode: string, isGroup: boolean) =>
  isGroup || ['SP03', 'SP10'].includes(categoryCode)

const rowOf = (point: DataPoint) => ({
  dpid: point.dpid,
  property: point.property,
  name: labelOf(point),
  isOn: Boolean(point.value),
})

/** The countdown of switch 1 is data point 7, and so on. */
export const deviceRows = (points: DataPoint[]): CountdownRow[] =>
  points
    .filter(({ dpid }) => dpid >= 1 && dpid <= 4)
    .map(point => {
      const countdown = points.find(({ dpid }) => dpid === point.dpid + 6)
      return { ...rowOf(point), length: Number(countdown?.value ?? 0), countdownDpid: countdown?.dpid }
    })

function isCounted(categoryCode: string, { dpid, property }: DataPoint) {
  if (categoryCode === 'SP01') return true
  return categoryCode === 'SP10' ? dpid === 1 : property?.startsWith('switch_led_')
}

export const taskRows = (
  categoryCode: string,
  points: DataPoint[],
  tasks: DeviceTaskRecord[],
): CountdownRow[] =>
  points
    .filter(point => isCounted(categoryCode, point))
    .map(point => {
      const task = tasks.find(({ onceAction }) => String(onceAction?.[0]?.dpidKey) === String(point.dpid))
      return { ...rowOf(point), length: Number(task?.delayTime ?? 0), task }
    })

/** What a switch will do when its countdown ends. */
export const nextState = ({ isOn }: CountdownRow) => (isOn ? '关闭' : '开启')

export const countdownNote = (row: CountdownRow) =>
  row.length ? `${hoursText(row.length)}钟后自动${nextState(row)}` : ''
