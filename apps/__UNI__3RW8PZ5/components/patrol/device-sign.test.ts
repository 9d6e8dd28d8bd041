// @vitest-environment happy-dom
import { open, setPageTable, start, topPage } from '@platform/navigation'
import AppView from '@platform/ui/app-view.vue'
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import * as services from '@estate/common/api/patrol/route'
import { globalData } from '@estate/config/environment'
import { pageTable } from '@estate/router/pages'
import { useMainStore } from '@estate/store/main'
import { makeEstateResult } from '@estate/common/api/request'
import DeviceSign from './device-sign.vue'
import { patrol } from './kinds'

// Automocked, so the device lookup answers only with what a test sets for it.
vi.mock('@estate/common/api/patrol/route')

/**
 * The socket opened last. It outlives a test, so tests that expect no socket set it to undefined
 * first.
 */
let channel: Channel
class Channel {
  /**
   * The heartbeat compares `readyState` with this constant. Both are 1 here, so the stub counts as
   * open from the start, and still does after `close`, which is a mere mock.
   */
  static OPEN = 1
  readyState = 1
  send = vi.fn()
  close = vi.fn()
  onmessage: (event: { data: string }) => void = () => {}
  constructor(readonly url: string) {
    channel = this
  }
  /**
   * Encodes the notice as JSON, as the listener parses what it receives; a plain string arrives as
   * a valid JSON string without a `signIn`.
   */
  tell = (notice: unknown) => this.onmessage({ data: JSON.stringify(notice) })
}

const passes = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const page = () => topPage()!.route.split('/').pop()
let app: ReturnType<typeof mount>

const device = (status: number) => makeEstateResult('', { deviceName: '门禁', status }, true)

async function show(status = 1) {
  // The standing answer. One queued with `mockResolvedValueOnce` before this call is still used
  // first.
  vi.mocked(services.getProjectDeviceInfo).mockResolvedValue(device(status))
  setPageTable({
    pages: pageTable,
    tabs: [],
    // Only the sign-in page gets its real component; any other route renders an empty paragraph,
    // so the tests follow navigation by route alone.
    component: path =>
      path.endsWith('device-sign')
        ? { setup: () => () => h(DeviceSign, { kind: patrol }) }
        : { render: () => h('p') },
  })
  start('pages/index/index')
  const pinia = createPinia()
  setActivePinia(pinia)
  Object.assign(useMainStore(), { authorization: 'Bearer a+b/c=', projectId: '7', userId: 'u' })
  app = mount(AppView, { props: { tabs: [] }, global: { plugins: [pinia] } })
  open('pages/sub-patrol/pages/property/p-patrol-device-sign', {
    query: {
      data: JSON.stringify({ pointId: 'P', pointName: '岗亭' }),
      model: JSON.stringify({ workOrderNo: 'R1' }),
    },
  })
  // Lets the pending device lookup settle, so that a test starts with its result on the page.
  await passes(0)
}
const press = () =>
  app
    .findAll('button')
    .find(button => button.text() === '已签到')!
    .trigger('click')

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Channel)
  Object.assign(globalData, { webSocketUrl: 'wss://estate.test', g_env: 'test' })
})
afterEach(() => app.unmount())

test('a notice leads to the point, also when the ring has run out; the channel ends with the page', async () => {
  await show()
  expect(channel.url).toBe('wss://estate.test/wsnotice/notify?token=a%2Bb%2Fc%3D&projectId=7&userId=u')
  await passes(90)
  // One beat every 15 s makes 90 / 15 = 6.
  expect(channel.send.mock.calls).toEqual(Array(6).fill(['{"pingMsg":"heartbeat"}']))
  // Neither 0 nor a missing `signIn`, which becomes NaN, gets past the listener's truth check, so
  // the page stays.
  channel.tell({ signIn: 0 })
  channel.tell('no notice')
  expect(page()).toBe('p-patrol-device-sign')
  channel.tell({ signIn: 1 })
  // Four more beats would fall into this minute. As the stub still says it is open, a count that
  // stays at 6 shows that the timer itself has ended.
  await passes(60)
  expect([page(), topPage()!.query]).toEqual([
    'p-patrol-execute',
    { pointId: 'P', pointName: '岗亭', workOrderNo: 'R1' },
  ])
  expect([channel.close.mock.calls.length, channel.send.mock.calls.length]).toEqual([1, 6])
})

test('after two minutes the user is asked once more; a late notice waits for the button', async () => {
  await show()
  await passes(121)
  expect(app.text()).toContain('未检测到签到信息')
  expect(app.get('[role=timer]').text()).toBe('60s')
  // The second wait runs out too; from then on a notice no longer moves the page by itself, but is
  // kept until the button is pressed.
  await passes(121)
  channel.tell({ signIn: 1 })
  expect(page()).toBe('p-patrol-device-sign')
  await press()
  expect(page()).toBe('p-patrol-execute')
})

test('the button alone signs nobody in', async () => {
  await show()
  // A 2 does reach the page, since the listener drops only 0 and NaN, yet only 1 means done.
  channel.tell({ signIn: 2 })
  await press()
  expect([page(), app.text().includes('未检测到签到信息')]).toEqual(['p-patrol-device-sign', true])
})

test('a device that was not found at first is looked for again', async () => {
  channel = undefined as never
  // Fails the first lookup only; the press below makes the second, which gets the device that
  // `show` has set.
  vi.mocked(services.getProjectDeviceInfo).mockResolvedValueOnce(makeEstateResult('网络连接失败'))
  await show()
  expect([channel, app.text()]).toEqual([undefined, expect.stringContaining('网络连接失败')])
  await press()
  // The socket is opened after the second lookup has answered; before that `channel` is still
  // undefined.
  await passes(0)
  channel.tell({ signIn: 1 })
  expect(page()).toBe('p-patrol-execute')
})

test('a device that is offline is not waited for', async () => {
  channel = undefined as never
  await show(0)
  expect(app.text()).toContain('设备离线中')
  expect([channel, app.find('[role=timer]').exists()]).toEqual([undefined, false])
})
