import type { AccountRole } from './account-role'

/** The first run of 11 digits with only its begin and end shown; any other text as it is. */
export const maskNumber = (telephone: string, [begin, end]: AccountRole<unknown>['shownDigits']) =>
  telephone.replace(
    /\d{11}/,
    number => number.slice(0, begin) + '*'.repeat(11 - begin - end) + number.slice(-end),
  )

/** Why the account can't change to a number. */
export function numberProblem(typed: string, present: string): string {
  if (!/^1[345789]\d{9}$/.test(typed)) return '请输入正确的手机号码'
  return typed === present ? '与当前手机号一致，请确认' : ''
}

export const grouped = (number: string) => number.replace(/^(\d{3})(\d{4})/, '$1 $2 ')
