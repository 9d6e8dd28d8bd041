// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, ref } from 'vue'
import CusPickerView from './cus-picker-view.vue'

const numbers = (count: number) => Array.from({ length: count }, (_, row) => String(row))
const settled = () => new Promise(resolve => setTimeout(resolve, 20))

/** A page that draws itself anew at every report. */
function place(template: string, more: () => object = () => ({})) {
  const reports = ref<number[][]>([])
  const page = mount(
    defineComponent({
      components: { CusPickerView },
      setup: () => ({ reports, numbers, ...more() }),
      template: `<p>{{ reports.length }}</p>${template}`,
    }),
  )
  const tap = async (column: number, row: number) => {
    await page.findAll('ul')[column]!.findAll('li')[row]!.trigger('click')
    await settled()
  }
  return { reports, tap }
}

test('columns and rows written into a template report only what was turned', async () => {
  const { reports, tap } = place(
    `<CusPickerView :column-list="[numbers(3), numbers(5)]" @picker-view-change="reports.push($event.detail.value)" />`,
  )
  await settled()
  expect(reports.value).toEqual([])
  await tap(1, 4)
  await tap(0, 2)
  expect(reports.value).toEqual([
    [0, 4],
    [2, 4],
  ])
})

test.each([
  ['the last day of a shorter month', numbers(31), numbers(28), 30, 27],
  ['the same second', numbers(60).slice(2), numbers(60), 3, 5],
  ['the first second that there is', numbers(60), numbers(60).slice(2), 1, 0],
])('a column that changes takes its wheel to %s', async (_, first, second, before, after) => {
  const value = ref([0, before])
  const { reports, tap } = place(
    `<CusPickerView :picker-view-value="value" :column-list="[numbers(2), value[0] ? second : first]"
      @picker-view-change="reports.push(value = $event.detail.value)" />`,
    () => ({ value, first, second }),
  )
  await tap(0, 1)
  expect(reports.value).toEqual([
    [1, before],
    [1, after],
  ])
})
