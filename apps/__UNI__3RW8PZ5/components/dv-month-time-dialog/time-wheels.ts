import { dayOf, formatDate, padNumber } from '@platform/dates'

export interface WheelRow {
  text: string
  value: string
}

/** Day ("YYYY-MM-DD"), hour and minute. */
export type WheelValues = [day: string, hour: string, minute: string]

const weekdays = '日一二三四五六'
const space = '\u00a0'.repeat(6)

export const readTime = (date: Date) => formatDate(date, 'yyyy-MM-dd hh mm').split(' ') as WheelValues

/** In half an hour, on a multiple of five minutes. */
export function usualTime(now: Date): Date {
  const time = new Date(now)
  time.setMinutes(Math.ceil((now.getMinutes() + 30) / 5) * 5)
  return time
}

/** From today to the end of next month. */
function days(now: Date): WheelRow[] {
  const end = new Date(now.getFullYear(), now.getMonth() + 2, 0)
  const rows: WheelRow[] = []
  for (
    const day = new Date(now.getFullYear(), now.getMonth(), now.getDate());
    day <= end;
    day.setDate(day.getDate() + 1)
  ) {
    rows.push({
      text: `${formatDate(day, 'MM月dd日')}${space}周${weekdays[day.getDay()]}`,
      value: dayOf(day),
    })
  }
  return rows
}

const numbers = (from: number, to: number): WheelRow[] =>
  Array.from({ length: to - from + 1 }, (_, index) => padNumber(from + index)).map(text => ({
    text,
    value: text,
  }))

/**
 * The rows of the three wheels for the wanted values, and those on which they come to stand. No minute before
 * the present one is offered; a wheel without the wanted row goes to its first.
 */
export function timeWheels(wanted: WheelValues, now: Date): { columns: WheelRow[][]; values: WheelValues } {
  const settle = (rows: WheelRow[], value: string) =>
    (rows.find(row => row.value === value) ?? rows[0]!).value
  const [today, thisHour] = readTime(now)

  const dayRows = days(now)
  const day = settle(dayRows, wanted[0])
  const hourRows = numbers(day === today ? now.getHours() : 0, 23)
  const hour = settle(hourRows, wanted[1])
  const isNow = day === today && hour === thisHour
  const minuteRows = numbers(isNow ? now.getMinutes() : 0, 59)
  return { columns: [dayRows, hourRows, minuteRows], values: [day, hour, settle(minuteRows, wanted[2])] }
}

/** Where the wheels start: at the time itself if it is offered, else at the present minute. */
export function startWheels(time: Date, now: Date) {
  const lastDay = days(now).at(-1)!.value
  const isOffered = time >= now && dayOf(time) <= lastDay
  return timeWheels(readTime(isOffered ? time : now), now)
}
