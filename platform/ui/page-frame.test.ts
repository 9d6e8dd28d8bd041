// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { showLoading } from '../loading'
import { setPageTable, start, topPage } from '../navigation'
import PageFrame from './page-frame.vue'

test('the return key sends no form while the page is loading', async () => {
  const send = vi.fn()
  setPageTable({ pages: [{ path: 'form' }], tabs: [], component: () => () => h('form', { onSubmit: send }) })
  start('form')
  const form = mount(PageFrame, { props: { page: topPage()!, hidden: false } }).get('form')
  await form.trigger('submit')
  // While this loading lasts, the frame has to stop the event before the form's own handler sees
  // it, so the count stays at 1.
  const hide = showLoading()
  await form.trigger('submit')
  expect(send).toHaveBeenCalledTimes(1)
  hide()
  // Sent again after `hide`: of the three submits, the first and the last are counted.
  await form.trigger('submit')
  expect(send).toHaveBeenCalledTimes(2)
})
