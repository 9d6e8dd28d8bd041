/*
 * Checks when a chosen house is refused, and how many pages are closed to get back to the form.
 */
import { expect, test } from 'vitest'
import { refusalOf, stepsToForm } from './house-choice'

test.each([
  ['2', '已在此房屋中'],
  ['1', '请勿重复申请'],
  ['3', undefined],
  ['9', undefined],
])('a relation in state %s', (auditStatus, expected) => {
  // A relation in state 9 comes first, so the search has to go on past it.
  const relations = ['9', auditStatus].map(auditStatus => ({ houseId: '7', householdType: '1', auditStatus }))
  expect(refusalOf({ entityId: '7', entityName: '' }, relations)).toBe(expected)
  expect(refusalOf({ entityId: '8', entityName: '' }, relations)).toBe(undefined)
})

// Of two forms the upper one counts: five pages with it at index 2 leave 5 - 1 - 2 = 2 to close.
test.each([
  ['h-dock-home h-bind-home h-build-select h-house-select', 2],
  ['h-bind-home h-dock-home h-bind-home h-build-select h-house-select', 2],
  ['h-add-house h-add-house-member h-build-select h-house-select', 3],
  ['index h-my-house h-build-select h-house-select', 3],
])('%s closes %i pages', (keys, steps) => {
  expect(stepsToForm(keys.split(' ').map(key => `pages/sub-my-house/pages/home/${key}`))).toBe(steps)
})
