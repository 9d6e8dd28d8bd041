// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import DvStepsRow from './dv-steps-row.vue'

// With three steps, active 1 gives one done, one current and one ahead. At the last index, 2, the
// final step counts as done too, so none is current.
test.each([
  [0, 'current ahead ahead'],
  [1, 'done current ahead'],
  [2, 'done done done'],
])('step %i is reached', (active, nodes) => {
  const options = ['a', 'b', 'c'].map(title => ({ title }))
  const steps = mount(DvStepsRow, { props: { options, active } }).findAll('li')
  expect(steps.map(step => step.classes().join()).join(' ')).toBe(nodes)
})
