/*
 * Drives the route helpers against the platform's navigation stack, with a new store and a page
 * table of empty components for each test. The outcome is read from the stack, the toast and the
 * store. What the store knows of the role and of the devices' families decides whether a page for
 * managers opens. If the role must first be fetched, the move ends later, and the test has to wait
 * for the stack or the toast to change.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { pageStack, setPageTable, start } from '@platform/navigation'
import { hideToast, shownToast } from '@platform/toast'
import { mainStore } from '../store/main'
import type { DeviceDetail, SpaceDeviceItem } from '../store/types'
import { homeTab, pagesConfig, tabBar } from './pages'
import { buildRouteOptions, navigateToRoute, redirectToRoute, routeMap } from './router'

beforeEach(() => {
  hideToast()
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  setPageTable({ pages: pagesConfig, tabs: tabBar.map(({ path }) => path), component: () => ({}) })
  start(homeTab)
})

test('every page has its file', () => {
  // The glob's keys are paths relative to this folder and its values are loaders that nobody runs,
  // so the pages are looked up but not loaded.
  const files = import.meta.glob('../pages/**/*.vue')
  expect(pagesConfig.filter(({ path }) => !files[`../${path}.vue`])).toEqual([])
})

test('every page but the namesakes has a route key of its own', () => {
  // A key is only the last part of a path, so 124 pages give 121 keys. A new page raises both
  // numbers, or only the first if its last part is already taken.
  expect([pagesConfig.length, routeMap.size, routeMap.get('index')]).toEqual([124, 121, '/pages/user/index'])
})

test('a page gets its query exactly as given, whatever the text holds', () => {
  const query = { modelName: 'A&type=2 %', type: 1, none: null }
  expect(buildRouteOptions('model-search', query)?.url).toBe(
    '/pages/hw-device/model-search?modelName=A&type=2 %&type=1&none=',
  )
  navigateToRoute('message-detail', query)
  redirectToRoute('detail', query)
  // Read back from the address, modelName would end at its own "&". The redirect took the place of
  // the page before it, so one entry lies above the home tab.
  expect(pageStack().slice(1)).toEqual([
    { route: 'pages/detail/detail', query: { modelName: 'A&type=2 %', type: '1', none: '' } },
  ])
})

test.each(['', 'nowhere'])('the target "%s" leaves the page as it is, but is remembered', target => {
  const success = vi.fn()
  redirectToRoute(target, { from: 'a' }, {}, success)
  expect(pageStack()).toHaveLength(1)
  expect(success).not.toHaveBeenCalled()
  // buildRouteOptions stores the wish before it looks for the route, so a key without a page is
  // kept too.
  expect(mainStore().pageOption).toEqual({ target, query: { from: 'a' } })
})

test.each([
  ['ROLE_OWNER', true],
  ['ROLE_ADMIN', true],
  ['GENERAL_USER', false],
])('settings open for %s: %s', (roleCode, isOpen) => {
  mainStore().curRoleData = { roleCode }
  navigateToRoute('more-detail')
  expect(pageStack()).toHaveLength(isOpen ? 2 : 1)
  expect(shownToast.value === undefined).toBe(isOpen)
})

test('a role that isn’t known is asked for, as often as the user tries', async () => {
  mainStore().updateAuthorization('t')
  const answers: Record<string, unknown> = {
    'base-info': { userId: '7' },
    list: [{ spaceId: '1' }],
  }
  // The last part of the request's path picks the answer; one without an entry, as the role at
  // first, fails with code 1.
  vi.stubGlobal('fetch', async (url: string) => {
    const data = answers[url.split('?')[0]!.split('/').pop()!]
    return Response.json({ code: data ? 0 : 1, data })
  })
  navigateToRoute('more-detail')
  await vi.waitFor(() => expect(shownToast.value?.text).toBe('系统异常，请稍后再试'))
  expect(pageStack()).toHaveLength(1)
  answers.role = { roleCode: 'ROLE_OWNER' }
  navigateToRoute('more-detail')
  await vi.waitFor(() => expect(pageStack()).toHaveLength(2))
})

test.each([
  ['a device of the family', { deviceId: '5' }, true],
  ['a number for its id', { deviceId: 5 }, true],
  ['a group of the family', { virtualGroupId: '6' }, true],
  ['a new device below its gateway', { deviceId: '7' }, true],
  ['a device that no list has named yet', { deviceId: '10' }, true],
  ['a device of another family', { deviceId: '9' }, false],
  ['a new device below its gateway there', { deviceId: '8' }, false],
])('an owner manages %s: %s', (_what, query, isOpen) => {
  const store = mainStore()
  store.setCurFamilyData({ spaceId: '2' })
  store.getAllDeviceList([{ deviceId: '9' }] as SpaceDeviceItem[])
  store.setCurFamilyData({ spaceId: '1' })
  // Must follow the change of family, which empties the role. Device 9 stays noted under family 2,
  // although the current list is emptied.
  store.curRoleData = { roleCode: 'ROLE_OWNER' }
  store.getAllDeviceList([{ deviceId: '5' }, { deviceId: '6' }] as SpaceDeviceItem[])
  const record = (deviceId: string, gatewayId: string) =>
    store.getSaveDeviceDetail({ deviceDetail: { deviceId, gatewayId } as DeviceDetail })
  // No list names 7 or 8, so only their gateways tell the family: 5 stands in family 1, 9 in
  // family 2.
  record('7', '5')
  record('8', '9')
  navigateToRoute('more-detail', query)
  expect(pageStack()).toHaveLength(isOpen ? 2 : 1)
})

test('who loses their rights on a page for managers finds back to the home tab', () => {
  mainStore().curRoleData = { roleCode: 'ROLE_ADMIN' }
  navigateToRoute('device-info')
  mainStore().curRoleData = { roleCode: 'GENERAL_USER' }
  redirectToRoute('more-detail')
  // The page underneath is for managers too and the right is known to be lost, so finishMove goes
  // to the home tab.
  expect(pageStack().map(({ route }) => `/${route}`)).toEqual([homeTab])
})
