import { twoDigits } from '@platform/dates'

const row = (number: number, unit: string) => ({
  text: number + unit,
  value: twoDigits(number),
})

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

/** Wheels for year and month on a month, "YYYY-MM", which is at the latest the present one. */
export function monthWheels(month: string, now: string) {
  const [thisYear, thisMonth] = now.split('-').map(Number) as [number, number]
  const values = (month > now ? now : month || now).split('-')
  const lastMonth = Number(values[0]) === thisYear ? thisMonth : 12
  return {
    columns: [
      range(2000, thisYear).map(year => row(year, '年')),
      range(1, lastMonth).map(number => row(number, '月')),
    ],
    values,
  }
}
