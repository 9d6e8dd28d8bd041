/*
 * Checks the side on which a reading falls together with the text shown for the same limits, and
 * then the file names made from picture paths.
 */
import { expect, test } from 'vitest'
import { compareToThreshold, formatThreshold, pictureFileName } from './threshold'

// A single limit is an upper one, so 51 against 50 gives 1. 正常 has no digits left to compare and
// gives 0.
test.each([
  ['31℃', '["20","30"]', 1, '[20,30]'],
  ['-5℃', '[0,40]', -1, '[0,40]'],
  ['30', '["20","30"]', 0, '[20,30]'],
  ['51', '["50"]', 1, '[上限50]'],
  ['正常', '["20","30"]', 0, '[20,30]'],
  [undefined, '["20"]', 0, '[上限20]'],
  ['99', '[]', 0, '-'],
  ['99', 'null', 0, '-'],
  ['99', undefined, 0, '-'],
  ['99', '["a","b"]', 0, '[a,b]'],
])('%s against %s', (parameter, threshold, side, text) => {
  expect([compareToThreshold(parameter, threshold), formatThreshold(threshold)]).toEqual([side, text])
})

test('a picture without an ending gets one', () => {
  expect(['/a/snap', 'http://b.test/x/a.jpg'].map(pictureFileName)).toEqual(['snap.png', 'a.jpg'])
})
