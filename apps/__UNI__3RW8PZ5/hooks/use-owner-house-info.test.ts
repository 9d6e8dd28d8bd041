// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import PageFrame from '@platform/ui/page-frame.vue'
import { setPageTable, start, topPage } from '@platform/navigation'
import { shownToast } from '@platform/toast'
import { ask } from '../components/ask'
import { useOwnerHouseInfo } from './use-owner-house-info'

// No dialog opens in these tests; where a choice matters, the test sets the index that the user
// would pick.
vi.mock('../components/ask')

/**
 * The second record is the odd one: its household type is not '1', so onlyOwnerHouse drops it, and
 * without a building its name starts with the unit.
 */
const records = [
  { houseId: '11', buildingName: '1栋', unitName: '2单元', houseName: '1201', householdType: '1' },
  { houseId: '12', unitName: '1单元', houseName: '602', householdType: '3' },
  { houseId: '13', buildingName: '5栋', unitName: '1单元', houseName: '901', householdType: '1' },
]

/**
 * Runs the hook inside a mounted page, because its houses load with the page. Every request gets
 * `houses` as its answer, whichever service is asked.
 */
function openPage(options: Parameters<typeof useOwnerHouseInfo>[0], houses: unknown[] = records) {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    // Built anew for each request: a response body can be read only once, and houses added to the
    // array later appear in the next answer.
    return new Response(JSON.stringify({ code: 0, data: { records: houses } }))
  })
  // Assigned in setup, which runs during mount, so it is filled by the time it is returned.
  let info!: ReturnType<typeof useOwnerHouseInfo>
  const component = { setup: () => ((info = useOwnerHouseInfo(options)), () => h('div')) }
  setPageTable({ pages: [{ path: 'pages/form' }], tabs: [], component: () => component })
  // Must come before mount, which takes the started page from topPage().
  start('pages/form')
  mount(PageFrame, { props: { page: topPage()!, hidden: false } })
  return info
}

/**
 * A timer fires only after the pending promise callbacks, so the mocked answer has been handled by
 * then.
 */
const loaded = () => new Promise(resolve => setTimeout(resolve))

beforeEach(() => {
  setActivePinia(createPinia())
})

test('the first house is chosen, or the preferred one', async () => {
  const info = openPage({ queryPassHouseList: true })
  await loaded()
  expect(info.passHouseList.value.map(({ name }) => name)).toEqual([
    '1栋2单元1201',
    '1单元602',
    '5栋1单元901',
  ])
  expect(info.currentSelectHouseInfo).toEqual({ name: '1栋2单元1201', id: '11', index: 0 })
  // Ids are compared as text, so the number 13 finds '13'.
  info.selectDefaultHouseId(13)
  expect(info.currentSelectHouseInfo).toEqual({ name: '5栋1单元901', id: '13', index: 2 })
  // An unknown id gives -1 in the search, which is raised to 0, the first house.
  info.selectDefaultHouseId('99')
  expect(info.currentSelectHouseInfo.index).toBe(0)
})

test('only houses of their own, and a name that is preferred before the list comes', async () => {
  const info = openPage({ queryPassHouseList: true, onlyOwnerHouse: true })
  // The list is still empty here, so the name is only remembered and applied when the houses
  // arrive.
  info.selectDefaultHouseName('5栋1单元901')
  await loaded()
  // House 13 stands at index 1 instead of 2, since the filter has removed house 12 before it.
  expect(info.currentSelectHouseInfo).toEqual({ name: '5栋1单元901', id: '13', index: 1 })
})

test('switched off, a late answer changes nothing', async () => {
  const info = openPage({ queryPassHouseList: true })
  // The request is already out; the wish is checked again when its answer arrives, and the list is
  // then left alone.
  info.setQueryHouse(false)
  await loaded()
  expect(info.passHouseList.value).toEqual([])
})

test('a list that did not come is asked for again before a choice', async () => {
  const houses: unknown[] = []
  const info = openPage({ queryPassHouseList: true }, houses)
  await loaded()
  // The pick of 0 plays no part in the first call, which ends with the message before any dialog
  // because the list is still empty.
  vi.mocked(ask).mockResolvedValue(0)
  await info.onShowPassHouseListDialog()
  expect(info.currentSelectHouseInfo).toEqual({ name: '', id: '', index: 0 })
  expect(shownToast.value?.text).toBe('暂无可选择的房屋')
  // Fills the very array that the mocked fetch reads, so the second call finds houses.
  houses.push(...records)
  await info.onShowPassHouseListDialog()
  expect(info.currentSelectHouseInfo).toMatchObject({ id: '11' })
})

test('a choice waits for the list that is under way, and stays', async () => {
  const info = openPage({ queryPassHouseList: true })
  vi.mocked(ask).mockResolvedValue(2)
  // Called without waiting for the load, so it has to join the request under way; a second one
  // could choose the default house again over the user's pick.
  await info.onShowPassHouseListDialog()
  await loaded()
  expect(fetch).toHaveBeenCalledTimes(1)
  expect(info.currentSelectHouseInfo).toMatchObject({ id: '13' })
})

test('a form is checked once its houses have come', async () => {
  const info = openPage({ queryPassHouseList: true })
  // True means that the page is still open; the default house has been chosen by then.
  expect(await info.areHousesKnown()).toBe(true)
  expect(info.currentSelectHouseInfo).toMatchObject({ id: '11' })
})

test('who has no house to renovate reads why', async () => {
  const info = openPage({ queryDecorationHouseList: true })
  await loaded()
  // Replaces the answer only after the first load. As the list is empty, opening the dialog asks
  // again, and the message of this answer is shown in place of the general '暂无可选择的房屋'.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    return new Response(
      JSON.stringify({ code: 0, msg: '您没有可以申请装修的房屋', data: { houseList: null } }),
    )
  })
  await info.onShowPassHouseListDialog()
  expect(shownToast.value?.text).toBe('您没有可以申请装修的房屋')
})
