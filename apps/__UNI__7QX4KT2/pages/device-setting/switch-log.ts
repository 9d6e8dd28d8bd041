import { byDay, dayOf, momentOf } from '@platform/dates'
import type { SwitchLogEntry } from '@home/api/switch-log'
import type { LogEntry } from '@home/components/day-log/day-lines'

/** From the beginning of the day seven days ago to the end of this one. */
export function logPeriod(now = new Date()) {
  const day = (offset: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + offset)
  return { startTimestamp: day(-7).getTime(), endTimestamp: day(1).getTime() - 1 }
}

function logEntry(entry: SwitchLogEntry): LogEntry {
  const { timestamp, type, value, formatValue = '', propertyAnotherName = '' } = entry
  const time = Number(timestamp)
  const isOn = String(value) === 'true'
  return {
    day: dayOf(time),
    dayTitle: dayOf(time),
    text: propertyAnotherName + (type === 'boolean' ? (isOn ? '开' : '关') : formatValue),
    time: momentOf(time).slice(11, 16),
  }
}

/** The log day by day, each with its entries in the order in which they come. */
export const logEntries = (log: SwitchLogEntry[]) =>
  byDay(log, ({ timestamp }) => Number(timestamp)).flatMap(({ rows }) => rows.map(logEntry))
