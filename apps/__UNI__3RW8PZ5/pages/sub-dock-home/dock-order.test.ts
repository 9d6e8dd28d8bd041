// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { useMenuStore } from './dock-order'
import { ownerMenus } from './menus'

const menu = (menuId: number, children?: object[]) => ({ menuId, name: String(menuId), children }) as never

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  setActivePinia(createPinia())
})
afterEach(() => vi.useRealTimers())

function openStore() {
  const store = useMenuStore()
  store.setUserId('139')
  store.setCommunityId('7')
  return store
}
const order = () => openStore().normalMenus.map(({ menuId }) => menuId)

test('the menus of the owner groups, in the order of the tree', () => {
  const tree = [menu(9, [menu(91)]), menu(2, [menu(42)]), menu(50), menu(1, [menu(27), menu(5)])]
  expect(ownerMenus(tree).map(({ menuId }) => menuId)).toEqual([42, 27, 5])
})

test('most used first, then last used, also after a restart', async () => {
  const store = openStore()
  store.initUserMenuData('139', '7', [])
  store.initUserMenuData('139', '7', [menu(27), menu(5), menu(79), menu(42)])
  expect(order()).toEqual([27, 79, 42])
  for (const menuId of [42, 79, 42, 99]) {
    vi.advanceTimersByTime(1000)
    store.recordMenuUsage(menuId)
  }
  expect(order()).toEqual([42, 79, 27])
  vi.advanceTimersByTime(1000)
  store.recordMenuUsage(79)
  expect(order()).toEqual([79, 42, 27])
  store.initUserMenuData('139', '7', [menu(102)])
  await nextTick()
  setActivePinia(createPinia())
  expect(order()).toEqual([79, 42, 27])
  useMenuStore().setCommunityId('8')
  expect(useMenuStore().normalMenus).toEqual([])
})
