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

test('a column that gets shorter takes its wheel along', async () => {
  const value = ref([0, 30])
  const { reports, tap } = place(
    `<CusPickerView :picker-view-value="value" :column-list="[numbers(2), numbers(value[0] ? 28 : 31)]"
      @picker-view-change="reports.push(value = $event.detail.value)" />`,
    () => ({ value }),
  )
  await tap(0, 1)
  expect([reports.value, value.value]).toEqual([
    [
      [1, 30],
      [1, 27],
    ],
    [1, 27],
  ])
})
