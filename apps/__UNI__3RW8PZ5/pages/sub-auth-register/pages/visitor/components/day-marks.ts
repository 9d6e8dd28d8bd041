import { reactive } from 'vue'
import { WeekdayCode } from '@estate/common/dictionaries'
import type { VisitPlan } from '../home/visit-plan'

export interface DayMark {
  name: string
  value: string
  checked: boolean
}

const marks = (days: [name: string, value: string][]): DayMark[] =>
  days.map(([name, value]) => ({ name, value, checked: false }))

/** The days to choose from, with the marks that all recurring visits of a form share. */
export const newDayMarks = () =>
  reactive({
    week: marks(Object.entries(WeekdayCode)),
    month: marks(Array.from({ length: 31 }, (_, index) => [`${index + 1}`, `${index + 1}`])),
  })

export type DayMarks = ReturnType<typeof newDayMarks>

export const marked = (days: DayMark[]) => days.filter(({ checked }) => checked).map(({ value }) => value)

/** Marks the days of a plan, too. */
export function markDays({ week, month }: DayMarks, plan: VisitPlan) {
  if (!('frequency' in plan)) return
  for (const day of week) day.checked ||= plan.periodDayOfWeek.includes(day.value)
  for (const day of month) day.checked ||= plan.periodDayOfMonth.includes(day.value)
}
