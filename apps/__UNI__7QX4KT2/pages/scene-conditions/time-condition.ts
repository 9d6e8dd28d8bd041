/*
 * Turns chosen weekdays and a time of day into a stored timer trigger with its Chinese
 * description, and reads the time back from one. No days at all means that it runs once.
 */
import { twoDigits } from '@platform/dates'
import { weekdayNames } from '@home/config/labels'
import { picture } from '@home/config/environment'
import type { TimeTrigger } from '@home/store/scene-types'

/** Hour and minute. */
export type DayTime = [hour: number, minute: number]

/** Monday first. */
export const weekdays = Object.entries(weekdayNames).map(([day, name]) => ({
  day: Number(day),
  name: `周${name}`,
}))

/** The names of the chosen days, Monday first. */
const namesOf = (days: number[]) =>
  weekdays
    .filter(({ day }) => days.includes(day))
    .map(({ name }) => name)
    .join(',')

export const repeatText = (days: number[]) => (days.length ? `每${namesOf(days)}执行` : '仅限一次')

/**
 * Only hours above 12 are reduced: 18:30 reads 06:30PM, 12:05 reads 12:05PM and 00:15 reads
 * 00:15AM.
 */
export const timeText = ([hour, minute]: DayTime) =>
  `${twoDigits(hour > 12 ? hour - 12 : hour)}:${twoDigits(minute)}${hour < 12 ? 'AM' : 'PM'}`

export function toTimeTrigger(days: number[], [hour, minute]: DayTime): TimeTrigger {
  const onceTime = `${twoDigits(hour)}:${twoDigits(minute)}:00`
  // Goes by the count alone, so the days must not hold duplicates.
  const dayText = days.length === weekdays.length ? '每天' : namesOf(days)
  // The days are copied first because sort works in place and would reorder the caller's choice.
  return {
    timeTriggerType: 'week',
    when: [...days].sort((one, other) => one - other),
    onceTime,
    conditionDescribe: `${dayText}${hour < 12 ? '上午' : '下午'}${onceTime}执行`,
    imgUrl: picture('common/dingshi-icon@2x.png'),
  }
}

/**
 * Without a stored time it gives 07:00; the seconds are dropped.
 */
export function timeOf({ onceTime }: { onceTime?: string }): DayTime {
  const [hour = 7, minute = 0] = onceTime?.split(':').map(Number) ?? []
  return [hour, minute]
}
