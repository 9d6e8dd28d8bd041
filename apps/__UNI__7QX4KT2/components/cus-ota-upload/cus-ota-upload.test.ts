import { expect, test } from 'vitest'
import { offeredUpdates } from './offered-updates'

test('only the states -2 and 2 offer an update', () => {
  const entries = [-2, -1, 0, 1, 2].map(state => ({ state }))
  expect(offeredUpdates(entries)).toEqual([{ state: -2 }, { state: 2 }])
})
