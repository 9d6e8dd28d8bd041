import { dayOf, minuteOf, padNumber } from '@platform/dates'
import type { VisitorInvitation } from '@estate/common/api/visit/visit'
import { buildVisitPeriod, parseCron, type CronPeriod } from '@estate/utils/cron'

/** One visit, its times to the minute. */
export interface SinglePlan {
  passBeginTime: string
  passEndTime: string
  /** How long it takes: "2天" or "3小时". */
  visitDay: string
}

/** Visits that recur between two dates. */
export interface RecurringPlan extends CronPeriod {
  startDate: string
  endDate: string
}

export type VisitPlan = SinglePlan | RecurringPlan

const hour = 3_600_000
const day = 24 * hour

const toTime = (text: string) => new Date(text.replace(/-/g, '/')).getTime()
/** Whole days of the calendar, whatever the clocks do between them. */
const addDays = (from: Date, days: number) =>
  dayOf(new Date(from.getFullYear(), from.getMonth(), from.getDate() + days))
const daysBetween = (from: string, to: string) =>
  Math.round((toTime(to.slice(0, 10)) - toTime(from.slice(0, 10))) / day)

export const recurs = (visitorType: string) => ['4', '5'].includes(visitorType)
export const isRecurring = (plan: VisitPlan): plan is RecurringPlan => 'frequency' in plan

/** Parts of an hour, and of a day from the first on, count as whole. */
export function lengthText(begin: string, end: string): string {
  const length = toTime(end) - toTime(begin)
  if (length >= day) return `${Math.ceil(length / day)}天`
  const hours = Math.ceil(length / hour)
  return hours === 24 ? '1天' : `${hours}小时`
}

const singlePlan = (begin: string, end: string): SinglePlan => ({
  passBeginTime: begin,
  passEndTime: end,
  visitDay: lengthText(begin, end),
})

/** What a visit of the type starts with. `weekdays` are those marked so far. */
export function newPlan(visitorType: string, now: Date, weekdays: string[] = []): VisitPlan {
  const today = dayOf(now)
  const days = { periodDayOfWeek: [], periodDayOfMonth: [], startDate: today }
  if (visitorType === '4') {
    const last = now.getHours() + 3
    return {
      ...days,
      frequency: '0',
      startTime: `${padNumber(now.getHours())}:00`,
      endTime: `${padNumber(last % 24)}:59`,
      endDate: addDays(now, last < 24 ? 0 : 1),
    }
  }
  if (visitorType === '5')
    return {
      ...days,
      frequency: '1',
      startTime: '07:00',
      endTime: '17:59',
      periodDayOfWeek: [...new Set([...weekdays, '1', '2', '3', '4', '5'])].sort(),
      endDate: addDays(now, 7),
    }
  return singlePlan(minuteOf(now), minuteOf(now.getTime() + (visitorType === '1' ? day : hour)))
}

/** A new begin moves the end: the length stays. */
export function withBegin({ visitDay }: SinglePlan, passBeginTime: string): SinglePlan {
  const unit = visitDay.endsWith('天') ? day : hour
  const passEndTime = minuteOf(toTime(passBeginTime) + parseInt(visitDay, 10) * unit)
  return { passBeginTime, passEndTime, visitDay }
}

export const withEnd = ({ passBeginTime }: SinglePlan, passEndTime: string) =>
  singlePlan(passBeginTime, passEndTime)

export const withLength = (plan: SinglePlan, visitDay: string) =>
  withBegin({ ...plan, visitDay }, plan.passBeginTime)

/** The hours of a day, by their first or last minute. */
export const hourTexts = (minutes: '00' | '59', from = 0) =>
  Array.from({ length: 24 - from }, (_, index) => `${padNumber(from + index)}:${minutes}`)

/** The last hour is never before the first. */
export const withStartTime = (plan: RecurringPlan, startTime: string): RecurringPlan => ({
  ...plan,
  startTime,
  endTime: plan.endTime < startTime ? startTime.replace(':00', ':59') : plan.endTime,
})

const weekNames = ['', '周一', '周二', '周三', '周四', '周五', '周六', '周日']
const usualWeeks: Record<string, string> = {
  '1,2,3,4,5': '工作日',
  '6,7': '休息日',
  '1,2,3,4,5,6,7': '每天',
}

export function repeatDaysText({ frequency, periodDayOfWeek, periodDayOfMonth }: RecurringPlan): string {
  if (frequency === '2') return periodDayOfMonth.map(day => `${day}号`).join('、')
  return usualWeeks[periodDayOfWeek.join()] ?? periodDayOfWeek.map(day => weekNames[Number(day)]).join('、')
}

/** The times of an earlier invitation, if it has any; from today or from now on if they can't be asked for again. */
export function planAgain(invitation: VisitorInvitation, now: Date): VisitPlan | undefined {
  const { period, passBeginTime, passEndTime } = invitation
  const [begin, end] = [minuteOf(passBeginTime), minuteOf(passEndTime)]
  if (!begin || !end) return undefined
  if (period)
    return { ...parseCron(period), startDate: dayOf(now), endDate: addDays(now, daysBetween(begin, end)) }
  const length = toTime(end) - toTime(begin)
  const isPast = toTime(end) < now.getTime() || begin < dayOf(now)
  return isPast ? singlePlan(minuteOf(now), minuteOf(now.getTime() + length)) : singlePlan(begin, end)
}

/** Begin and end of the whole window. */
const windowOf = (plan: VisitPlan): [begin: string, end: string] =>
  isRecurring(plan)
    ? [`${plan.startDate} ${plan.startTime}`, `${plan.endDate} ${plan.endTime}`]
    : [plan.passBeginTime, plan.passEndTime]

/** What is wrong with the times, or nothing. A begin earlier today is none. */
export function planProblem(plan: VisitPlan, now: Date): string | undefined {
  if (isRecurring(plan)) {
    const { frequency, periodDayOfWeek, periodDayOfMonth } = plan
    const days = { '': [''], '0': [''], '1': periodDayOfWeek, '2': periodDayOfMonth }[frequency]
    if (!days.length) return '重复不能为空'
  }
  const [begin, end] = windowOf(plan)
  if (begin.slice(0, 10) < dayOf(now)) return '开始时间不能早于当天'
  return end > begin ? undefined : '结束时间不能早于开始时间'
}

/** The times as the services take them. */
export const planFields = (plan: VisitPlan) => ({
  timeRange: windowOf(plan),
  ...(isRecurring(plan) && { period: buildVisitPeriod(plan) }),
})
