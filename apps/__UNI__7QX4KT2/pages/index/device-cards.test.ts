import { expect, test } from 'vitest'
import { defaultCategoryCodeList } from '@home/config/catalogue'
import type { SpaceDeviceItem } from '@home/store/types'
import { applyStates, cardTarget, stateText, updateCards, withRoom } from './device-cards'

const device = (fields: Partial<SpaceDeviceItem>) =>
  ({ deviceId: '1', deviceName: '', deviceType: '1', productId: '', ...fields }) as SpaceDeviceItem

test.each([
  [{ deviceType: '0', productId: '0ZVGW0100000' }, 'concentrator-detail', { deviceId: '1' }],
  [{ deviceType: '0', productId: '0ZVGW0000103' }, 'getway-detail', { deviceId: '1' }],
  [{ deviceType: 'G' }, 'group-detail', { virtualGroupId: '1' }],
  [{ deviceType: '1', productId: '0ZVIPC000101' }, 'ipc-detail', { deviceId: '1' }],
  [{ deviceType: '2', productId: '0ZVSP0100907' }, 'detail', { deviceId: '1' }],
] as const)('a card of %o opens %s', (fields, route, query) => {
  expect(cardTarget(device(fields), defaultCategoryCodeList)).toEqual([route, query])
})

test('a new list keeps the records of the devices that stay', () => {
  const first = updateCards([], [device({ deviceName: 'a' }), device({ deviceId: '2' })])
  const next = updateCards(first, [device({ deviceId: '3' }), device({ deviceName: 'b' })])
  expect(next.map(({ deviceId, deviceName }) => deviceId + deviceName)).toEqual(['3', '1b'])
  expect(next[1]).toBe(first[0])
})

test('devices that the answer leaves out are offline; groups have no state', () => {
  const cards = [
    device({}),
    device({ deviceId: '2', state: 'online' }),
    device({ deviceId: '3', deviceType: 'G' }),
  ]
  applyStates(cards, new Map([['1', 'online']]))
  expect(cards.map(stateText)).toEqual(['在线', '离线', ''])
})

test('a room’s own list changes only what stands in that room', () => {
  const all = ['1', '2', '3'].map(deviceId => device({ deviceId, roomId: deviceId === '1' ? '8' : '9' }))
  const list = [
    device({ deviceId: '4', roomId: '9' }),
    device({ deviceId: '3', roomId: '9', deviceName: 'b' }),
  ]
  const names = withRoom(all, '9', list).map(({ deviceId, deviceName }) => deviceId + deviceName)
  expect(names).toEqual(['1', '3b', '4'])
})
