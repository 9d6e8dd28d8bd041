// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import DvBottomOptionsDialog from './dv-bottom-options-dialog.vue'

// The sheet changes the caller's own array instead of answering with a new one, so the caller sees
// each tick at once.
test('several choices are kept, sorted, in the list of the page', async () => {
  const sheet = mount(DvBottomOptionsDialog)
  const current = ['b']
  const changeEvent = vi.fn()
  sheet.vm.open({ type: 'checkbox', dataList: ['b', 'a'], current, changeEvent })
  await nextTick()
  const [, a] = sheet.findAll('[role=checkbox]')
  await a!.trigger('click')
  // Plain appending would give b before a; the expected order shows the sorting.
  expect(current).toEqual(['a', 'b'])
  // toBe asks for the very same array, not an equal one.
  expect(changeEvent.mock.lastCall![0]).toBe(current)
  expect(a!.attributes('aria-checked')).toBe('true')
  await a!.trigger('click')
  // A second click takes the choice out again, and the sheet stays open.
  expect([current, sheet.vm.isShow()]).toEqual([['b'], true])
})

// With no type given the rows are radios, and one click both answers and closes.
test('a single choice closes the sheet', async () => {
  const sheet = mount(DvBottomOptionsDialog)
  const changeEvent = vi.fn()
  sheet.vm.open({ dataList: ['1', '2'], current: '2', changeEvent })
  await nextTick()
  const rows = sheet.findAll('[role=radio]')
  expect(rows.map(row => row.attributes('aria-checked'))).toEqual(['false', 'true'])
  await rows[0]!.trigger('click')
  expect([changeEvent.mock.calls, sheet.vm.isShow()]).toEqual([[['1']], false])
})
