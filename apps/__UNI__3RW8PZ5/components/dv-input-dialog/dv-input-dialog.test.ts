// @vitest-environment happy-dom
import { shownToast } from '@platform/toast'
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import DvInputDialog from './dv-input-dialog.vue'

const place = () => {
  const wrapper = mount(DvInputDialog)
  return {
    dialog: wrapper.vm,
    type: (text: string) => wrapper.get('textarea').setValue(text),
    // Opening changes the state at once but the page only on the next tick, so both helpers wait
    // before they look for elements.
    counter: async () => (await nextTick(), wrapper.get('.dv-counter').text()),
    // The confirming button is the last one in the dialog.
    confirm: async () => (await nextTick(), wrapper.findAll('button').at(-1)!.trigger('click')),
  }
}

test('text and limit start anew, and a longer text is cut', async () => {
  const { dialog, type, counter } = place()
  dialog.open({ maxLength: 100 })
  await nextTick()
  await type('字'.repeat(60))
  expect(await counter()).toBe('60/100')
  // Opened again without closing in between. Options given as `undefined` count as left out, so
  // the limit returns to 50 instead of keeping 100, and the old text is gone.
  dialog.open({ title: '关单', inputValue: undefined, maxLength: undefined })
  expect(await counter()).toBe('0/50')
  await type('字'.repeat(60))
  expect(await counter()).toBe('50/50')
})

test('whoever takes the text closes the dialog', async () => {
  const { dialog, confirm } = place()
  const confirmEvent = vi.fn()
  dialog.open({ confirmEvent })
  await confirm()
  // With `open`, confirming hands over the text, even an empty one, and leaves the dialog open;
  // closing is up to the receiver.
  expect([confirmEvent.mock.calls, dialog.isShow()]).toEqual([[['']], true])
})

test('a question waits for a text where one is required', async () => {
  const { dialog, type, confirm } = place()
  // Not awaited here, since the promise stays open until a text is accepted. The empty
  // confirmation only shows the message.
  const answer = dialog.ask({ required: '请填写关单原因' })
  await confirm()
  expect([shownToast.value?.text, dialog.isShow()]).toEqual(['请填写关单原因', true])
  await type('重复')
  await confirm()
  // Unlike `open`, an accepted answer closes the dialog by itself.
  expect([await answer, dialog.isShow()]).toEqual(['重复', false])
})
