import { momentOf } from '@platform/days'

export type DateValue = Date | string | number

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

const layouts = {
  YM: 'yyyy-MM',
  YD: 'yyyy-MM-dd',
  Ym: 'yyyy-MM-dd hh:mm',
  Ys: 'yyyy-MM-dd hh:mm:ss',
  hm: 'hh:mm',
  hs: 'hh:mm:ss',
}

/** The present or a given moment in one of the usual layouts. */
export const getDateString = (kind: keyof typeof layouts = 'Ym', value: Date | number = new Date()) =>
  formatDate(value, layouts[kind])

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
