// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import DvInput from './dv-input.vue'

test('what is too much leaves the field again', async () => {
  const input = mount(DvInput, { props: { maxLength: 3 } })
  const field = input.get('input')
  await field.setValue('一二三')
  await field.setValue('一二三四')
  // Both sides are checked: the element itself is set back to three characters, and the last event
  // carries the cut text.
  expect([field.element.value, input.emitted('input')!.at(-1)]).toEqual(['一二三', ['一二三']])
})
