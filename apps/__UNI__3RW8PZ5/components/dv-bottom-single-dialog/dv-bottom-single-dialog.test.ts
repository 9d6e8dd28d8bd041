// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import Wheels from '../wheels.vue'
import DvBottomSingleDialog from './dv-bottom-single-dialog.vue'

/**
 * Mixes an object with plain texts, as both kinds of row are allowed in one list.
 */
const dataList = [{ name: '一栋' }, '二栋', '三栋']

async function opened(options: object) {
  const wrapper = mount(DvBottomSingleDialog)
  // Options come last so that a case can replace the rows, as the one with an empty list does.
  wrapper.vm.open({ dataList, ...options })
  await nextTick()
  return { wrapper, wheels: wrapper.getComponent(Wheels) }
}

test('a row shows its name, or else itself', async () => {
  const { wheels } = await opened({})
  expect(wheels.props('columns')[0]!.map(({ text }) => text)).toEqual(['一栋', '二栋', '三栋'])
})

// An index of -1 is what indexOf gives for a row that isn't in the list; it must fall back to 0.
// With no rows, confirming closes the dialog without calling the event.
test.each([
  ['the first position where no wheel was turned', { currentIndex: 2 }, [[2]]],
  ['the first row where nothing was chosen before', { currentIndex: -1 }, [[0]]],
  ['nothing without rows', { dataList: [] }, []],
])('confirming gives %s', async (_, options, calls) => {
  const confirmEvent = vi.fn()
  const { wrapper, wheels } = await opened({ ...options, confirmEvent })
  wheels.vm.$emit('confirm')
  expect(confirmEvent.mock.calls).toEqual(calls)
  expect(wrapper.vm.isShow()).toBe(false)
})

// The second opening passes no options, so its start comes from what the dialog kept: a cancelled
// turn to 2 is still there, while after confirming it begins at 0 again.
test.each([
  ['cancelled', 'cancel', 2],
  ['confirmed', 'confirm', 0],
] as const)('the opening after a %s choice', async (_, ending, start) => {
  const { wrapper, wheels } = await opened({ currentIndex: 0 })
  wheels.vm.$emit('turn', [2])
  wheels.vm.$emit(ending)
  wrapper.vm.open()
  await nextTick()
  expect(wrapper.getComponent(Wheels).props('values')).toEqual([start])
})
