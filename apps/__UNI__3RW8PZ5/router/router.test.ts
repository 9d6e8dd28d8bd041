/*
 * Checks the page table against the `.vue` files on disk and the router against the platform's
 * real page stack. Each test starts with the index page open.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { open, pageStack, setPageTable, topPage } from '@platform/navigation'
import { ownBar, pageTable } from './pages'
import { buildPageRouteOptions, navigateToPage, redirectToPage, router } from './router'

beforeEach(() => {
  setPageTable({ pages: pageTable, tabs: [], component: () => ({}) })
  // Puts one page on the stack, which the later stack checks count on.
  open('/pages/index/index')
})

test('every page has its file', () => {
  const files = import.meta.glob('../pages/**/*.vue')
  expect(pageTable.filter(({ path }) => !files[`../${path}.vue`])).toEqual([])
})

test('every page has a key of its own, and every feature its pages', () => {
  // Pages sharing a key would fall together in the router and make it smaller than the table.
  expect(router.size).toBe(pageTable.length)
  // Fails if `ownBar` names a key that no page has.
  expect(pageTable.filter(page => page.ownBar)).toHaveLength(ownBar.size)
  // '../pages/sub-order/…' has the feature at index 2; table paths lack the '..', so there it is
  // 1.
  const folders = Object.keys(import.meta.glob('../pages/sub-*/**/*.vue')).map(file => file.split('/')[2])
  const features = pageTable
    .map(({ path }) => path.split('/')[1])
    .filter(folder => folder?.startsWith('sub-'))
  expect(new Set(folders)).toEqual(new Set(features))
})

// Commas stay unescaped, and null becomes an empty value.
test.each([
  ['p-repair-detail', { repairNo: 'R1' }, '/pages/sub-repair/pages/property/p-repair-detail?repairNo=R1'],
  ['index', {}, '/pages/index/index?'],
  [
    'h-car-manage',
    { a: '1,2,3', b: 2, c: null },
    '/pages/sub-approve/h-car-manage/h-car-manage?a=1,2,3&b=2&c=',
  ],
])('the address of %s', (key, query, url) => {
  expect(buildPageRouteOptions(key, query)?.url).toBe(url)
})

test('a page gets its query as it was given, whatever stands in it', () => {
  // Characters with a meaning in addresses, which must survive the trip.
  const house = JSON.stringify({ name: 'A&B=1?座', note: '100%' })
  navigateToPage('h-repair-register', { house, count: 2 })
  expect(topPage()?.query).toEqual({ house, count: '2' })
  redirectToPage('h-repair-list')
  expect(pageStack().map(({ route }) => route)).toEqual([
    'pages/index/index',
    'pages/sub-repair/pages/home/repair-list/h-repair-list',
  ])
})

// 'constructor' exists on every plain object, so a careless lookup would find it.
test.each([
  ['', '跳转目标不存在router中'],
  ['h-project-select', '跳转目标不存在'],
  ['constructor', '跳转目标不存在'],
])('the key "%s" opens nothing', (key, message) => {
  const errors = vi.spyOn(console, 'error').mockReturnValue()
  navigateToPage(key)
  expect(pageStack()).toHaveLength(1)
  expect(errors.mock.calls.flat()).toContain(message)
})
