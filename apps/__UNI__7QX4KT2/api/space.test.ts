/*
 * Checks that both device lists come back with `deviceType` as text, so that number 0 and "G" can
 * be compared alike.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { getDeviceAndGroupList, getScreenDevices } from './space'

test('the type of a device is a text, whatever the server sends', async () => {
  setActivePinia(createPinia())
  const data = [
    { deviceId: '1', deviceType: 0 },
    { deviceId: '2', deviceType: 'G' },
  ]
  // Builds a new response for each call, because a body can be read only once.
  vi.stubGlobal('fetch', async () => Response.json({ code: 0, data }))
  for (const answer of [
    await getDeviceAndGroupList({ spaceId: '1', roomId: null }),
    await getScreenDevices({ spaceId: '1', productId: '1' }),
  ])
    expect(answer.data?.map(({ deviceType }) => deviceType)).toEqual(['0', 'G'])
})
