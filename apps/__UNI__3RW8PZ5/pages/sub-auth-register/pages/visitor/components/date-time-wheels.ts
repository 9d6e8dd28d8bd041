import { dayText, dayWheels, readDay } from '@estate/components/dv-date-time-select-picker/day-wheels'
import { buildPaddedLabels, padNumber } from '@platform/dates'

const rows = (from: number, to: number, suffix: string) =>
  buildPaddedLabels(from, to, suffix).map(text => ({ text: String(text), value: parseInt(String(text), 10) }))

/** The wanted row, or the first one where there is none. */
const settle = (offered: { value: number }[], wanted = 0) =>
  (offered.find(({ value }) => value === wanted) ?? offered[0]!).value

/** Hour and minute of "YYYY-MM-DD HH:mm". */
const readTime = (text: string) => [Number(text.slice(11, 13)), Number(text.slice(14, 16))] as const

/**
 * The wheels for a wanted moment, all "YYYY-MM-DD HH:mm", and the moment on which they come to stand. No wheel offers
 * what lies beyond the bounds.
 */
export function dateTimeWheels(wanted: string, min: string, max: string) {
  const date = dayWheels(readDay(wanted), readDay(min), readDay(max))
  const day = dayText(date.values)
  const [wantedHour, wantedMinute] = readTime(wanted)
  const [[minHour, minMinute], [maxHour, maxMinute]] = [readTime(min), readTime(max)]

  const isFirstDay = day === min.slice(0, 10)
  const isLastDay = day === max.slice(0, 10)
  const hours = rows(isFirstDay ? minHour : 0, isLastDay ? maxHour : 23, '时')
  const hour = settle(hours, wantedHour)

  const minutes = rows(
    isFirstDay && hour === minHour ? minMinute : 0,
    isLastDay && hour === maxHour ? maxMinute : 59,
    '分',
  )
  const minute = settle(minutes, wantedMinute)
  return {
    date,
    time: { columns: [hours, minutes], values: [hour, minute] },
    value: `${day} ${padNumber(hour)}:${padNumber(minute)}`,
  }
}
