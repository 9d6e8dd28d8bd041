/*
 * Checks which entries a screen shows for each form of kept text, and that written text leads back
 * to the same entries.
 */
import { expect, test } from 'vitest'
import { keptText, shownEntries } from './screen-list'

/**
 * The first id is beyond the exact range of a number: parsed as one, it would end in 000 instead
 * of 001. The row that writes it unquoted finds it only if parsing keeps its digits.
 */
const entries = ['1790000000000000001', '2'].map(id => ({
  id,
  name: id,
  picture: '',
  entry: { deviceId: id, deviceName: id },
}))
const [first] = entries

test.each([
  ['never written', undefined, true, 2],
  ['an empty device list', '', true, 2],
  ['an empty scene list', '', false, 0],
  ['a list without entries', '[]', true, 0],
  ['what is no list', '{"deviceId":"2"}', false, 2],
  ['one of them, and one that is gone', `[{"deviceId":${first!.id}},{"deviceId":"9"}]`, true, 1],
])('%s', (_name, kept, showsAllIfEmpty, count) =>
  expect(shownEntries(entries, kept, showsAllIfEmpty)).toHaveLength(count),
)

test('what is written shows the same again', () => {
  expect(keptText([first!])).toBe(`[{"deviceId":"${first!.id}","deviceName":"${first!.id}"}]`)
  expect(shownEntries(entries, keptText([first!]), false)).toEqual([first])
})
