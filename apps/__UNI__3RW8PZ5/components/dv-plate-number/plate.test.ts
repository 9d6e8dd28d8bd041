/*
 * Checks typing on a plate by playing key sequences through the pure functions of `plate`. `press`
 * carries the plate from key to key and gives its text and the final cursor, so a case shows both
 * what was written and where the next key would go.
 */
import { expect, test } from 'vitest'
import {
  emptyPlate,
  erase,
  keysFor,
  plateText,
  prefixPlate,
  showPlate,
  toggleNewEnergy,
  typeKey,
  type Plate,
} from './plate'

const steps: Record<string, (plate: Plate) => Plate | undefined> = { '<': erase, '+': toggleNewEnergy }

/** Presses keys one after the other: "<" deletes, "+" switches new energy, "@3" taps a box. */
function press(plate: Plate, keys: string) {
  // A tap is matched first, so that its digit isn't typed as a key.
  for (const key of keys.match(/@\d|./gu) ?? []) {
    const next =
      key[0] === '@'
        ? { ...plate, cursor: Number(key[1]) }
        : (steps[key] ?? (old => typeKey(old, key)))(plate)
    // `undefined` means that the key had no effect, and the plate stays as it was.
    plate = next ?? plate
  }
  return `${plateText(plate)} ${plate.cursor}`
}

// After seven characters the cursor stays on box 6, so in 粤B123456 the 6 replaces the 5. Switching
// to new energy on a full plate moves it to box 7, where the 6 is added instead.
test.each([
  ['typed in full', '粤B12345', '粤B12345 6'],
  ['a key too many replaces the last', '粤B123456', '粤B12346 6'],
  ['an eighth box after new energy', '粤B12345+6', '粤B123456 7'],
  ['new energy off again drops it', '粤B12345+6+', '粤B12345 6'],
  ['a filled box is emptied where it is', '粤B123@3<', '粤B13 3'],
  ['an empty box passes on to the one before', '粤B1<', '粤B 2'],
  ['a gap is left out', '闽@21', '闽1 3'],
  ['the first box too', '粤B1@0<', 'B1 0'],
  ['nothing before the first box', '粤<<', ' 0'],
])('%s', (_, keys, result) => {
  expect(press(emptyPlate(), keys)).toBe(result)
})

test('a prefix waits for a tap on a box', () => {
  const plate = prefixPlate(emptyPlate(), '粤B')
  // The cursor stands at 8, behind the last box, so the key is dropped.
  expect(press(plate, '1')).toBe('粤B 8')
  expect(press(plate, '@21')).toBe('粤B1 3')
})

test('a plate of eight characters is a new-energy one', () => {
  // Without the switch to new energy the eighth character would be missing from the text.
  expect(press(showPlate(emptyPlate(), '粤BD12345'), '')).toBe('粤BD12345 0')
})

// The second box leaves out the row of digits, so its keys begin with Q.
test.each([
  [0, '京'],
  [1, 'Q'],
  [2, '1'],
])('keys for box %i begin with %s', (cursor, key) => {
  expect(keysFor({ ...emptyPlate(), cursor })[0]![0]).toBe(key)
})
