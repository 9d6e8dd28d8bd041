/*
 * Checks the day titles, the times and the unread ids drawn from one log page.
 */
import { expect, it, vi } from 'vitest'
import { logEntries, unreadIds } from './log-entries'

it('writes days and times, and knows what nobody has read', () => {
  // Months count from 0, so this is 2 March; without a fixed clock "今天" would depend on the day of
  // the run.
  vi.useFakeTimers({ now: new Date(2026, 2, 2, 12) })
  const entry = (id: string, readStatus?: boolean, createTime = '2026-03-02 08:05:09') => ({
    id,
    recordInfo: '门未关好',
    createTime,
    readStatus,
  })
  // Entry 2 has no `readStatus` and counts as unread.
  const page = {
    total: 3,
    subData: [
      { date: '2026-03-02', dataList: [entry('1', true), entry('2')] },
      { date: '2026/2/28', dataList: [entry('3', false, '2026/2/28 08:05:09')] },
      { date: '2026-02-27', dataList: [] },
    ],
  }
  expect(logEntries(page).map(({ dayTitle, time }) => `${dayTitle} ${time}`)).toEqual([
    '今天 08:05:09',
    '今天 08:05:09',
    '02月28日 08:05:09',
  ])
  expect(unreadIds(page)).toEqual(['2', '3'])
  vi.useRealTimers()
})
