// @vitest-environment happy-dom
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import SelectPropertyServiceType from './select-property-service-type.vue'

vi.mock('@platform/page', () => ({
  // The page is replaced by a stub: its isLatest is always true, so no answer counts as outdated,
  // and loading hands back the work it was given.
  usePage: () => ({ latest: () => () => () => true, loading: (work: unknown) => work }),
}))

const tree = [
  {
    id: '1',
    serviceName: '水电',
    serviceTypeName: '水电维修',
    children: [
      { id: '2', serviceName: '漏水' },
      { id: '3', serviceName: '照明' },
    ],
  },
]

/**
 * Flushing lets an answer requested during mounting arrive before the test looks. `names` reads
 * the events anew at each call, so it also sees later choices, and gives an empty list if nothing
 * was emitted.
 */
async function mounted(props: { selectDefault?: boolean; selectId?: string }, isSuccess = true) {
  const load = vi.fn(async () =>
    isSuccess ? { success: true as const, errMsg: '', data: tree } : { success: false as const, errMsg: '' },
  )
  const wrapper = shallowMount(SelectPropertyServiceType, { props: { load, ...props } })
  await flushPromises()
  const names = () => wrapper.emitted('onSelectType')?.map(([info]) => (info as { name: string }).name) ?? []
  return { wrapper, load, names }
}

// Names run from the top down: id 3 gives 水电维修-照明, where the parent's serviceTypeName wins over
// its serviceName.
test.each([
  [{ selectDefault: true }, ['水电维修-漏水']],
  [{ selectDefault: false }, []],
  [{ selectId: '3' }, ['水电维修-照明']],
  [{ selectDefault: false, selectId: 'unknown' }, []],
])('%o chooses %s', async (props, expected) => {
  expect((await mounted(props)).names()).toEqual(expected)
})

// Mounting with neither prop must not load anything. Clearing emits too, with an empty name, hence
// the second entry.
test('without a wish the page asks for the tree; a cleared choice is reported', async () => {
  const { wrapper, load, names } = await mounted({})
  expect(load).not.toHaveBeenCalled()
  await wrapper.vm.requestServiceType(false, '3')
  await flushPromises()
  wrapper.vm.clearSelectType()
  await flushPromises()
  expect(names()).toEqual(['水电维修-照明', ''])
})
