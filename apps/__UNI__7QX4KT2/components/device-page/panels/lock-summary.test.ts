/*
 * Checks the alarm line for several forms of time and the battery text of both summaries,
 * including their fallbacks.
 */
import { expect, it } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { alarmLine, doorSummary, pushPullSummary } from './lock-summary'

it('writes the latest alarm with its time', () => {
  expect(alarmLine('门未关好', '2026-03-02 08:05:09')).toBe('08:05 门未关好')
  // Eight characters keep the seconds; the default of five cuts them off.
  expect(alarmLine('门未关好', new Date(2026, 2, 2, 18, 5, 9).getTime(), 8)).toBe('18:05:09 门未关好')
  expect(alarmLine('门未关好', '2026/3/2 8:05:09')).toBe('08:05 门未关好')
  expect(alarmLine(undefined, '2026-03-02 08:05:09')).toBe('暂无告警消息记录')
})

it('knows the charge of the battery', () => {
  const charge = { value: 'medium', enumList: [{ value: 'medium', text: '中' }] } as DataPoint
  const battery = ({ rows }: ReturnType<typeof doorSummary>) => rows[0]!.value
  // With no record the door lock falls back to medium, the push-pull lock to '低'.
  expect(battery(doorSummary())).toBe('中')
  expect(battery(doorSummary({ batteryState: 'poweroff' }))).toBe('电量即将耗尽')
  expect(battery(pushPullSummary({}, charge))).toBe('中')
  expect(battery(pushPullSummary())).toBe('低')
})
