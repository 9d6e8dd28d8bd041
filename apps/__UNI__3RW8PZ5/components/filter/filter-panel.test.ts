// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { FilterSection } from './filter-choices.vue'
import FilterPanel from './filter-panel.vue'

test('the page sees the selection in its own records', async () => {
  const list: FilterSection[] = [
    {
      sectionName: '状态',
      subList: ['全部', '处理中'].map((name, index) => ({ name, btn_key: `${index}`, select: !index })),
    },
    { sectionName: '日期', subList: [{ name: '当天', btn_key: 'day' }] },
  ]
  // The panel must set `select` on the records of `list` itself: the test reads them again after
  // the tap, so a panel that worked on copies would fail.
  const panel = mount(FilterPanel, { props: { list, buttonSpan: 0 } })
  const tap = (text: string) =>
    panel
      .findAll('button')
      .find(button => button.text() === text)!
      .trigger('click')
  // Each tap on 确定 emits anew, so the last event counts. A section with nothing selected gives an
  // entry without a name.
  const confirmed = async () => {
    await tap('确定')
    return (panel.emitted('onConfirm')!.at(-1)![0] as { name?: string }[]).map(({ name }) => name)
  }

  await tap('处理中')
  expect(list[0]!.subList.map(({ select }) => select)).toEqual([false, true])
  expect(await confirmed()).toEqual(['处理中', undefined])
  // The date section began with nothing selected, yet a reset selects its first choice too.
  await tap('重置')
  expect(await confirmed()).toEqual(['全部', '当天'])
})
