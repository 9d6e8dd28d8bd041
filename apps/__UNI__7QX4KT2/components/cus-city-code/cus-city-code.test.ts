// @vitest-environment happy-dom
import { shownToast } from '@platform/toast'
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { getRegionList, type Region } from '@home/api/region'
import CusCityCode from './cus-city-code.vue'

vi.mock('@home/api/region', () => ({ getRegionList: vi.fn() }))

const region = (name: string): Region => ({ name, adCode: `code of ${name}` })
const cities: Record<string, string[]> = { Large: ['East', 'West'], Small: ['Only'], Empty: [] }

let picker: ReturnType<typeof mount<typeof CusCityCode>>
const tap = async (text: string) => {
  const target = picker.findAll('[role=tab], .cus-list-item, .bar button').find(item => item.text() === text)
  await target!.trigger('click')
  await flushPromises()
}
const rows = () => picker.findAll('.cus-list-item').map(row => row.text())
const tabs = () => picker.findAll('[role=tab]').map(tab => tab.text())

beforeEach(async () => {
  vi.mocked(getRegionList).mockImplementation(async ({ code }) => ({
    success: true,
    errMsg: '',
    data: (code ? cities[code.slice('code of '.length)]! : Object.keys(cities)).map(region),
  }))
  picker = mount(CusCityCode)
  picker.vm.open()
  await flushPromises()
})

test('a province with several cities asks for one', async () => {
  await tap('Large')
  expect(rows()).toEqual(['East', 'West'])
  await tap('确认')
  expect(shownToast.value?.text).toBe('请选择城市')
  expect(picker.emitted('cityCodeChoose')).toBeUndefined()

  await tap('West')
  await tap('Large')
  await tap('West')
  expect(rows()).toEqual(['East', 'West'])
  await tap('确认')
  expect(picker.emitted('cityCodeChoose')).toEqual([
    [{ provinceName: 'Large', provinceCode: 'code of Large', cityName: 'West', cityCode: 'code of West' }],
  ])
})

test.each([
  ['Small', ['Small', 'Only'], ['Only'], 'code of Only'],
  ['Empty', ['Empty'], Object.keys(cities), 'code of Empty'],
])('the province %s needs no second choice', async (province, tabsAfter, rowsAfter, cityCode) => {
  await tap(province)
  expect(tabs()).toEqual(tabsAfter)
  expect(rows()).toEqual(rowsAfter)
  await tap('确认')
  expect(picker.emitted('cityCodeChoose')).toMatchObject([[{ provinceName: province, cityCode }]])
})

test('the cities of a province that was left again, or that could not be had, count for nothing', async () => {
  const slow = vi.mocked(getRegionList).getMockImplementation()!
  let answer!: () => void
  vi.mocked(getRegionList).mockImplementationOnce(async values => {
    await new Promise<void>(resolve => (answer = resolve))
    return slow(values)
  })
  await tap('Empty')
  await tap('Empty')
  await tap('Large')
  answer()
  await flushPromises()
  expect(tabs()).toEqual(['Large', '请选择'])

  await tap('Large')
  vi.mocked(getRegionList).mockResolvedValueOnce({ success: false, errMsg: '', data: undefined as never })
  await tap('Empty')
  await tap('确认')
  expect(picker.emitted('cityCodeChoose')).toBeUndefined()
})
