// @vitest-environment happy-dom
import { setPageTable, start, topPage } from '@platform/navigation'
import { pageKey } from '@platform/page'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import CusTabs from './cus-tabs.vue'

test('long labels are shortened, and only the very same value is active', async () => {
  setPageTable({ pages: [{ path: 'page' }], tabs: [], component: () => ({}) })
  start('page')
  const tabs = [
    { label: '0123456789', value: 0 },
    { label: '0123456789x', value: '0' },
  ]
  const strip = mount(CusTabs, { props: { tabs }, global: { provide: { [pageKey as symbol]: topPage() } } })
  const buttons = strip.findAll('button')
  expect(buttons.map(button => button.text())).toEqual(['0123456789', '01234567...'])
  expect(buttons.map(button => button.classes('active'))).toEqual([false, true])
  await buttons[0]!.trigger('click')
  expect(strip.emitted('tabChange')).toEqual([[tabs[0]]])
})
