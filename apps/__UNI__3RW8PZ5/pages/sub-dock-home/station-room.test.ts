import { expect, test } from 'vitest'
import { roomAt } from './station-room'

test.each([
  ['0102', '01021201', '01021201'],
  ['010203', '0102031201', '0102031201'],
  ['01020304', '010203041201', '010203041201'],
  ['0102', '010212011', ''],
  ['', '010212011', ''],
  [undefined, '01021201', ''],
  ['0103', '01021201', ''],
])('unit %s, house %s', (unit, houseCode, room) => {
  expect(
    roomAt(unit, [
      { houseId: '1', householdType: '1' },
      { houseId: '2', householdType: '1', houseCode },
    ]),
  ).toBe(room)
})
