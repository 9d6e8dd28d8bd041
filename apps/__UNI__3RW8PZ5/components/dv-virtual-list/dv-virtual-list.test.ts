// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import DvVirtualList from './dv-virtual-list.vue'

// Columns are row height, scroll offset and the drawn indexes in a view 700 px high. At 100 px and
// offset 250 the view covers 250 to 950, so rows 2 to 9 are drawn, the partly visible ones
// included; near the end the list stops at 999.
test.each([
  [218, 0, [0, 1, 2, 3]],
  [100, 250, [2, 3, 4, 5, 6, 7, 8, 9]],
  [300, 299_300, [997, 998, 999]],
])('rows of %i px at %i px', async (itemHeight, offset, drawn) => {
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  const list = mount(DvVirtualList, {
    props: { allList: Array.from({ length: 1000 }, (_, index) => index), itemHeight },
    slots: { itemView: '<template #itemView="{ item }">{{ item }}</template>' },
  })
  list.element.scrollTop = offset
  await list.trigger('scroll')
  expect(list.findAll('.row').map(row => Number(row.text()))).toEqual(drawn)
  expect(list.get<HTMLElement>('.all').element.style.height).toBe(`${1000 * itemHeight}px`)
})
