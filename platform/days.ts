export interface Day<Row> {
  /** "YYYY-MM-DD" */
  day: string
  rows: Row[]
}

/** A part of a date, a time or a length: whole, and with a zero before a single digit. */
export const twoDigits = (part: number) => String(Math.floor(part)).padStart(2, '0')

type Time = number | string | undefined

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
  const date = new Date(stamp)
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(twoDigits).join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')}`
}

/** The same to the minute. */
export const minuteOf = (time: Time) => momentOf(time).slice(0, 16)

/** The day of it alone. */
export const dayOf = (time: Time) => momentOf(time).slice(0, 10)

/** The time of day of it, "HH:mm:ss" or "HH:mm", whatever signs stand in its date. */
export const clockOf = (time: Time) => (/\d+(:\d\d)+/.exec(momentOf(time))?.[0] ?? '').replace(/^\d:/, '0$&')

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
