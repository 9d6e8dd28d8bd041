import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { getFirmwareTypeNames } from './firmware'

test.each([
  [null, undefined],
  [[{ type: 3, name: '固件' }], new Map([[3, '固件']])],
])('a list of names takes the place of the known ones only if there is one: %j', async (data, names) => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', async () => Response.json({ code: 0, data }))
  expect(await getFirmwareTypeNames()).toEqual(names)
})
