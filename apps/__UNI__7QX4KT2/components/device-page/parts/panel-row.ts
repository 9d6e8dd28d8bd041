import type { PanelEvents } from '@home/components/device-control/use-panel'

export interface PanelRow {
  title: string
  value?: string
  /** What a tap asks of the page that shows the panel. */
  to?: keyof PanelEvents
  /** Or the route key of the device's own page that it opens. */
  page?: string
  icon?: string
  /** Shows only to who manages the family. */
  manage?: boolean
}

const entry = (title: string, to: keyof PanelEvents, icon: string): PanelRow => ({
  title,
  to,
  icon: `panels/${icon}.png`,
})

/** The entries that many panels share. */
export const entries = {
  timing: entry('定时', 'toTiming', 'timing'),
  delay: entry('延时', 'toDelay', 'delay'),
  countdown: entry('倒计时', 'toCountdown', 'countdown'),
  setting: { ...entry('设置', 'toSetting', 'setting'), manage: true },
  setUp: { ...entry('设置', 'toSetUp', 'setting'), manage: true },
  history: entry('历史记录', 'toHistory', 'history'),
  alarm: entry('告警管理', 'toAlarm', 'alarm'),
  linkage: entry('智能联动', 'toIntelligent', 'linkage'),
}
