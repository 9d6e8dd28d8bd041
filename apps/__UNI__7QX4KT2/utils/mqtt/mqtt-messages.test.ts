// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { pageStack, setPageTable, start } from '@platform/navigation'
import { storage } from '@platform/storage'
import { pagesConfig, tabBar } from '@home/router/pages'
import { mainStore } from '@home/store/main'
import { dispatchMessage } from './mqtt-messages'

/**
 * Too long for a JavaScript number to hold exactly. The report below carries it without quotes, so
 * the test also demands that parsing keeps every digit.
 */
const deviceId = '1234567890123456789'

// User 7 is in family 8 with one device open on the detail page. The refresh mark starts as false,
// so a true one later comes from the message under test.
beforeEach(() => {
  setActivePinia(createPinia())
  setPageTable({ pages: pagesConfig, tabs: tabBar.map(({ path }) => path), component: () => ({}) })
  start('pages/detail/detail')
  const store = mainStore()
  store.$patch({ userInfo: { userId: '7' }, curFamilyData: { spaceId: '8' }, deviceDetail: { deviceId } })
  store.getRefresh(false)
})

/**
 * The spy watches without replacing, so the bus still delivers; the result is the argument list of
 * each emit.
 */
function eventsOf(top: string, payload: string) {
  const emit = vi.spyOn(bus, 'emit')
  dispatchMessage({ top, payload })
  return emit.mock.calls
}

const screenNotice = '/smart-home-device/sn/central/control/screen/notify'
const intercom = '/smart-home-event/app/9/ezviz/online'

// Each row holds a name, a topic, a payload and the arguments of the one expected event, or
// undefined for none. The two presence rows share a method, but the intercom's topic ends in
// "ezviz/online", and a topic rule goes before the method. Numeric ids such as 9 come out as text.
test.each([
  [
    'a report of the open device',
    '/p/d/properties/report',
    `{"did":${deviceId},"method":"report","params":{"1":true},"time":5}`,
    ['receiveMqttDeviceReportEmit', { did: deviceId, params: { 1: true }, time: 5 }],
  ],
  ['a report of another device', '/p/d/properties/report', '{"did":"5","method":"report"}', undefined],
  [
    'presence',
    '/smart-home-event/app/9/online',
    '{"deviceId":9,"method":"online","timestamp":5}',
    [
      'receiveMqttDeviceOnlineOrOfflineEmit',
      { deviceId: '9', method: 'online', timestamp: 5, params: undefined },
    ],
  ],
  [
    'presence of an intercom',
    intercom,
    '{"method":"online"}',
    ['receiveMqttEzvizOnlineOrOffline', { payload: { method: 'online' }, top: intercom }],
  ],
  [
    'a changed device list',
    '/smart-home-device/8/device/list/change',
    '{"spaceId":8,"method":"deviceListChange"}',
    ['receiveMqttDeviceListChangeEmit', { spaceId: '8', action: '', id: '' }],
  ],
  [
    'a changed device list elsewhere',
    '/smart-home-device/9/device/list/change',
    '{"spaceId":9,"method":"deviceListChange"}',
    undefined,
  ],
  [
    'a screen notice',
    screenNotice,
    '{"method":"addSuccess"}',
    ['receiveMqttControlEmit', { payload: { method: 'addSuccess' }, top: screenNotice }],
  ],
  ['no JSON', '/p/d/properties/report', 'online', undefined],
  ['no record', '/p/d/properties/report', 'null', undefined],
])('%s', (_, top, payload, event) => {
  // No expected event means that nothing at all may be emitted.
  expect(eventsOf(top, payload)).toEqual(event ? [event] : [])
})

// Neither side has an id here. Compared as texts both would read "undefined" and match, so a
// missing id has to be refused first.
test('a report means nothing while no device is open', () => {
  mainStore().deviceDetail = {}
  expect(eventsOf('/p/d/properties/report', '{"method":"report"}')).toEqual([])
})

// The body's ids are numbers while the store holds texts, and they must still match. Losing
// another family raises the refresh mark but leaves the current family and the page alone; a
// message about another user changes nothing.
test.each([
  ['the current family', { userId: 7, spaceId: 8 }, { family: {}, refresh: true, page: 'pages/index/index' }],
  [
    'another family',
    { userId: 7, spaceId: 9 },
    { family: { spaceId: '8' }, refresh: true, page: 'pages/detail/detail' },
  ],
  [
    'somebody else',
    { userId: 6, spaceId: 8 },
    { family: { spaceId: '8' }, refresh: false, page: 'pages/detail/detail' },
  ],
])('the removal from a family: %s', (_, body, { family, refresh, page }) => {
  dispatchMessage({ top: '/smart-home-space/7/unshare/space', payload: JSON.stringify(body) })
  expect(mainStore().curFamilyData).toEqual(family)
  expect(storage.get('toRefresh')).toBe(refresh)
  // Leaving the current family must also clear the stack: the detail page is gone, not merely
  // covered by the home page.
  expect(pageStack().map(({ route }) => route)).toEqual([page])
})

test('the new owner of a family is told', () => {
  // The topic alone picks the handler, as this payload has no method.
  dispatchMessage({ top: '/smart-home-space/7/transfer/space', payload: '{"userId":"7","spaceName":"海边"}' })
  expect(storage.get('globalDialogStorage')).toEqual({
    title: '海边家庭 已转移给您',
    desc: '您已成为"海边"创建者',
    isOnceComfirmBtn: true,
  })
  // The dialog takes its texts from storage, so both the stored record and the opened page are
  // checked.
  expect(pageStack().pop()!.route).toBe('pages/global-page/global-dialog')
})
