import { twoDigits } from '@platform/dates'

/** The days of a month ("YYYY-MM") as a calendar shows them, Monday first; empty where another month's would stand. */
export function monthCells(month: string): string[] {
  const [year, number] = month.split('-').map(Number) as [number, number]
  const before = (new Date(year, number - 1, 1).getDay() + 6) % 7
  const count = new Date(year, number, 0).getDate()
  return [
    ...Array<string>(before).fill(''),
    ...Array.from({ length: count }, (_, index) => `${month}-${twoDigits(index + 1)}`),
  ]
}

export function otherMonth(month: string, step: number): string {
  const [year, number] = month.split('-').map(Number) as [number, number]
  const date = new Date(year, number - 1 + step, 1)
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}`
}
