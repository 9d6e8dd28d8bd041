import { twoDigits } from '@platform/dates'
import type { DataPoint } from '@home/store/types'
import type { ReadPoint } from '@home/components/device-control/data-point'

interface CareFunction {
  property: string
  caption: string
  icon: string
  /** Its countdown, and that of the run under way. */
  settings: [setting: string, running: string]
  /** Minutes that are left, by both. */
  left: [setting: string, running: string]
}

export const careFunctions: CareFunction[] = [
  {
    property: 'disinfection',
    caption: '消毒',
    icon: 'clothes-xiaodu',
    settings: ['disinfection_set', 'disinfection_run_set'],
    left: ['disinfect_left', 'disinfect_run_left'],
  },
  {
    property: 'wind_dry',
    caption: '风干',
    icon: 'clothes-fenggan',
    settings: ['wind_dry_set', 'wind_dry_run_set'],
    left: ['wind_left', 'wind_run_left'],
  },
  {
    property: 'drying',
    caption: '烘干',
    icon: 'clothes-honggan',
    settings: ['hot_dry_set', 'hot_dry_run_set'],
    left: ['hot_left', 'hot_run_left'],
  },
]

const noCountdown = 12

/** What is left of a running function, as "01:30"; nothing when it runs without an end. */
export function remainingTime({ property, settings, left }: CareFunction, read: ReadPoint) {
  if (!read(property)?.value) return undefined
  if (settings.every(name => Number(read(name)?.value) === noCountdown)) return undefined
  const [remaining, running] = left.map(read)
  if ([remaining, running].every(point => point && Number(point.value) === 0)) return undefined
  const latest = (remaining?.timestamp ?? 0) > (running?.timestamp ?? 0) ? remaining : running
  const minutes = Number(latest?.value ?? 0)
  return [minutes / 60, minutes % 60].map(twoDigits).join(':')
}

/** The choices of a countdown in hours; a device counts them from 0. */
export const hourOptions = (setting: DataPoint) =>
  (setting.enumList ?? []).map(({ value, text }) => ({
    value,
    text: text === '取消' ? '关闭倒计时' : `${Number(value) + 1}H`,
  }))

export type Motion = 'down' | 'stop' | 'up'

export const motions: Record<Motion, { value: number; caption: string; icon: string }> = {
  down: { value: 1, caption: '下降', icon: 'clothes-down' },
  stop: { value: 2, caption: '暂停', icon: 'clothes-pause' },
  up: { value: 0, caption: '上升', icon: 'clothes-up' },
}

/** Why the rack can't move that way from its position: 0 is the highest one, 100 the lowest. */
export function motionRefusal(motion: Motion, position: number): string | undefined {
  if (motion === 'down' && position === 100) return '当前已经处于最低位置'
  return motion === 'up' && position === 0 ? '当前已经处于最高位置' : undefined
}
