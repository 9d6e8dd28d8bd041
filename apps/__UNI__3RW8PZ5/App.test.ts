// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { setPageTable, start, topPage } from '@platform/navigation'
import { firstPage, isForUser, launch, relayHostEvents } from './App'
import { globalData } from './config/environment'
import { pageTable } from './router/pages'
import { useMainStore } from './store/main'

/**
 * Both console spies push here. It is emptied in place before each test, because the spies and the
 * tests share this one array.
 */
const logged: unknown[] = []

beforeEach(() => {
  logged.length = 0
  // `void` drops the new length that `push` returns, so the mocked call gives undefined, as the
  // real one does.
  vi.spyOn(console, 'info').mockImplementation((...parts) => void logged.push(parts))
  vi.spyOn(console, 'error').mockImplementation((...parts) => void logged.push(parts))
  vi.stubGlobal('appSettings', {
    ESTATE_DEVELOP_HOST: 'dev.test',
    ESTATE_TEST_HOST: 'test.test',
    ESTATE_PRODUCTION_HOST: 'pro.test',
  })
  localStorage.clear()
  // A fresh Pinia gives each test a store with its defaults, so no session carries over from the
  // test before.
  setActivePinia(createPinia())
  setPageTable({ pages: pageTable, tabs: [], component: () => ({}) })
  start('/pages/index/index')
})

/**
 * The host's parameters must be in place before `launch()`, which reads them at once. A second
 * call within a test keeps the same store.
 */
function launchWith(extraData: Record<string, unknown>, query = {}) {
  host.launch = { extraData, query }
  launch()
  return useMainStore().$state
}

// Images come from the production host in every row, even where the requests go to the develop or
// test host. An empty name counts as the test environment.
test.each([
  ['develop', 'http://dev.test:9999', 'https://pro.test/dravon-app/test/image/', 'ws://dev.test:9999'],
  ['', 'https://test.test', 'https://pro.test/dravon-app/test/image/', 'wss://test.test'],
  ['preview', 'https://pro.test/preprd', 'https://pro.test/dravon-app/pre/image/', 'wss://pro.test:19000'],
  ['stable', 'https://pro.test', 'https://pro.test/dravon-app/prd/image/', 'wss://pro.test'],
])('the addresses of the environment "%s"', (env, baseHostUrl, minIoUrl, webSocketUrl) => {
  launchWith({ env })
  expect(globalData).toMatchObject({ baseHostUrl, minIoUrl, webSocketUrl })
})

// A host that brings its own scheme and port keeps them: no 9999 or 19000 is added, and http turns
// into ws, https into wss.
test('settings may name scheme and port', () => {
  vi.stubGlobal('appSettings', {
    ESTATE_DEVELOP_HOST: 'http://127.0.0.1:4173/cloud/estate',
    ESTATE_FILES_HOST: 'http://127.0.0.1:4173/cloud/estate/files',
  })
  launchWith({ env: 'develop' })
  expect(globalData).toMatchObject({
    baseHostUrl: 'http://127.0.0.1:4173/cloud/estate',
    minIoUrl: 'http://127.0.0.1:4173/cloud/estate/files/',
    webSocketUrl: 'ws://127.0.0.1:4173/cloud/estate',
  })
  // This replaces the whole settings object, so the files host is gone and the image address is
  // built from the production host again. The trailing slash must not be doubled.
  vi.stubGlobal('appSettings', { ESTATE_PRODUCTION_HOST: 'https://pro.test:8443/' })
  launchWith({ env: 'preview' })
  expect(globalData).toMatchObject({
    baseHostUrl: 'https://pro.test:8443/preprd',
    minIoUrl: 'https://pro.test:8443/dravon-app/pre/image/',
    webSocketUrl: 'wss://pro.test:8443',
  })
})

/**
 * The id exceeds 2^53, so a plain `JSON.parse` would round it to 1234567890123456800. The owner's
 * row expects every digit.
 */
const loginInfo =
  '{"token_type":"Bearer","access_token":"own-secret","user_info":{"phone":"139","id":1234567890123456789}}'

// With both logins the staff values are written last: "abc" replaces the owner's token, and the
// missing telephone overwrites "139" with empty text. A null tenant falls back to "1", but an
// empty grade stays empty, since only null and undefined take the fallback.
test.each([
  [
    'an owner',
    { isHome: true, loginInfo },
    {
      isHome: true,
      authorization: 'Bearer own-secret',
      telephone: '139',
      userId: '1234567890123456789',
      tenantId: '1',
    },
  ],
  [
    'an owner without login',
    { isHome: true, tenantId: '5' },
    { isHome: true, authorization: '', tenantId: '5' },
  ],
  [
    'an owner with a broken login',
    { isHome: true, loginInfo: '{' },
    { isHome: true, authorization: '', userId: '' },
  ],
  [
    'staff',
    { token: 'abc', tenantId: null, grade: '', isStation: true },
    { authorization: 'abc', tenantId: '1', projectId: '1', userId: '1', grade: '', isStation: true },
  ],
  [
    'both',
    { isHome: true, loginInfo, token: 'abc', userId: '9' },
    { isHome: true, authorization: 'abc', userId: '9', telephone: '' },
  ],
  ['nobody', {}, { isHome: false, authorization: '', projectId: '', grade: '99', androidTrtcSdkInfo: '' }],
])('the session of %s', (_, parameters, session) => {
  expect(launchWith(parameters)).toMatchObject(session)
})

test('a staff token stays out of storage, address and log', () => {
  // Stands for a token left in storage earlier, which the launch has to remove.
  localStorage.setItem('storeUser', '{"token":"old-secret"}')
  launchWith({ token: 'staff-secret', target: 'p-repair-work', androidTrtcSdkInfo: '{"sig":"call-secret"}' })
  start(firstPage(), { query: host.launch.query })
  expect(useMainStore().authorization).toBe('staff-secret')
  const traces = JSON.stringify([{ ...localStorage }, topPage()!.address, location.href, logged])
  // Proves that the traces really hold launch data; otherwise the next check could pass on empty
  // ones.
  expect(traces).toContain('p-repair-work')
  // All three tokens contain this word, so one pattern covers storage, address and log.
  expect(traces).not.toMatch(/secret/)
})

const entry = 'pages/index/index'
// "constructor" is a name that every plain object inherits, so a careless lookup would find
// something; it must lead to the entry page like any unknown target.
test.each([
  [{ token: 'abc', target: 'p-repair-work' }, 'pages/sub-repair/pages/property/p-repair-work', true],
  [{ isHome: true, target: 'h-order' }, 'pages/sub-order/pages/home/h-order', true],
  [{ token: 'abc' }, entry, true],
  [{ token: 'abc', target: 'index' }, entry, true],
  [{ target: 'constructor' }, entry, false],
  [{}, entry, false],
])('the first page for %o', (parameters, route, isUser) => {
  launchWith(parameters)
  expect([firstPage(), isForUser()]).toEqual([route, isUser])
})

test('events of calls reach the pages, others do not', () => {
  // Assigned only when `relayHostEvents` registers its receiver with the mocked host, hence the
  // `!`.
  let send!: (name: string, data: unknown) => void
  vi.spyOn(host, 'onEvent').mockImplementation(receiver => ((send = receiver), () => {}))
  const heard = vi.fn()
  const stop = bus.on('event_uni_call_state', heard)
  relayHostEvents()
  // The event is recognised although its name has text before and after the part that pages listen
  // to.
  send('x_event_uni_call_state_1', { state: 2 })
  send('event_other', {})
  stop()
  expect(heard.mock.calls).toEqual([[{ state: 2 }]])
})
