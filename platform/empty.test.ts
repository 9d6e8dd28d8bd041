/*
 * Checks what `filled` puts in place of missing values, from plain lists and counts to nested
 * records.
 */
import { expect, test } from 'vitest'
import { filled } from './empty'

test.each<[unknown, unknown, unknown]>([
  [undefined, [], []],
  [[1], [], [1]],
  [undefined, [{ rows: [] }], []],
  [[{ id: 1 }], [{ rows: [] }], [{ id: 1, rows: [] }]],
  [undefined, 0, 0],
  ['12', 0, 12],
  ['--', 0, 0],
  [undefined, {}, {}],
  ['', {}, {}],
  [
    { id: 1, count: '3' },
    { count: 0, rows: [], of: { total: 0 } },
    { id: 1, count: 3, rows: [], of: { total: 0 } },
  ],
])('%j, with %j for nothing, is %j', (data, empty, result) => {
  // '--' gives 0 because `Number` makes it `NaN`, which falls back to 0.
  expect(filled(data, empty)).toEqual(result)
})
