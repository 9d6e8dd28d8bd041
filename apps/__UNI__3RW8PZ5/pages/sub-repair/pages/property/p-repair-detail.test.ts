// @vitest-environment happy-dom
import { bus } from '@platform/bus'
import { back, open, setPageTable, start } from '@platform/navigation'
import { usePage, type Page } from '@platform/page'
import { shownToast } from '@platform/toast'
import AppView from '@platform/ui/app-view.vue'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, type App } from 'vue'
import * as services from '@estate/common/api/work-order/work-order'
import { pageTable } from '@estate/router/pages'
import { makeEstateResult } from '@estate/common/api/request'
import PRepairDetail from './p-repair-detail.vue'

vi.mock('@estate/common/api/work-order/work-order')

const detail = vi.mocked(services.getWorkOrderButtonDetail)
const track = vi.mocked(services.getWorkOrderTrack)
const send = vi.mocked(services.doWorkOrderAction)

let app: App
/** The page that stands in for every other one; a test speaks to the opener through it. */
let other: Page
const OtherPage = {
  setup() {
    other = usePage()
    return () => h('p')
  },
}

/**
 * This listener stays on the bus for the whole file, so its count has to be cleared after each
 * test.
 */
const refreshed = vi.fn()
bus.on('refreshList', refreshed)
/**
 * Even with 0 it lets waiting promises settle, which is how the tests wait for an answer without
 * moving the clock.
 */
const passes = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds)
/**
 * Finds the page by its route and not by what is on top, so it can be read while another page
 * covers it.
 */
const text = () => document.querySelector('[data-route$=p-repair-detail]')!.textContent!

/**
 * Part of the name is enough. A button that isn't there makes the test fail at the click.
 */
async function tap(name: string) {
  const buttons = [...document.querySelectorAll<HTMLElement>('.dv-detail-button button')]
  buttons.find(button => button.textContent!.includes(name))!.click()
  await passes()
}

beforeEach(async () => {
  vi.useFakeTimers()
  // The answer repeats the number it was asked for, so a test can tell which order the page has
  // loaded. The track does the same in its approver's name.
  detail.mockImplementation(async ({ workOrderNo }) =>
    makeEstateResult('', { workOrderNo, workOrderStatus: 4, workOrderType: 1, buttons: [2, 3] }, true),
  )
  track.mockImplementation(async ({ workOrderNo }) => {
    const row = { approverName: `track of ${workOrderNo}`, statusValue: '', createTime: '', opinion: '' }
    return makeEstateResult('', [row], true)
  })
  send.mockResolvedValue(makeEstateResult('', undefined, true))
  setPageTable({
    pages: pageTable,
    tabs: [],
    component: path => (path.endsWith('p-repair-detail') ? PRepairDetail : OtherPage),
  })
  // The order is opened on top of a first page, so that the tests can go back from it.
  start('pages/index/index')
  app = createApp(AppView, { tabs: [] }).use(createPinia())
  app.mount(document.body.appendChild(document.createElement('div')))
  open('pages/sub-repair/pages/property/p-repair-detail', { query: { repairNo: 'A' } })
  await passes()
})
afterEach(() => {
  // Unmounting comes before clearing, so that calls made while the page is taken down don't count
  // in the next test.
  app.unmount()
  vi.clearAllMocks()
})

test('after an action the order is read again, and the lists hear of it on leaving', async () => {
  await tap('接收')
  // This one call is the load from the set-up: after a successful action the page waits before it
  // reads again.
  expect(detail).toHaveBeenCalledTimes(1)
  await passes(2000)
  expect(detail).toHaveBeenCalledTimes(2)
  expect(refreshed).not.toHaveBeenCalled()
  await back()
  expect(refreshed).toHaveBeenCalledTimes(1)
})

test('an action whose answer is lost may have moved the order on: the page shows where it stands', async () => {
  // A result made from a message alone counts as failed. Only this one request fails.
  send.mockResolvedValueOnce(makeEstateResult('网络连接失败'))
  detail.mockImplementation(async ({ workOrderNo }) =>
    makeEstateResult('', { workOrderNo, workOrderStatus: 5, workOrderType: 1, buttons: [4] }, true),
  )
  // No time is advanced after the tap: with a lost answer the page reads the order at once, not
  // after the 2000 ms of a success.
  await tap('接收')
  expect(document.querySelector('.dv-detail-button')!.textContent).toContain('执行')
  expect(shownToast.value?.text).toBe('网络连接失败')
  await back()
  expect(refreshed).toHaveBeenCalledTimes(1)
})

test('an order that did not come is asked for again', async () => {
  // Only the first load of C fails; the retry gets the usual answer.
  detail.mockResolvedValueOnce(makeEstateResult())
  open('pages/sub-repair/pages/property/p-repair-detail', { query: { repairNo: 'C' } })
  await passes()
  // The page of order A is still in the document, hidden under this one, so a plain search for a
  // page could find the wrong one.
  const page = document.querySelector('.page:not(.hidden)')!
  expect(page.textContent).not.toContain('工单号')
  ;[...page.querySelectorAll('button')].find(button => button.textContent === '加载失败，点击重试')!.click()
  await passes()
  expect(page.textContent).toContain('工单号C')
})

test('looking alone disturbs no list', async () => {
  await back()
  expect(refreshed).not.toHaveBeenCalled()
})

test('actions hit the order on screen, also while the next one fails to load', async () => {
  await tap('派单')
  // The page that was opened for the dispatch tells its opener that the work goes on under a new
  // order.
  other.opener.emit('sendOrder', { newOrderId: 'B' })
  const failure = makeEstateResult<never>('')
  // The first attempt to load B fails, so A has to stay on screen, together with its track.
  detail.mockResolvedValueOnce(failure)
  await back()
  await passes(2000)
  expect(detail).toHaveBeenLastCalledWith({ workOrderNo: 'B' })
  expect(text()).toContain('track of A')

  // Now B loads but its track doesn't. The old track must go then, or it would stand under the
  // wrong order.
  track.mockResolvedValueOnce(failure)
  await tap('接收')
  // B was asked for but never shown, so the action still belongs to A.
  expect(send).toHaveBeenCalledWith(expect.objectContaining({ workOrderNo: 'A' }))
  await passes(2000)
  expect(text()).toContain('工单号B')
  expect(text()).not.toContain('track of')
})

test('changes in quick succession are read together, after the last one', async () => {
  await tap('派单')
  await back()
  other.opener.emit('sendOrder', {})
  // The first change would be read at 2000 ms, but the second comes at 1500 and starts the wait
  // anew. At 3000 there is still only the load from the set-up; the common reading follows at
  // 3500.
  await passes(1500)
  other.opener.emit('sendOrder', {})
  await passes(1500)
  expect(detail).toHaveBeenCalledTimes(1)
  await passes(500)
  expect(detail).toHaveBeenCalledTimes(2)
})
