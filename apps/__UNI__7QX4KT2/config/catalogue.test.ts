/*
 * Pins the built-in catalogue: single products with their panels, the panel that stands for a
 * category, and the totals.
 */
import { expect, test } from 'vitest'
import { defaultCategoryCodeList as list, findCategory, findProduct } from './catalogue'

test.each([
  ['0ZVSP0100U0A', 'SP01', 'canelswitch-page', true],
  ['0ZVSP020050D', 'SP02', 'nonIntegrated-cirtain-page', true],
  ['0DVSP0300102', 'SP03', 'dimmerswitch-page', true],
  ['0ZVSP0500508', 'SP05', 'hwvirtualdevice-page', true],
  ['0ZVIR000040E', 'IR00', 'hwdevice-page', true],
  ['0ZVSS090010L', 'SS09', 'environmentaldetectorco2-page', true],
  ['0ZVGW0100400', 'GW01', 'concentrator-page', false],
])('product %s', (productId, categoryCode, component, hasScene) =>
  expect(findProduct(list, productId)).toMatchObject({ categoryCode, component, hasScene }),
)

test('a category shows the panel of its first product', () => {
  // IR00 gives hwdevice-page because its first serial, 0040E, is an exception; the exception in
  // SP05 is the fourth serial and doesn't count.
  expect(['SP02', 'SP05', 'IR00', 'SS09', 'XX00'].map(code => findCategory(list, code)?.component)).toEqual([
    'curtain-page',
    'air-conditioner-page',
    'hwdevice-page',
    'environmentaldetector-page',
    undefined,
  ])
})

test('every product is there, and fifteen central control screens are gateways too', () => {
  // Counts entries, not distinct ids: six serials stand twice in the table. Of 23 screens 8 are
  // listed as without gateway, which leaves 15.
  expect(list).toHaveLength(130)
  expect(list.filter(({ extendedField }) => extendedField?.hasGetaway)).toHaveLength(15)
})
