// @vitest-environment happy-dom
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { setForeground, setPageTable, start, topPage } from '@platform/navigation'
import { pageKey } from '@platform/page'
import { shownToast } from '@platform/toast'
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { globalData } from '@home/config/environment'
import { mainStore } from '@home/store/main'
import type { DataPoint, DeviceDetail } from '@home/store/types'
import { deviceTarget, groupTarget } from './control-target'
import { onDeviceReport } from './on-device-report'
import { useControl } from './use-control'
import { usePanel } from './use-panel'
import { writeDataPoint } from './write-data-point'

const point = (value: number, groupId?: string) => ({ dpid: 2, value, timestamp: 100, groupId }) as DataPoint
const device = (deviceId: string, more: Partial<DeviceDetail>) => ({
  deviceDetail: { deviceId, deviceType: '1', state: 'online', ...more } as DeviceDetail,
})

/** What left the phone, over either way, and whether it was accepted. */
const sent: unknown[] = []
/**
 * Read by both fakes below, so one switch refuses commands over the cloud as well as over the home
 * network.
 */
let isAccepted = true

beforeEach(() => {
  setActivePinia(createPinia())
  setPageTable({ pages: [{ path: 'page' }], tabs: [], component: () => ({}) })
  start('page')
  sent.length = 0
  isAccepted = true
  globalData.lanEnv = false
  shownToast.value = undefined
  // The cloud's side: code 0 accepts, and any refusal carries the message that the user is
  // expected to see. Only path and body are recorded, so the tests don't depend on the host.
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    sent.push([new URL(url).pathname, JSON.parse(String(body))])
    return new Response(JSON.stringify({ code: isAccepted ? 0 : 1, msg: isAccepted ? '' : '设备忙' }))
  })
  // The home network's side. It answers within the call, and only the three fields that the tests
  // compare are kept from the request text.
  vi.spyOn(host, 'plugin').mockReturnValue({
    request(_method: string, url: string, text: string, answer: (reply: object) => void) {
      const { did, method, params } = JSON.parse(text)
      sent.push([url, { did, method, params }])
      answer({ isSuccess: isAccepted })
    },
  })
  const store = mainStore()
  store.updateAuthorization('token')
  store.localNetdeviceList = { u1: { uuid: 'u1', host: '10.0.0.1', port: 5684 } }
  // Device 1 serves as the gateway of device 5: its `deviceUuid` leads to the entry in
  // `localNetdeviceList` that has host and port. The group names the same gateway directly by
  // `gatewayUuid`.
  store.getSaveDeviceDetail(device('1', { deviceUuid: 'u1' }))
  store.getCurDeviceDetail(device('5', { gatewayId: '1', dpDetailBO: [point(10)] }))
  const group = { deviceId: '6', virtualDeviceId: 'v6', gatewayUuid: 'u1' }
  store.getCurVirtualGroupDeviceDetail({ ...group, objectModelList: [point(10, 'g2')] }, '6')
})

const lan = 'coap://10.0.0.1:5684/1.0/iot'
const deviceValue = () => mainStore().localdeviceDetail['5']!.dplist[0]!.value

test.each([
  ['a device', deviceTarget, '5', '/device/v1/device/control', { deviceId: '5', dpControls: { 2: 7 } }],
  ['a group', groupTarget, '6', '/device/v1/group/control', { id: '6', dpControls: { 2: 7 } }],
])('%s is written over the cloud', async (_name, target, id, path, body) => {
  expect(await writeDataPoint(target(id), { 2: 7 })).toBe(true)
  expect(sent).toEqual([[path, body]])
  expect(target(id).points()[0]!.value).toBe(7)
})

// A group goes by its `virtualDeviceId` here, and data point 2 by its `groupId`, g2. The record is
// still updated under 2, because the values are kept as they were asked for and not as they were
// sent.
test.each([
  ['a device', deviceTarget, '5', `${lan}/write`, { did: '5', method: 'write', params: { 2: 7 } }],
  ['a group', groupTarget, '6', `${lan}/group/write`, { did: 'v6', method: 'groupWrite', params: { g2: 7 } }],
])('%s is written over the home network', async (_name, target, id, url, body) => {
  globalData.lanEnv = true
  expect(await writeDataPoint(target(id), { 2: 7 })).toBe(true)
  expect(sent).toEqual([[url, body]])
  expect(target(id).points()[0]!.value).toBe(7)
})

test('a setting that is refused is told and not kept; an offline device isn’t asked', async () => {
  isAccepted = false
  expect(await writeDataPoint(deviceTarget('5'), { 2: 7 }, { hasMask: true, doneText: '设置成功' })).toBe(
    false,
  )
  // The empty list shows that the mask is gone after a refusal too.
  expect([shownToast.value?.text, deviceValue(), topPage()!.loading.value]).toEqual(['设备忙', 10, []])

  mainStore().getCurDeviceDetail(device('5', { state: 'offline', dpDetailBO: [point(10)] }))
  expect(await writeDataPoint(deviceTarget('5'), { 2: 7 }, { offlineText: '设备离线' })).toBe(false)
  // The one request is that of the refused command before; the offline device added none.
  expect([shownToast.value?.text, sent.length]).toEqual(['设备离线', 1])
})

