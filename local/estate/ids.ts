import { momentOf } from '@platform/dates'

const kinds = [
  'project',
  'department',
  'staff',
  'resident',
  'account',
  'region',
  'house',
  'space',
  'service',
  'fee',
  'device',
  'order',
  'reason',
  'building',
  'unit',
  'relation',
  'face',
  'notice',
  'visit',
  'park',
  'place',
  'rule',
  'car',
  'renovation',
  'complaint',
  'bill',
  'check',
  'payment',
  'task',
  'repair',
  'urge',
  'release',
  'intercom',
] as const

type Kind = (typeof kinds)[number]

/** These are older, and a number can hold them. */
const shortKinds: Kind[] = ['department', 'staff', 'reason', 'notice']

/** All other ids of the estate have 19 digits. */
export const makeId = (kind: Kind, number: number) =>
  `18${String(kinds.indexOf(kind)).padStart(2, '0')}${String(number).padStart(shortKinds.includes(kind) ? 6 : 15, '0')}`

let made = 0

/** For a new record of a list that others may leave: by its length, two would get the same id. */
export const newId = (kind: Kind) => makeId(kind, 10_001 + made++)

/** "2026-05-06 14:30:00" */
export const timeText = (time: number) => momentOf(time)

export const readTime = (text: unknown) => Date.parse(String(text ?? '').replace(' ', 'T'))

/** What people call a record by: "R20260506000012" is the twelfth, made on that day. */
export const recordNumber = (prefix: string, time: number, number: number, digits = 4) =>
  prefix + timeText(time).slice(0, 10).replaceAll('-', '') + String(number).padStart(digits, '0')

export const minute = 60_000
export const hour = 60 * minute
export const day = 24 * hour

/** Whether a time lies in the period of a filter: 0 today, 1 yesterday, 2 this week, 3 this month, else any. */
export function isInPeriod(time: number, code?: number | string): boolean {
  if (code === undefined || code === '') return true
  const now = new Date()
  const [year, month, date] = [now.getFullYear(), now.getMonth(), now.getDate()]
  const monday = date - ((now.getDay() + 6) % 7)
  const start = [date, date - 1, monday, 1][Number(code)] ?? 1
  const end = Number(code) === 1 ? new Date(year, month, date).getTime() : Infinity
  return time >= new Date(year, month, start).getTime() && time < end
}
