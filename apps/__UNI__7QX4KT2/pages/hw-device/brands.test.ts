import { expect, test } from 'vitest'
import { brandSections, searchBrands } from './brands'

const brand = (bn: string, pinyin?: string) => ({ id: bn, bn, pinyin })
const sections = brandSections({
  '#': [brand('7仓')],
  B: [brand('白桦', 'baihua')],
  A: [],
  C: [brand('CoolAir')],
})

test('sections stand in the order of the alphabet, without empty ones', () => {
  expect(sections.map(({ letter }) => letter)).toEqual(['B', 'C', '#'])
  expect(brandSections({})).toEqual([])
})

test.each([
  ['HUA', ['白桦']],
  ['桦', ['白桦']],
  ['a', ['白桦', 'CoolAir']],
  ['x', []],
])('"%s" finds %j', (text, names) => {
  expect(searchBrands(sections, text).map(({ bn }) => bn)).toEqual(names)
})