test.each([
  ['a device', deviceTarget, '5'],
  ['a group', groupTarget, '6'],
])(
  'of two commands to %s the newer accepted one counts, whichever is answered last',
  async (_, target, id) => {
    // Holds the open requests in the order of sending, so that the test decides which is answered
    // first.
    const answers: ((isAccepted: boolean) => void)[] = []
    vi.stubGlobal('fetch', async () => {
      const isAccepted = await new Promise<boolean>(resolve => answers.push(resolve))
      return new Response(JSON.stringify({ code: isAccepted ? 0 : 1, msg: '设备忙' }))
    })
    const value = () => target(id).points()[0]!.value
    // Returns the promises inside an array, so awaiting `send` doesn't wait for the answers. It
    // does wait until both requests have reached the fake, otherwise there would be nothing to
    // answer yet.
    const send = async (...values: number[]) => {
      const sent = values.map(value => target(id).send({ 2: value }))
      await vi.waitFor(() => expect(answers).toHaveLength(values.length))
      return sent
    }
    const [older, newer] = await send(1, 2)
    // `splice(1)` takes out the newer request and leaves the older one for `pop`. When the older
    // answer comes, its command number is below the accepted one, so its value 1 is dropped and 2
    // stays.
    answers.splice(1)[0]!(true)
    await newer
    answers.pop()!(true)
    await older
    expect(value()).toBe(2)

    // The refused 4 never counts as accepted, so the older 3 is kept although its answer comes
    // later. Command numbers go on rising across targets and tests, so what was accepted earlier
    // can't hold back a new command.
    const [taken, refused] = await send(3, 4)
    answers.splice(1)[0]!(false)
    await refused
    answers.pop()!(true)
    await taken
    expect(value()).toBe(3)
  },
)

/** Runs a component's setup on the page on top. */
const place = (setup: () => () => unknown) =>
  mount(defineComponent({ setup }), { global: { provide: { [pageKey as symbol]: topPage() } } })

/** A group's page with a panel whose button asks for 7. */
function placeGroup(mergeTime: number, reload = vi.fn()) {
  // The panel gets no props: it reads the points and writes through `usePanel`, which works with
  // what `useControl` sets up in the page around it.
  const panel = defineComponent(() => {
    const { points, write } = usePanel()
    return () => h('button', { onClick: () => write({ 2: 7 }) }, String(points.value[0]!.value))
  })
  return place(() => {
    const target = groupTarget('6')
    const dropLoads = () => {}
    useControl({ detailType: 'group', target, mergeTime, quietTime: 2500, reload, dropLoads, events: {} })
    return () => h(panel)
  })
}

test('a command doesn’t wait in a phone that is put away', async () => {
  const page = placeGroup(1000)
  await page.get('button').trigger('click')
  expect(sent).toEqual([])
  // The merge time of 1000 hasn't passed, so it is leaving the foreground that sends the command,
  // without any timer.
  setForeground(false)
  expect(sent).toHaveLength(1)
  // Brings the app back to the foreground for the tests that follow.
  setForeground(true)
})

test('a group page shows a panel’s wish at once, and the confirmed value again after a refusal', async () => {
  vi.useFakeTimers()
  const reload = vi.fn()
  const page = placeGroup(0, reload)
  isAccepted = false
  await page.get('button').trigger('click')
  // Even a merge time of 0 goes through a timer, and fake time hasn't moved, so the 7 is shown
  // before anything was sent.
  expect(page.text()).toBe('7')
  await vi.advanceTimersByTimeAsync(100)
  // The reload follows from the refusal itself: the quiet time of 2500 is far from over after 100.
  expect([page.text(), shownToast.value?.text, reload.mock.calls.length]).toEqual(['10', '设备忙', 1])

  isAccepted = true
  await page.get('button').trigger('click')
  await vi.advanceTimersByTimeAsync(100)
  // Accepted values also reach the group's copy in `localGroupdeviceDetail`, not just the open
  // record that the page shows.
  expect([page.text(), mainStore().localGroupdeviceDetail['6']!.dplist[0]!.value]).toEqual(['7', 7])
  vi.useRealTimers()
})

// The same report comes in three wrappings: bare, under `data` of a topic message, and as the
// `payload` of a CoAP answer. The fourth is for device 8 and must not be heard.
test('a page hears its device by every way, until it goes', () => {
  const heard: unknown[] = []
  const page = place(() => {
    onDeviceReport('5', ({ params }) => heard.push(params))
    return () => null
  })
  const report = (did: string, value: number) => ({ did, method: 'report', params: { 2: value }, time: 200 })
  const tell = () => {
    bus.emit('receiveMqttDeviceReportEmit', report('5', 1))
    bus.emit('sendMqttTopicMsg', { option: 'topic', data: report('5', 2) })
    bus.emit('sendCoapMsg', { isSuccess: true, payload: report('5', 3) })
    bus.emit('receiveMqttDeviceReportEmit', report('8', 4))
  }
  tell()
  expect(heard).toEqual([{ 2: 1 }, { 2: 2 }, { 2: 3 }])
  page.unmount()
  tell()
  // Still the three from before: unmounting the page has ended the listening on all the ways.
  expect(heard).toHaveLength(3)
})
