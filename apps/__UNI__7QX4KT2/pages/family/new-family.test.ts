/*
 * Checks what a new family starts with and shows: its rooms, its stored address and a masked phone
 * number.
 */
import { expect, test } from 'vitest'
import { maskedPhone } from '@home/utils/masked-phone'
import { changeAddress, readAddress } from './address'
import { chosenRooms, usualRooms, withRoom } from './rooms-of-new-family'

test('the rooms of a new family stand in the order shown, without those that are not wanted', () => {
  const rooms = withRoom(usualRooms(), '阳台')
  // The room switched off takes no number with it: the expected values run on from 100 to 101.
  rooms[1]!.checked = false
  expect(chosenRooms(rooms).slice(0, 2)).toEqual([
    { roomName: '阳台', sortOrder: 100 },
    { roomName: '主卧', sortOrder: 101 },
  ])
})

// "[1]" is valid JSON but no record, so it is replaced like broken text. The long id exceeds what
// a JavaScript number holds exactly, and 39.90 would lose its zero if parsed and written again.
test.each([
  [undefined, undefined, '{"adds":"深圳"}'],
  ['广东省', undefined, '{"adds":"深圳"}'],
  ['[1]', undefined, '{"adds":"深圳"}'],
  [
    '{"adds":"广东省","street":null,"id":1234567890123456789,"latitude":39.90}',
    '广东省',
    '{"adds":"深圳","street":null,"id":1234567890123456789,"latitude":39.90}',
  ],
])('the stored address %s gets another line, and keeps the rest', (text, line, changed) => {
  expect([readAddress(text).adds, changeAddress(text, { adds: '深圳' })]).toEqual([line, changed])
})

test.each([
  ['13800000001', '138****0001'],
  ['1380000', '1380000'],
  [undefined, ''],
])('the phone %s is shown as %s', (phone, shown) => {
  expect(maskedPhone(phone)).toBe(shown)
})
