/*
 * Checks how a row of buttons is split between sheet, small and wide places. Each case spells its
 * buttons as letters, and the places are turned back into letters, so that order is compared too.
 */
import { expect, test } from 'vitest'
import { buttonPlaces, type DetailButtonItem } from './button-places'

/** A letter for each button; capital ones have a picture. */
test.each([
  ['a', { wide: 'a' }],
  ['Ab', { wide: 'Ab' }],
  ['abc', { small: 'a', wide: 'bc' }],
  ['ABc', { small: 'AB', wide: 'c' }],
  ['Abcde', { sheet: 'Abc', wide: 'de' }],
  ['ABCDe', { sheet: 'ABC', small: 'D', wide: 'e' }],
])('%s', (names, expected) => {
  // A small letter gets an empty `icon`, which counts as having no picture.
  const buttons = [...names].map(name => ({ name, icon: /[A-Z]/.test(name) ? 'icon' : '' }))
  const { sheet, small, wide } = buttonPlaces(buttons)
  const text = (places: DetailButtonItem[]) => places.map(({ name }) => name).join('')
  expect({ sheet: text(sheet), small: text(small), wide: text(wide) }).toEqual({
    sheet: '',
    small: '',
    ...expected,
  })
})
