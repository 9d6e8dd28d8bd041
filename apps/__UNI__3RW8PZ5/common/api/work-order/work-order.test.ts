/*
 * Pins how picture lists become text: JSON, or nothing when empty.
 */
import { expect, test } from 'vitest'
import { pictureListText } from './work-order'

test('pictures travel as one text', () => {
  expect(pictureListText(['/a.png', '/b.png'])).toBe('["/a.png","/b.png"]')
  expect(pictureListText([])).toBe('')
})
