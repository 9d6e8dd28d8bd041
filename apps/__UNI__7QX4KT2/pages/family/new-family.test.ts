import { expect, test } from 'vitest'
import { readAddress } from './address'
import { maskedPhone } from '../../utils/masked-phone'
import { chosenRooms, usualRooms, withRoom } from './rooms-of-new-family'

test('the rooms of a new family stand in the order shown, without those that are not wanted', () => {
  const rooms = withRoom(usualRooms(), '阳台')
  rooms[1]!.checked = false
  expect(chosenRooms(rooms).slice(0, 2)).toEqual([
    { roomName: '阳台', sortOrder: 100 },
    { roomName: '主卧', sortOrder: 101 },
  ])
})

test.each([
  [undefined, {}],
  ['', {}],
  ['广东省', {}],
  ['[1]', {}],
  ['{"adds":"广东省","accuracy":51}', { adds: '广东省', accuracy: 51 }],
])('the stored address %s', (text, record) => {
  expect(readAddress(text)).toEqual(record)
})

test.each([
  ['13800000001', '138****0001'],
  ['1380000', '1380000'],
  [undefined, ''],
])('the phone %s is shown as %s', (phone, shown) => {
  expect(maskedPhone(phone)).toBe(shown)
})
