// @vitest-environment happy-dom
import { shownToast } from '@platform/toast'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import DvTwoStageSelectDialog from './dv-two-stage-select-dialog.vue'

test('one entry of one group is chosen; another group drops it', async () => {
  const wrapper = mount(DvTwoStageSelectDialog)
  const itemList = [
    {
      name: 'A',
      list: [
        { id: 1, name: 'A1' },
        { id: 2, name: 'A2' },
      ],
    },
    { name: 'B', list: [{ id: 1, name: 'B1' }] },
  ]
  // The promise is kept unawaited, since it settles only with the confirmation that the taps below
  // lead to.
  const chosen = wrapper.vm.ask({ itemList, toastHint: '请选择' })
  await nextTick()
  const tap = (text: string) =>
    wrapper
      .findAll('button')
      .find(button => button.text() === text)!
      .trigger('click')

  await tap('A1')
  await tap('A2')
  // The mark is set on the caller's own entries, and choosing A2 takes it from A1.
  expect(itemList[0]!.list.map(entry => (entry as { select?: boolean }).select)).toEqual([false, true])
  await tap('B')
  await tap('确认')
  // Changing to B has dropped A2, so nothing is chosen: the hint appears and the dialog stays
  // open.
  expect([shownToast.value?.text, wrapper.vm.isShow()]).toEqual(['请选择', true])
  await tap('B1')
  await tap('确认')
  expect((await chosen)!.map(({ name }) => name)).toEqual(['B1'])

  wrapper.vm.ask({ itemList, selectOneLevelIndex: undefined })
  await nextTick()
  expect(wrapper.get('.active').text()).toBe('A')
  await tap('B')
  // B1 was confirmed in the first round, but a new `ask` starts without a choice.
  expect(wrapper.find('[aria-checked=true]').exists()).toBe(false)
})
