// @vitest-environment happy-dom
import { shownToast } from '@platform/toast'
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import DvHistorySearch from '../dv-history-search/dv-history-search.vue'
import DvSearchBox from './dv-search-box.vue'

test('searches are kept under the key, without emoji', async () => {
  setActivePinia(createPinia())
  const box = mount(DvSearchBox, { props: { historyKey: 'staff' } })
  // The empty search is emitted but leaves no chip. The emoji is refused with a toast and emits
  // nothing, and the repeated 张三 is emitted again without a second chip.
  for (const text of ['张三', '李四', '', '😀', '张三']) {
    await box.get('input').setValue(text)
    await box.get('button').trigger('click')
  }
  expect(box.emitted('onSearch')).toEqual([['张三'], ['李四'], [''], ['张三']])
  expect(shownToast.value?.text).toBe('存在非法字符')

  // With fake timers the chip can be held for 600 ms without a real wait.
  vi.useFakeTimers()
  const chips = mount(DvHistorySearch, { props: { historyKey: 'staff' } })
  expect(chips.findAll('.chip').map(chip => chip.text())).toEqual(['张三', '李四'])
  const [first, second] = chips.findAll('.chip')
  await second!.trigger('click')

  await first!.trigger('pointerdown')
  vi.advanceTimersByTime(600)
  await first!.trigger('pointerup')
  await first!.trigger('click')
  // A browser sends a click after a long press too; it must not count as a choice, so 李四 from the
  // short tap stands alone.
  expect(chips.emitted('onClick')).toEqual([['李四']])
  await chips.get('.delete').trigger('click')
  expect(chips.emitted('onDelete')).toEqual([[{ deleteAll: false, item: '张三', index: 0 }]])
  expect(chips.findAll('.chip').map(chip => chip.text())).toEqual(['李四'])
  vi.useRealTimers()
})
