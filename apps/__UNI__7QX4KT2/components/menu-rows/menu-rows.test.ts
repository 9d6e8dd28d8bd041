// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import MenuRows, { type MenuRow } from './menu-rows.vue'

test('a switch shows the wish only until its write has ended, and takes no second tap before', async () => {
  // Each tap that gets through leaves its resolver here, so the test decides when a write ends and
  // how.
  const writes: ((isDone: boolean) => void)[] = []
  const row: MenuRow = reactive({
    title: '告警',
    isOn: false,
    async tap(isOn: boolean) {
      if (await new Promise<boolean>(resolve => writes.push(resolve))) row.isOn = isOn
    },
  })
  const toggle = mount(MenuRows, { props: { rows: [row] } }).get('[role=switch]')
  const isOn = () => toggle.attributes('aria-checked') === 'true'
  // The failed write comes first and leaves the row off, so the second round starts from off again
  // and wishes for on; in the other order its wish would be off.
  for (const isDone of [false, true]) {
    await toggle.trigger('click')
    await toggle.trigger('click')
    expect([writes.length, isOn()]).toEqual([1, true])
    writes.pop()!(isDone)
    await flushPromises()
    expect(isOn()).toBe(isDone)
  }
})

test('rows answer to taps as their data says', async () => {
  const tap = vi.fn()
  // Row a gets its arrow from `tap` alone, b is hidden by `when`, and c shows its 0 although that
  // is falsy.
  const rows = [
    { title: 'a', tap },
    { title: 'b', when: false },
    { title: 'c', value: 0, arrow: true },
  ]
  const list = mount(MenuRows, { props: { rows } })
  const shown = list.findAll('.cus-list-item')
  expect(shown.map(row => [row.text(), row.classes('arrow')])).toEqual([
    ['a', true],
    ['c0', true],
  ])
  await Promise.all(shown.map(row => row.trigger('click')))
  expect(tap).toHaveBeenCalledTimes(1)
})
