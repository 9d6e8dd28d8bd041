/*
 * Pins down the times of a visit plan: what a new one starts with by type, how begin, end and
 * length move together, what an earlier invitation turns into, and which plans are turned down.
 * Many cases share one fixed `now`, late on the last day of January, so that adding hours or days
 * crosses midnight and the end of a month.
 */
import { expect, test } from 'vitest'
import type { VisitorInvitation } from '@estate/common/api/visit/visit'
import {
  lengthText,
  newPlan,
  planAgain,
  planFields,
  planProblem,
  repeatDaysText,
  withBegin,
  withEnd,
  withLength,
  withStartTime,
  type RecurringPlan,
  type SinglePlan,
  type VisitPlan,
} from './visit-plan'

/**
 * Read as local time; slashes are also taken by engines that refuse hyphens followed by a time.
 */
const at = (text: string) => new Date(text.replace(/-/g, '/'))
const now = at('2026-01-31 22:30')

// Type 4 begins with the full hour, 22:00. Three hours on is 25, so it ends in hour 25 % 24 = 1 of
// the next day, and its period wraps as 22-1.
test.each<[string, string, string, period: string | undefined]>([
  ['1', '2026-01-31 22:30', '2026-02-01 22:30', undefined],
  ['6', '2026-01-31 22:30', '2026-01-31 23:30', undefined],
  ['4', '2026-01-31 22:00', '2026-02-01 01:59', '* * 22-1 ? * *'],
  ['5', '2026-01-31 07:00', '2026-02-07 17:59', '* * 7-17 ? * 1,2,3,4,5'],
])('a visit of type %s starts with its own times', (type, begin, end, period) => {
  const plan = newPlan(type, now)
  expect(planFields(plan)).toEqual({ timeRange: [begin, end], ...(period && { period }) })
  expect(planProblem(plan, now)).toBeUndefined()
})

// 9 + 3 = 12 stays below 24, so the end keeps the same date.
test('in the morning a helper comes on one day', () => {
  expect(planFields(newPlan('4', at('2026-05-06 09:10'))).timeRange).toEqual([
    '2026-05-06 09:00',
    '2026-05-06 12:59',
  ])
})

// Until 09:30 the next day it is 23.5 hours, rounded up to 24, which reads as one day. Until 11:00
// on the 12th it is 11 days and an hour, so 12 days.
test.each([
  ['2026-01-02 16:00', '2天'],
  ['2026-01-01 11:30', '2小时'],
  ['2026-01-02 09:30', '1天'],
  ['2026-01-02 10:00', '1天'],
  ['2026-01-12 11:00', '12天'],
  ['2026-01-01 10:00', '0小时'],
])('from ten o’clock to %s: %s', (end, length) => {
  expect(lengthText('2026-01-01 10:00', end)).toBe(length)
})

test('begin, end and length follow one another', () => {
  const plan = newPlan('1', now) as SinglePlan
  const longer = withLength(plan, '3天')
  expect(longer.passEndTime).toBe('2026-02-03 22:30')
  // Three days from 27 February, in a year without a 29th, end on 2 March.
  expect(withBegin(longer, '2026-02-27 08:00').passEndTime).toBe('2026-03-02 08:00')
  // 22:30 to 01:00 is two and a half hours and counts as 3. A later move of the begin works with
  // that rounded length, so 10:00 leads to 13:00.
  const short = withEnd(longer, '2026-02-01 01:00')
  expect(short.visitDay).toBe('3小时')
  expect(withBegin(short, '2026-02-01 10:00').passEndTime).toBe('2026-02-01 13:00')
})

test('the last hour of a day is never before the first', () => {
  const plan = newPlan('5', now) as RecurringPlan
  // The end of 17:59 sorts before 19:00 as text and moves to the last minute of that hour; it
  // doesn't sort before 17:00 and stays.
  expect(withStartTime(plan, '19:00').endTime).toBe('19:59')
  expect(withStartTime(plan, '17:00').endTime).toBe('17:59')
})

test.each<[Partial<RecurringPlan>, string]>([
  [{ periodDayOfWeek: ['1', '2', '3', '4', '5'] }, '工作日'],
  [{ periodDayOfWeek: ['6', '7'] }, '休息日'],
  [{ periodDayOfWeek: ['1', '7'] }, '周一、周日'],
  [{ frequency: '2', periodDayOfMonth: ['1', '31'] }, '1号、31号'],
])('repeated %o: %s', (changes, text) => {
  expect(repeatDaysText({ ...(newPlan('5', now) as RecurringPlan), ...changes })).toBe(text)
})

const earlier = (passBeginTime: string, passEndTime: string, period?: string) =>
  ({ passBeginTime, passEndTime, period }) as VisitorInvitation

// The visit begun yesterday isn't over, but a plan may not begin before today, so its two hours
// are counted from now. From 1 to 31 March is 30 days, which from 31 January leads to 2 March.
test.each<[string, VisitorInvitation, [string, string]]>([
  [
    'over: the same length from now on',
    earlier('2026-01-01 10:00:00', '2026-01-01 12:00:00'),
    ['2026-01-31 22:30', '2026-02-01 00:30'],
  ],
  [
    'not over: as it was',
    earlier('2026-01-31 10:00:00', '2026-02-02 12:00:00'),
    ['2026-01-31 10:00', '2026-02-02 12:00'],
  ],
  [
    'begun yesterday: the same length from now on',
    earlier('2026-01-30 23:00:00', '2026-02-01 01:00:00'),
    ['2026-01-31 22:30', '2026-02-02 00:30'],
  ],
  [
    'recurring: as many days from today on',
    earlier('2025-03-01 07:00:00', '2025-03-31 17:59:00', '* * 7-17 1,15 * ?'),
    ['2026-01-31 07:00', '2026-03-02 17:59'],
  ],
  [
    'over midnight: still until the next day',
    earlier('2026-01-20 22:00:00', '2026-01-21 01:59:00', '* * 22-1 ? * *'),
    ['2026-01-31 22:00', '2026-02-01 01:59'],
  ],
])('applying again, %s', (_name, invitation, timeRange) => {
  const plan = planAgain(invitation, now)!
  expect(planFields(plan)).toEqual({
    timeRange,
    ...(invitation.period && { period: invitation.period }),
  })
  expect(planProblem(plan, now)).toBeUndefined()
})

/**
 * Lays the changes over a new plan without working out the rest again, so fields can contradict
 * one another.
 */
const changed = (type: string, changes: object) => ({ ...newPlan(type, now), ...changes }) as VisitPlan

// Type 5 starts with weekdays only, so frequency 2 finds no day of the month. Type 4 ends at
// 01:59, which on a single date comes before its begin at 22:00.
test.each([
  ['no weekday', changed('4', { frequency: '1', periodDayOfMonth: ['3'] }), '重复不能为空'],
  ['no day of the month', changed('5', { frequency: '2' }), '重复不能为空'],
  ['from yesterday', changed('5', { startDate: '2026-01-30' }), '开始时间不能早于当天'],
  ['ends before it begins', changed('5', { endDate: '2026-01-30' }), '结束时间不能早于开始时间'],
  ['over midnight on one day', changed('4', { endDate: '2026-01-31' }), '结束时间不能早于开始时间'],
  ['no time at all', changed('1', { passEndTime: '2026-01-31 22:30' }), '结束时间不能早于开始时间'],
  ['earlier today', changed('1', { passBeginTime: '2026-01-31 08:00' }), undefined],
])('%s: %s', (_name, plan, problem) => {
  expect(planProblem(plan, now)).toBe(problem)
})
