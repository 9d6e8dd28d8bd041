// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import {
  addHooks,
  componentMounted,
  pageStack,
  setPageTable,
  start,
  switchTab,
  topPage,
} from '@platform/navigation'
import { secrets } from '@platform/secrets'
import { storage } from '@platform/storage'
import { onHide, onLaunch, onShow, switchToLanMode, switchToWanMode } from './App'
import { defaultCategoryCodeList } from './config/catalogue'
import { pagesConfig, tabBar } from './router/pages'
import { mainStore } from './store/main'
import { MqttModule } from './utils/mqtt/mqtt_module'

/** Hands a native event to the application. */
const hear = (name: string, data?: unknown) => receivers.forEach(receiver => receiver(name, data))
const receivers: ((name: string, data: unknown) => void)[] = []
host.onEvent = receiver => {
  receivers.push(receiver)
  return () => {}
}

const routes = () => pageStack().map(({ route }) => route.replace('pages/', ''))

/** The cloud's answers by the end of the path; every other call fails. */
let cloud: Record<string, unknown>
let calls: string[]

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  setPageTable({ pages: pagesConfig, tabs: tabBar.map(({ path }) => path), component: () => ({}) })
  start('pages/index/index')
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  vi.spyOn(secrets, 'get').mockResolvedValue(undefined)
  vi.spyOn(secrets, 'set').mockResolvedValue()
  vi.spyOn(secrets, 'remove').mockResolvedValue()
  host.launch = { query: { token: 't' }, extraData: {} }
  cloud = { 'base-info': { userId: '7', username: 'lin' } }
  calls = []
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit = {}) => {
    const path = url.split('/').pop()!
    calls.push(path)
    const type = body && JSON.parse(body as string).type
    const data = cloud[type === undefined ? path : `${path}:${type}`]
    return Response.json({ code: data ? 0 : 1, data })
  })
  onShow()
})

const push = (content: object) => hear('event_uni_push', JSON.stringify({ content }))

test('however often the application has been shown, a push opens one page', () => {
  for (let round = 0; round < 3; round++) {
    onShow()
    onHide()
  }
  onShow()
  push({ type: 'notice' })
  expect(routes()).toEqual(['index/index', 'message/message'])
})

test('a call opens the call page once, for exactly the device that rings', () => {
  hear('event_uni_push', 'ringing')
  hear('event_uni_push', '{"content":{"type":"call","deviceId":1234567890123456789,"strRoomId":"a&b=1"}}')
  push({ type: 'call', deviceId: '5' })
  expect(pageStack().slice(1)).toEqual([
    {
      route: 'pages/detail/talk-call',
      query: { deviceId: '1234567890123456789', strRoomId: 'a&b=1', expirationTime: '' },
    },
  ])
})

test('a changed device list is loaded anew', () => {
  mainStore().getRefresh(false)
  hear('event_uni_device_list')
  expect([mainStore().toRefresh, storage.get('toRefresh')]).toEqual([true, true])
})

test('the community opens in the host, and the present tab stays', () => {
  onLaunch()
  const send = vi.spyOn(host, 'sendEvent').mockReturnValue()
  switchTab('/pages/community/community')
  expect(send.mock.calls).toEqual([['event_app_openuniapp', { uniappId: 'communityHome' }, undefined]])
  expect(routes()).toEqual(['index/index'])
})

test('each change between cloud and home network is told once', () => {
  const emit = vi.spyOn(bus, 'emit')
  for (const change of [switchToWanMode, switchToLanMode, switchToLanMode, switchToWanMode]) change()
  expect(emit.mock.calls).toEqual([
    ['lanNetWorkUpdate', true],
    ['lanNetWorkUpdate', false],
  ])
})

test.each([
  [320, 2, 20],
  [375, 2, 44],
  [430, 3, 59],
])(
  'on a screen %d wide the header ends where it is drawn',
  async (screenWidth, pixelRatio, statusBarHeight) => {
    const info = host.device.systemInfo()
    vi.spyOn(host.device, 'systemInfo').mockReturnValue({ ...info, screenWidth, pixelRatio, statusBarHeight })
    await onLaunch()
    expect((mainStore().statusBarHeight / 750) * screenWidth).toBeCloseTo(statusBarHeight + 50)
  },
)

test('a launch that brings no token waits for that of the last run', async () => {
  host.launch = { query: {}, extraData: {} }
  vi.mocked(secrets.get).mockResolvedValue('Bearer kept')
  await onLaunch()
  expect(mainStore().authorization).toBe('Bearer kept')
})

test('a newer resource package is offered after the launch, once the user is known', async () => {
  const record = { versionCode: '9.0', description: '' }
  cloud['get-app-latest-version:0'] = record
  onLaunch()
  expect(mainStore().authorization).toBe('Bearer t')
  expect(routes()).toEqual(['index/index'])
  await vi.waitFor(() => expect(routes()).toEqual(['index/index', 'app-upload/app-upload']))
  expect(pageStack().pop()!.query).toEqual({ isSetting: '0', platform: 'uniapp' })
  expect(storage.get('uniappVersionDetail')).toEqual(record)
  expect(mainStore().userInfo.username).toBe('lin')
})

test('an update does not cover the call that has started the application', async () => {
  cloud['get-app-latest-version:0'] = { versionCode: '9.0', description: '' }
  void onLaunch()
  push({ type: 'call', deviceId: '5' })
  await vi.waitFor(() => expect(calls).toContain('get-app-latest-version'))
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(routes()).toEqual(['index/index', 'detail/talk-call'])
})

test('without the cloud’s answers the start goes on', async () => {
  cloud = {}
  onLaunch()
  await vi.waitFor(() => expect(calls).toContain('config'))
  expect(mainStore().categoryCodeList).toEqual(defaultCategoryCodeList)
  expect(routes()).toEqual(['index/index'])
})

test('another first page than the home screen hears doorbells, and loads again once the family is known', async () => {
  const hearDoorbells = vi.spyOn(MqttModule.getInstance(), 'connectAndSubscribeMqtt').mockReturnValue()
  start('pages/message/message')
  const show = vi.fn()
  componentMounted(topPage()!, addHooks(topPage()!, { show }))
  void onLaunch()
  await vi.waitFor(() => expect(hearDoorbells).toHaveBeenCalled())
  expect(show).toHaveBeenCalledTimes(2)
})
