// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { Swipe } from 'vant'
import { expect, test } from 'vitest'
import DvTabMenu from './dv-tab-menu.vue'

test('the last tapped tab wins, however late the pages follow', async () => {
  const menu = mount(DvTabMenu, {
    props: { tabList: [{ name: 'a' }, { name: 'b' }, { name: 'c' }], selectIndex: 0 },
    slots: { swiperItem: () => 'page' },
  })
  const pages = menu.findComponent(Swipe)
  const tabs = menu.findAll('button')
  await tabs[1]!.trigger('click')
  await tabs[2]!.trigger('click')
  pages.vm.$emit('change', 1)
  pages.vm.$emit('change', 2)
  expect(menu.emitted('update:selectIndex')).toEqual([[1], [2]])

  pages.vm.$emit('dragStart', { index: 2 })
  pages.vm.$emit('change', 1)
  pages.vm.$emit('dragEnd', { index: 1 })
  expect(menu.emitted('update:selectIndex')!.at(-1)).toEqual([1])
  expect(menu.emitted('changeSwiper')).toEqual([[2], [1]])
})
