/*
 * Checks how a table cell turns the value at a path into text: 0 stays visible, null and missing
 * steps give an empty text, and arrays and whole records come out as JSON.
 */
import { expect, test } from 'vitest'
import { cellText } from './cell'

const person = { name: '王芳', age: 0, address: { building: '一栋' }, cars: ['粤B1'], note: null }

test.each([
  ['name', '王芳'],
  ['age', '0'],
  ['address.building', '一栋'],
  [['address', 'building'], '一栋'],
  ['address.street.number', ''],
  ['note.text', ''],
  ['cars', '["粤B1"]'],
])('the value at %s shows as "%s"', (path, text) => {
  expect(cellText(person, path)).toBe(text)
})

test('no path shows the record, no record nothing', () => {
  expect(cellText({ id: 1 })).toBe('{"id":1}')
  expect(cellText(undefined, 'name')).toBe('')
})
