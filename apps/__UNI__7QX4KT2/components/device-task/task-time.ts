import { momentOf, twoDigits } from '@platform/dates'

/** Days as the cloud names them, in the order in which every picker and text lists them. */
export const weekPickerDays = [
  { title: '日', key: 7 },
  { title: '一', key: 1 },
  { title: '二', key: 2 },
  { title: '三', key: 3 },
  { title: '四', key: 4 },
  { title: '五', key: 5 },
  { title: '六', key: 6 },
]

const daysOf = (week = '') => week.split(',').filter(Boolean)

export const hasDay = (week: string | undefined, key: number) => daysOf(week).includes(String(key))

/** The week with one day more or less; empty for a single run. */
export const toggleDay = (week: string | undefined, key: number) =>
  weekPickerDays
    .filter(day => hasDay(week, day.key) !== (day.key === key))
    .map(day => day.key)
    .join(',')

export const weekText = (week?: string) =>
  daysOf(week)
    .map(day => `星期${weekPickerDays.find(({ key }) => String(key) === day)?.title ?? ''}`)
    .join('、') || '仅一次'

/** Now, or that many seconds later, as "HH:mm:ss". */
export const clockNow = (later = 0) => momentOf(Date.now() + later * 1000).slice(11)

/** "HH:mm" of a stored time. */
export const clockText = (time = '') => time.slice(0, 5)

/** Seconds of the day. */
export function secondsOf(time = '') {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number)
  return hours * 3600 + minutes * 60 + seconds
}

/** A length in hours and minutes: "01时30分". */
export function hoursText(length: number | string = 0) {
  const minutes = Number(length) / 60
  return `${twoDigits(minutes / 60)}时${twoDigits(minutes % 60)}分`
}

/** A length as minutes and seconds; an hour is 60 minutes. */
export const minutesAndSeconds = (length: number | string = 0) => [
  twoDigits(Number(length) / 60),
  twoDigits(Number(length) % 60),
]
