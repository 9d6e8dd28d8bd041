import { dayOf, daysInMonth, momentOf } from '@platform/dates'

type Day = [year: number, month: number, day: number]

const readDay = (text: string) => dayOf(text).split('-').map(Number) as Day

/** A day by itself begins at midnight. */
const withTime = (text: string) => `${momentOf(text)} 00:00:00`.slice(0, 19)

/** Whole months and single days that a span of days is billed as. */
function billedTime([year1, month1, day1]: Day, [year2, month2, day2]: Day): [months: number, days: number] {
  const months = 12 * (year2 - year1) + month2 - month1
  const endsWithMonth = day2 === daysInMonth(year2, month2)
  if (endsWithMonth && day1 === 1) return [months + 1, 0]
  if (endsWithMonth && day1 === daysInMonth(year1, month1)) return months ? [months, 0] : [0, 1]
  if (day2 >= day1) return [months, day2 - day1 + 1]
  if (day2 === day1 - 1) return [months, 0]
  return [months - 1, daysInMonth(year2, month2 - 1) - day1 + day2 + 1]
}

export const isFree = ({ ruleType }: { ruleType?: string }) => String(ruleType) === '1'

/** Some months' rent, to the cent. */
export const rentOf = (months: number | string = 0, monthlyRent: number | string = 0) =>
  Math.round(Number(months) * Math.round(Number(monthlyRent) * 100)) / 100

/**
 * What parking costs from the first to the last day, in yuan with two decimals: whole months at the monthly rent,
 * each further day at a thirtieth of it.
 */
export function calculateParkingFee(start = '', end = '', monthlyRent: number | string = 0): string {
  if (!start || !end || withTime(end) < withTime(start)) return '0.00'
  const [months, days] = billedTime(readDay(start), readDay(end))
  // Whole numbers until the one division, so that half a cent is exactly that.
  const rent = Math.round(Number(monthlyRent) * 10_000) || 0
  return (Math.round((rent * (30 * months + days)) / 3000) / 100).toFixed(2)
}

/** Months between the old and the new end of a validity, for extensions that don't say how many they ask for. */
export function countExtensionMonths(start?: string, end?: string): number | '' {
  if (!start || !end) return ''
  const [year1, month1, day1] = readDay(start)
  const [year2, month2, day2] = readDay(end)
  const isWhole = day2 - day1 + 1 === daysInMonth(year2, month2)
  return 12 * (year2 - year1) + month2 - month1 + Number(isWhole)
}
