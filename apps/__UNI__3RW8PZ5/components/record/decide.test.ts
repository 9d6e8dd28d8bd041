/*
 * Checks the two ends of a decision: how far `returnToList` goes back over the real page stack,
 * and which answers `decide` treats as settled. The page is a stub, while the navigation and
 * toasts are real.
 */
import { host } from '@platform/host'
import { open, pageStack, setPageTable, start } from '@platform/navigation'
import type { Page } from '@platform/page'
import { beforeEach, expect, test, vi } from 'vitest'
import { shownToast } from '@platform/toast'
import { makeEstateResult } from '@estate/common/api/request'
import { decide, returnToList } from './decide'

const page = {
  isGone: false,
  route: 'pages/refuse',
  loading: (work: Promise<unknown>) => work,
  close: vi.fn((_delay: number, way: number | (() => void)) => typeof way === 'number' || way()),
} as unknown as Page

beforeEach(() => {
  vi.mocked(page.close).mockClear()
  const pages = ['pages/list', 'pages/detail', 'pages/refuse', 'pages/call'].map(path => ({ path }))
  setPageTable({ pages, tabs: [], component: () => ({}) })
})

// In the third row a call lies on top, but steps count from the page itself: index 2 less index 0
// gives 2, not 3.
test.each([
  [['list', 'detail', 'refuse'], 2],
  [['list', 'refuse'], 1],
  [['list', 'detail', 'refuse', 'call'], 2],
  [['detail', 'refuse'], undefined],
])('a decision over %o ends %s pages back, or with the host', ([first, ...others], steps) => {
  const sent = vi.spyOn(host, 'sendEvent').mockReturnValue()
  start(`pages/${first}`)
  others.forEach(name => open(`pages/${name}`))
  expect(pageStack()).toHaveLength(others.length + 1)
  returnToList(page, 'list')
  expect(vi.mocked(page.close).mock.calls).toEqual([[0, steps ?? expect.any(Function)]])
  expect(sent.mock.calls.map(([name]) => name)).toEqual(steps ? [] : ['close'])
})

test.each([
  ['a success', makeEstateResult('', undefined, true), '审核通过', true],
  ['somebody else was faster', makeEstateResult('该申请已处理', 2), '该申请已处理', true],
  ['a refusal', makeEstateResult('没有权限', 1), '没有权限', false],
])('%s', async (_name, answer, message, isDecided) => {
  const delay = await decide(page, Promise.resolve(answer), '审核通过')
  // Compared with undefined, since a delay of 0 would also mean decided.
  expect([shownToast.value?.text, delay !== undefined]).toEqual([message, isDecided])
})
