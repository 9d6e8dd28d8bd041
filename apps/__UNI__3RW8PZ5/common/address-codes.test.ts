/*
 * Checks how places are listed and named, on a small file with one branch down to a district.
 */
import { expect, test } from 'vitest'
import { partsOf, placeName } from './address-codes'

const file = {
  city: { 710000: '台湾省', 350000: '福建省' },
  350000: { 350200: '厦门市' },
  350200: { 350203: '思明区' },
}

test('places stand in the order of their codes and are read from the province down', () => {
  expect(partsOf(file).map(({ name }) => name)).toEqual(['福建省', '台湾省'])
  // The district has no entry of its own, which gives an empty list, not an error.
  expect(partsOf(file, { code: '350203', name: '思明区' })).toEqual([])
  expect(placeName(file, ['350000', '350200', '350203', undefined])).toBe('福建省厦门市思明区')
  expect(placeName(file, ['999999', undefined])).toBe('')
})
