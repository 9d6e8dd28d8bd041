import { buildMonthLabels, buildPaddedLabels, buildYearLabels, daysInMonth, padNumber } from '@platform/dates'

/** Year, month and day. */
export type Day = [year: number, month: number, day: number]

/** Reads "YYYY-MM-DD…"; nothing for an empty text. */
export const readDay = (text: string): Day | undefined =>
  text ? [Number(text.slice(0, 4)), Number(text.slice(5, 7)), Number(text.slice(8, 10))] : undefined

export const dayText = ([year, month, day]: Day) => [year, padNumber(month), padNumber(day)].join('-')

interface Row {
  text: string
  value: number
}

export interface DayWheels {
  columns: Row[][]
  values: Day
}

const toRows = (labels: string[]): Row[] => labels.map(text => ({ text, value: parseInt(text, 10) }))

/** The wanted row, or the first one where there is none. */
const settle = (rows: Row[], wanted?: number) =>
  (rows.find(({ value }) => value === wanted) ?? rows[0])?.value ?? 0

/**
 * The rows of the three wheels for a wanted day, and the day on which they come to stand: rows lie between the
 * bounds, and a wheel without the wanted row goes to its first. Without bounds: ten years from this one.
 */
export function dayWheels(wanted?: Day, min?: Day, max?: Day): DayWheels {
  const years = toRows(buildYearLabels(min?.[0], max?.[0]))
  const year = settle(years, wanted?.[0])
  const isFirstYear = year === min?.[0]
  const isLastYear = year === max?.[0]

  const months = toRows(buildMonthLabels(isFirstYear ? min[1] : 1, isLastYear ? max[1] : 12))
  const month = settle(months, wanted?.[1])
  const first = isFirstYear && month === min[1] ? min[2] : 1
  const last = isLastYear && month === max[1] ? max[2] : daysInMonth(year, month)

  const days = toRows(buildPaddedLabels(first, last, '日'))
  return { columns: [years, months, days], values: [year, month, settle(days, wanted?.[2])] }
}
