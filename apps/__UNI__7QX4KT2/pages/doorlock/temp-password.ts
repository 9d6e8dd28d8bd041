import { minuteOf } from '@platform/dates'
import { toggled } from '@platform/selection'
import type { TempPasswordRequest } from '@home/api/lock'
import { dayTimeWheels, numberRows } from '@home/components/cus-picker-view/number-rows'
import { credentialTypes } from './credentials'

/** A temporary password as the user fills it in. Moments are "YYYY-MM-DD HH:mm". */
export interface TempPasswordForm {
  passwordContent: string
  passwordName: string
  effectiveTime: string
  expirationTime: string
  /** Valid at weekly times; otherwise for a number of uses. */
  isRepeated: boolean
  periodStart: string
  periodEnd: string
  /** "1" Monday to "7" Sunday, in this order. */
  weekendDays: string[]
  repeatCount: string
}

export const thisMinute = () => minuteOf(Date.now())

export const newTempPassword = (): TempPasswordForm => ({
  passwordContent: '',
  passwordName: '',
  effectiveTime: thisMinute(),
  expirationTime: '',
  isRepeated: false,
  periodStart: thisMinute().slice(11),
  periodEnd: '',
  weekendDays: [],
  repeatCount: '',
})

/** Seven digits that nobody can foresee, for when the cloud gives none. */
export function randomCode(): string {
  const limit = 10_000_000
  const [number] = crypto.getRandomValues(new Uint32Array(1))
  // Numbers above the last whole round would make some codes more likely.
  return number! < 429 * limit ? String(number! % limit).padStart(7, '0') : randomCode()
}

export const toggleDay = (days: string[], day: string) => toggled(days, day).sort()

export const isUseCount = (text: string) => /^[1-9]\d?$/.test(text)

/** Why a password can't be sent; nothing when it can. */
export function whyIncomplete(form: TempPasswordForm): string | undefined {
  const { passwordContent, isRepeated } = form
  if (!passwordContent) return '请输入临时密码'
  if (!/^\d{7}$/.test(passwordContent)) return '请输入7位阿拉伯数字'
  if (!form.effectiveTime) return '请选择生效时间'
  if (!form.expirationTime) return '请选择失效时间'
  if (isRepeated && !form.periodStart) return '请选择时间段开始'
  if (isRepeated && !form.periodEnd) return '请选择时间段结束'
  if (isRepeated && !form.weekendDays.length) return '请选择重复星期'
  if (!isRepeated && !form.repeatCount) return '请输入使用次数'
  return undefined
}

export function toRequest(deviceId: string, form: TempPasswordForm): TempPasswordRequest {
  const { passwordContent, passwordName, effectiveTime, expirationTime, isRepeated } = form
  const { periodStart, periodEnd, weekendDays, repeatCount } = form
  return {
    deviceId,
    passwordType: credentialTypes.temporary,
    passwordContent,
    passwordName: passwordName || null,
    effectiveTime: `${effectiveTime}:00`,
    expirationTime: `${expirationTime}:00`,
    isRepeated,
    ...(isRepeated ? { periodStart, periodEnd, weekendDays } : { repeatCount }),
  }
}

const yearCount = 10

/** Wheels for a moment within ten years from a first one. */
export function momentWheels(firstYear: number) {
  const years = Array.from({ length: yearCount }, (_, index) => String(firstYear + index))
  const columns = ([year = 0, month = 0]: number[]) => {
    const dayCount = new Date(firstYear + year, month + 1, 0).getDate()
    return [years, numberRows(1, 12), numberRows(1, dayCount), ...dayTimeWheels]
  }
  return {
    columns,
    positionOf(moment: string) {
      const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = moment.split(/\D/).map(Number)
      return [year - firstYear, month - 1, day - 1, hour, minute]
    },
    momentAt(position: number[]) {
      const [year, month, day, hour, minute] = columns(position).map(
        (rows, column) => rows[position[column]!],
      )
      return `${year}-${month}-${day} ${hour}:${minute}`
    },
  }
}
