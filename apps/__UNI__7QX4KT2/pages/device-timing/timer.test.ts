/*
 * Checks the reason that whyIncomplete gives for each kind of unfinished timer, and the period
 * that a new timer starts with.
 */
import { expect, it, test, vi } from 'vitest'
import { newTimer, whyIncomplete } from './timer'

const owner = { deviceType: 'device', deviceId: '1' } as const
const chosen = [{ dpid: 1, value: true, checked: true }]
const loop = { ...newTimer('loop', owner), fromTime: '08:00:00', toTime: '09:00:00' }

// The period has 3600 seconds: 1800 + 1800 just fits, while 2400 + 1800 = 4200 is too long.
test.each([
  [{ openTime: 1800, closeTime: 1800 }, undefined],
  [{ openTime: 2400, closeTime: 1800 }, '循环单元时长不能大于定时总时长'],
  [{ openTime: 1800 }, '请设置关闭时长'],
  [{ closeTime: 1800 }, '请设置开启时长'],
  [{ toTime: '08:00:00' }, '结束时间必须大于开始时间'],
])('a loop from eight to nine with %j: %s', (changes, reason) => {
  expect(whyIncomplete({ ...loop, ...changes }, chosen)).toBe(reason)
})

it('wants something to switch', () => {
  expect(whyIncomplete(newTimer('time', owner), [{ ...chosen[0]!, checked: false }])).toBe('请设置执行开关')
})

it('has no period across midnight', () => {
  // The clock is fixed so that an hour later falls past midnight, where the end becomes the
  // smaller time.
  vi.useFakeTimers({ now: new Date(2026, 2, 2, 23, 30, 5) })
  const timer = newTimer('random', owner)
  expect([timer.fromTime, timer.toTime]).toEqual(['23:30:05', '00:30:05'])
  expect(whyIncomplete(timer, chosen)).toBe('结束时间必须大于开始时间')
  vi.useRealTimers()
})
