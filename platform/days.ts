export interface Day<Row> {
  /** "YYYY-MM-DD" */
  day: string
  rows: Row[]
}

/** A part of a date, a time or a length: whole, and with a zero before a single digit. */
export const twoDigits = (part: number) => String(Math.floor(part)).padStart(2, '0')

/** The local day of a time stamp, or of a text that begins with its date; empty for a record without a time. */
export function dayOf(time: number | string | undefined): string {
  if (!time) return ''
  if (typeof time === 'string') return time.slice(0, 10)
  const date = new Date(time)
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** The same with the time of day: "YYYY-MM-DD HH:mm:ss". */
export function momentOf(time: number | string | undefined): string {
  if (!time) return ''
  if (typeof time === 'string') return time.replace('T', ' ').slice(0, 19)
  const date = new Date(time)
  return `${dayOf(time)} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')}`
}

/** Rows under their days, both in the order in which they come: `byDay(log.rows.value, entry => entry.createTime)`. */
export function byDay<Row>(rows: Row[], timeOf: (row: Row) => number | string | undefined): Day<Row>[] {
  const days = new Map<string, Day<Row>>()
  for (const row of rows) {
    const day = dayOf(timeOf(row))
    const entry = days.get(day)
    if (entry) entry.rows.push(row)
    else days.set(day, { day, rows: [row] })
  }
  return [...days.values()]
}
