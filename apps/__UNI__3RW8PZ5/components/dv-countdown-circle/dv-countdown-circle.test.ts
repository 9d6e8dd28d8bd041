// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { setPageTable, start, topPage } from '@platform/navigation'
import PageFrame from '@platform/ui/page-frame.vue'
import DvCountdownCircle from './dv-countdown-circle.vue'
import { ringColour } from './ring-colour'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The ring is mounted inside a `PageFrame`, as part of a running page. The page table has to be
 * set before `start`, and `start` has to run before `topPage()` has a page to give.
 */
function show(props: InstanceType<typeof DvCountdownCircle>['$props']) {
  const component = { setup: () => () => h(DvCountdownCircle, props) }
  setPageTable({ pages: [{ path: 'pages/ring' }], tabs: [], component: () => component })
  start('pages/ring')
  return mount(PageFrame, { props: { page: topPage()!, hidden: false } }).getComponent(DvCountdownCircle)
}

test('counts down to 0, then finishes once; a new count starts when it is told to', async () => {
  const onFinished = vi.fn()
  const ring = show({ startTime: 60, onFinished })
  await vi.advanceTimersByTimeAsync(60_000)
  // At 60 s the text has reached 0, but the end isn't reported yet; that follows within the next
  // five seconds.
  expect([ring.text(), onFinished.mock.calls.length]).toEqual(['0s', 0])
  await vi.advanceTimersByTimeAsync(5_000)
  expect(onFinished).toHaveBeenCalledOnce()
  ;(ring.vm as unknown as { againOpenTimer(seconds: number): void }).againOpenTimer(30)
  await vi.advanceTimersByTimeAsync(1_000)
  expect(ring.text()).toBe('29s')
})

test.each([
  [60, '#3370EA'],
  [31, '#3370EA'],
  [30, 'orange'],
  [13, 'orange'],
  [12, 'red'],
  [0, 'red'],
])('%i seconds of 60 are %s', (time, colour) => {
  // Of 60 seconds these give 30 and 12, and both bounds are inclusive. At 12 both thresholds are
  // reached and the lower one wins.
  const thresholds = [
    { threshold: 0.5, color: 'orange' },
    { threshold: 0.2, color: 'red' },
  ]
  expect(ringColour(time, 60, thresholds)).toBe(colour)
  // `ringColour` sorts a copy. Sorting in place would put red first in the caller's array.
  expect(thresholds[0]!.color).toBe('orange')
})
