/** The daily hours and the days of a recurring visit. */
export interface CronPeriod {
  startTime: string
  endTime: string
  /** "0" every day, "1" days of the week, "2" days of the month. */
  frequency: '' | '0' | '1' | '2'
  /** "1" = Monday … "7" = Sunday. */
  periodDayOfWeek: string[]
  periodDayOfMonth: string[]
}

const isOpen = (field: string) => /[*?]/.test(field)

/** Reads a period text: "* * 7-17 ? * 1,2,3" = on three weekdays from 07:00 to 17:59. */
export function parseCron(text?: string | null): CronPeriod {
  const period: CronPeriod = {
    startTime: '',
    endTime: '',
    frequency: '',
    periodDayOfWeek: [],
    periodDayOfMonth: [],
  }
  if (!text) return period
  const [, , hours = '*', monthDays = '*', , weekDays = '*'] = text.split(' ')
  const [first = '', last] = (hours === '*' ? '0-23' : hours).split('-')
  period.startTime = `${first.padStart(2, '0')}:00`
  period.endTime = `${(last || '23').padStart(2, '0')}:59`
  period.frequency = '0'
  if (!isOpen(monthDays)) {
    period.frequency = '2'
    period.periodDayOfMonth = monthDays.split(',')
  } else if (!isOpen(weekDays)) {
    period.frequency = '1'
    period.periodDayOfWeek = weekDays.split(',')
  }
  return period
}

/** The period text of a plan; `parseCron` reads it. */
export function buildVisitPeriod(plan: CronPeriod): string {
  const { frequency, startTime, endTime, periodDayOfWeek, periodDayOfMonth } = plan
  const hours = [startTime, endTime].map(time => Number(time.slice(0, 2))).join('-')
  const monthDays = frequency === '2' ? periodDayOfMonth.join() : '?'
  const weekDays = { '': '?', '0': '*', '1': periodDayOfWeek.join(), '2': '?' }[frequency]
  return ['*', '*', hours, monthDays, '*', weekDays].join(' ')
}

const weekNames = ['', '一', '二', '三', '四', '五', '六', '日']
const usualWeeks = new Map([
  ['1,2,3,4,5', '每个工作日'],
  ['6,7', '每个休息日'],
  ['1,2,3,4,5,6,7', '每天'],
])

/** "每周 一、三、五 08:00-17:59"; nothing for an empty period. */
export function cronToDesc(text?: string | null): string | undefined {
  const { startTime, endTime, frequency, periodDayOfWeek, periodDayOfMonth } = parseCron(text)
  const days = {
    '': undefined,
    '0': '每天',
    '1':
      usualWeeks.get(periodDayOfWeek.join()) ??
      `每周 ${periodDayOfWeek.map(day => weekNames[Number(day)]).join('、')}`,
    '2': `每月 ${periodDayOfMonth.join('、')}号`,
  }[frequency]
  return days && `${days} ${startTime}-${endTime}`
}
