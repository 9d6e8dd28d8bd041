// @vitest-environment happy-dom
import { back, open, pageStack, pressBack, setPageTable, start, topPage } from '@platform/navigation'
import { pageKey } from '@platform/page'
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test } from 'vitest'
import { nextTick, type Component } from 'vue'
import DvActionSheet from './dv-action-sheet/dv-action-sheet.vue'
import DvConfirmDialog from './dv-confirm-dialog/dv-confirm-dialog.vue'

// Each test starts on 'detail' with 'list' beneath it, so leaving the page shows as a change of
// route.
beforeEach(() => {
  setPageTable({ pages: [{ path: 'list' }, { path: 'detail' }], tabs: [], component: () => ({}) })
  start('list')
  open('detail')
  document.body.innerHTML = `<section id="page-${topPage()!.id}"></section>`
})

/**
 * Provides the page that is on top at the time of the call, so it must run after the pages have
 * been opened.
 */
const place = <Widget extends Component>(widget: Widget) =>
  mount(widget, { global: { provide: { [pageKey as symbol]: topPage() } } }).vm

const shownPage = () => pageStack().at(-1)!.route

// The device's back closes either popup and stays on the page. A program's back differs: with a
// dialog open it also leaves 'detail', with a sheet open it does not.
test.each([
  ['the device closes a dialog', DvConfirmDialog, pressBack, 'detail'],
  ['a program closes a dialog and leaves the page', DvConfirmDialog, back, 'list'],
  ['the device closes a sheet', DvActionSheet, pressBack, 'detail'],
  ['a program only closes a sheet', DvActionSheet, back, 'detail'],
])('back: %s', async (_, widget, goBack, page) => {
  const popup = place(widget as typeof DvConfirmDialog)
  popup.open()
  await goBack()
  expect([popup.isShow(), shownPage()]).toEqual([false, page])
  // With the popup gone, one more back has to end on 'list' in every case, so no closed popup may
  // swallow it.
  pressBack()
  expect(shownPage()).toBe('list')
})

test('an answer may leave the page at once', async () => {
  const sheet = place(DvActionSheet)
  sheet.open({ itemList: ['拍照', '从相册选择'], selectEvent: () => back() })
  // The buttons of the sheet are looked up in the document only after it has rendered.
  await nextTick()
  document.querySelectorAll('button')[1]!.click()
  // Nothing is awaited after the click, so closing the sheet and going back must both happen
  // synchronously.
  expect(shownPage()).toBe('list')
})
