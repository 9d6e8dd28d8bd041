/*
 * Follows a temporary password from form to request: which gap is reported first, which fields are
 * sent, and how the picker wheels translate a moment. The two forms below differ in their way of
 * use, by count or by weekly times.
 */
import { expect, it, test } from 'vitest'
import {
  isUseCount,
  momentWheels,
  newTempPassword,
  randomCode,
  toggleDay,
  toRequest,
  whyIncomplete,
} from './temp-password'

const limited = {
  ...newTempPassword(),
  passwordContent: '0123456',
  effectiveTime: '2026-03-02 08:00',
  expirationTime: '2026-03-03 08:00',
  repeatCount: '5',
}
const repeated = {
  ...limited,
  isRepeated: true,
  periodStart: '14:00',
  periodEnd: '16:00',
  weekendDays: ['5'],
}

// Each row spoils one field of a complete form, as only the first reason found is returned.
test.each([
  [limited, undefined],
  [repeated, undefined],
  [{ ...limited, passwordContent: '' }, '请输入临时密码'],
  [{ ...limited, passwordContent: '123456' }, '请输入7位阿拉伯数字'],
  [{ ...limited, passwordContent: '12345a7' }, '请输入7位阿拉伯数字'],
  [{ ...limited, expirationTime: '' }, '请选择失效时间'],
  [{ ...limited, repeatCount: '' }, '请输入使用次数'],
  [{ ...repeated, periodEnd: '' }, '请选择时间段结束'],
  [{ ...repeated, weekendDays: [] }, '请选择重复星期'],
])('%j: %s', (form, reason) => expect(whyIncomplete(form)).toBe(reason))

it('sends only what belongs to the way of use', () => {
  // Seconds are appended to both moments, and the empty name goes out as null.
  const common = {
    deviceId: '1',
    passwordType: '3',
    passwordContent: '0123456',
    passwordName: null,
    effectiveTime: '2026-03-02 08:00:00',
    expirationTime: '2026-03-03 08:00:00',
  }
  expect(toRequest('1', limited)).toEqual({ ...common, isRepeated: false, repeatCount: '5' })
  expect(toRequest('1', repeated)).toEqual({
    ...common,
    isRepeated: true,
    periodStart: '14:00',
    periodEnd: '16:00',
    weekendDays: ['5'],
  })
})

it('takes whole numbers of uses, orders the days, and makes codes of seven digits', () => {
  expect(['1', '99', '0', '05', 'a', ''].filter(isUseCount)).toEqual(['1', '99'])
  // Days are toggled one by one from an empty list and sorted after each, so the order of tapping
  // doesn't matter.
  expect(['3', '1', '7'].reduce(toggleDay, [] as string[])).toEqual(['1', '3', '7'])
  expect(randomCode()).toMatch(/^\d{7}$/)
})

it('turns wheels into moments and back', () => {
  const { columns, positionOf, momentAt } = momentWheels(2026)
  // The position is [2, 1, 28, 23, 5]; 2028 is a leap year, so the day wheel has 29 rows and index
  // 28 exists.
  const position = positionOf('2028-02-29 23:05')
  expect([momentAt(position), columns(position)[2]!.length]).toEqual(['2028-02-29 23:05', 29])
})
