import { type DateValue, dayOf, daysInMonth, toDate } from '@platform/dates'

/**
 * Last day of a term of whole months that begins on the start date. A term that would begin past the end of its
 * last month runs to that month's end.
 */
export function addMonthsMinusOneDay(months: number | string, start: DateValue): string {
  if (!months || !start) return ''
  const date = toDate(start)
  const day = date.getDate()
  const target = new Date(date.getFullYear(), date.getMonth() + Number(months), 1)
  const length = daysInMonth(target.getFullYear(), target.getMonth() + 1)
  target.setDate(day - 1 > length || day === length ? length : day - 1)
  return dayOf(target)
}

/** The same day some months later. A day that the month lacks runs on into the next: 31 January + 1 = 3 March. */
export function addCalendarMonths(months: number, start: DateValue): string {
  const date = toDate(start)
  return dayOf(new Date(date.getFullYear(), date.getMonth() + months, date.getDate()))
}

/**
 * New end of a pass that ends on the given day: the same day, or the month's last where it is shorter. A pass that
 * ends on a first gets whole months.
 */
export function addPassMonths(months: number, end?: DateValue): string {
  if (!months || !end) return ''
  const date = toDate(end)
  const [year, month, day] = [date.getFullYear(), date.getMonth() + months, date.getDate()]
  const last = daysInMonth(year, month + 1)
  return dayOf(new Date(year, month, day === 1 ? 0 : Math.min(day, last)))
}
