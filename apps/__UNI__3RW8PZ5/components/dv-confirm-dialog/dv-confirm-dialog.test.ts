// @vitest-environment happy-dom
import { pageKey } from '@platform/page'
import type { PageEntry } from '@platform/navigation'
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import DvConfirmDialog from './dv-confirm-dialog.vue'

/**
 * All tests share this entry; its popups list is where an open dialog registers, and its id
 * matches the section "page-1".
 */
const page = { id: 1, popups: [], loading: { value: [] } } as unknown as PageEntry

function place() {
  // Replacing the whole body also removes what an earlier test rendered.
  document.body.innerHTML = '<section id="page-1"></section>'
  const dialog = mount(DvConfirmDialog, { global: { provide: { [pageKey as symbol]: page } } }).vm
  return {
    dialog,
    // Waits a tick first, because an opening reaches the DOM only with Vue's next update.
    text: async () => (await nextTick(), document.querySelector('.van-popup')!.textContent),
    press: async (text: string) => {
      await nextTick()
      ;[...document.querySelectorAll('button')].find(button => button.textContent!.includes(text))!.click()
    },
  }
}

// Emptied in place, so the page keeps the same array.
afterEach(() => (page.popups.length = 0))

test('an opening keeps what earlier ones set, a question starts afresh', async () => {
  const { dialog, text, press } = place()
  const stale = vi.fn()
  dialog.open({ title: '派单', isShowCancel: false, confirmText: '设置', confirmEvent: stale })
  dialog.open({ content: '是否抢单' })
  // Title and button text come from the first opening, the content from the second, and the cancel
  // button stays hidden.
  expect(await text()).toBe('派单是否抢单设置')

  const answer = dialog.ask({ content: '是否抢单' })
  // The question drops the earlier title, brings the cancel button back and restores the default
  // button text.
  expect(await text()).toBe('是否抢单取消确定')
  await press('确定')
  expect(await answer).toBe(true)
  // The handler of the earlier opening must not hear the answer to the question.
  expect(stale).not.toHaveBeenCalled()
})

test('an answer comes after the dialog has closed; closing without one gives none', async () => {
  const { dialog, press } = place()
  const shownAtAnswer: unknown[] = []
  // Records the state at the moment of the callback, which a check made afterwards couldn't tell.
  dialog.open({ cancelEvent: () => shownAtAnswer.push(dialog.isShow(), page.popups.length) })
  await press('取消')
  expect(shownAtAnswer).toEqual([false, 0])

  const cancelled = dialog.ask()
  await press('取消')
  expect(await cancelled).toBe(false)

  const dismissed = dialog.ask()
  // Closes through the page's own list, without a button, so the answer is undefined and can be
  // told from the false of a cancellation.
  page.popups[0]!.close()
  expect(await dismissed).toBeUndefined()
})
