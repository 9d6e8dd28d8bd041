export interface Day<Row> {
  /** "YYYY-MM-DD" */
  day: string
  rows: Row[]
}

/** A part of a date, a time or a length: whole, and with a zero before a single digit. */
export const twoDigits = (part: number) => String(Math.floor(part)).padStart(2, '0')

export type DateValue = Date | string | number
type Time = DateValue | undefined

const zonedTime = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d:\d\d)(?:\.\d+)?(?:Z|([+-]\d\d):?(\d\d)?)$/

/** What else stands in a text, such as the end of a span, stays. */
const localTime = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(?::\d\d)?)(?:\.\d+)?$/

/** The time stamp that a text is, or that follows from its time zone. Without either, it is local time already. */
function stampOf(text: string): number | undefined {
  if (/^\d{12,}$/.test(text)) return Number(text)
  const [isZoned, day, clock, hours = '+00', minutes = '00'] = zonedTime.exec(text) ?? []
  return isZoned ? Date.parse(`${day}T${clock}${hours}:${minutes}`) : undefined
}

/** "YYYY-MM-DD HH:mm:ss", local, of a time as any service tells it; empty for a record without one. */
export function momentOf(time: Time): string {
  if (!time) return ''
  const stamp = typeof time === 'string' ? stampOf(time) : time
  if (stamp === undefined) return String(time).replace(localTime, '$1 $2')
  return formatDate(new Date(stamp), 'yyyy-MM-dd hh:mm:ss')
}

/** The same to the minute. */
export const minuteOf = (time: Time) => momentOf(time).slice(0, 16)

/** The day of it alone. */
export const dayOf = (time: Time) => momentOf(time).slice(0, 10)

/** The time of day of it, "HH:mm:ss" or "HH:mm", whatever signs stand in its date. */
export const clockOf = (time: Time) => (/\d+(:\d\d)+/.exec(momentOf(time))?.[0] ?? '').replace(/^\d:/, '0$&')

/** "YYYY-MM" */
export const monthOf = (time: Time) => momentOf(time).slice(0, 7)

/** Rows under their days, both in the order in which they come: `byDay(log.rows.value, entry => entry.createTime)`. */
export function byDay<Row>(rows: Row[], timeOf: (row: Row) => Time): Day<Row>[] {
  const days = new Map<string, Day<Row>>()
  for (const row of rows) {
    const day = dayOf(timeOf(row))
    const entry = days.get(day)
    if (entry) entry.rows.push(row)
    else days.set(day, { day, rows: [row] })
  }
  return [...days.values()]
}

/** Text of exactly the width: zeros in front, or the last characters. */
export const padNumber = (value: number | string, width = 2) =>
  String(value).padStart(width, '0').slice(-width)

export const toDate = (value: DateValue) =>
  new Date(typeof value === 'string' ? momentOf(value).replace(/-/g, '/') : value)

/** Nothing, or a value that is no date, gives the empty text. Hours are those of the 24-hour clock. */
export function formatDate(value?: DateValue | null | false, pattern = 'yyyy/MM/dd hh:mm:ss'): string {
  if (!value && value !== 0) return ''
  const date = toDate(value)
  if (Number.isNaN(date.getTime())) return ''
  const parts: Record<string, number> = {
    y: date.getFullYear(),
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    S: date.getMilliseconds(),
  }
  return pattern.replace(/yyyy|yy|MM?|dd?|hh?|mm?|ss?|SSS|S/g, token =>
    padded(parts[token[0]!]!, token.length),
  )
}

const padded = (value: number, width: number) => (width === 1 ? String(value) : padNumber(value, width))

const range = (from: number | string, to: number | string) =>
  Array.from({ length: Math.max(0, Number(to) - Number(from) + 1) }, (_, index) => Number(from) + index)

const thisYear = () => new Date().getFullYear()

export const buildPaddedLabels = (from: number | string = 0, to: number | string = 1, suffix = '') =>
  range(from, to).map(number => (number < 10 ? `0${number}` : number) + suffix)

export const buildYearLabels = (from: number | string = thisYear(), to: number | string = thisYear() + 10) =>
  range(from, to).map(year => `${year}年`)

export const buildMonthLabels = (from: number | string = 1, to: number | string = 12) =>
  buildPaddedLabels(from, to, '月')

/** `month` counts from 1. */
export const daysInMonth = (year: number, month: number) => new Date(year, month, 0).getDate()
