/*
 * Checks that rooms can be moved, compared and numbered, and that a saved order survives changes
 * to the list.
 */
import { expect, test } from 'vitest'
import { arranged, isSameOrder, moved, orderValues } from './room-order'

const rooms = ['客厅', '主卧', '书房'].map((roomName, index) => ({ roomId: String(index), roomName }))
const names = (list: typeof rooms) => list.map(({ roomName }) => roomName).join(' ')

test.each([
  [2, 0, '书房 客厅 主卧'],
  [0, 2, '主卧 书房 客厅'],
])('a room moved from %i to %i', (from, to, order) => {
  expect(names(moved(rooms, from, to))).toBe(order)
})

test('an order counts by its rooms, whatever values they are stored with', () => {
  const order = moved(rooms, 2, 0)
  expect(isSameOrder(order, rooms)).toBe(false)
  // Moving the room from 0 back to 2 undoes the first move.
  expect(isSameOrder(moved(order, 0, 2), rooms)).toBe(true)
  expect(orderValues(order)[0]).toEqual({ roomId: '2', sortOrder: 101 })
})

test('a room that is added or deleted leaves the user’s order of the others', () => {
  const added = { roomId: '9', roomName: '厨房' }
  // Room "0" is gone, so its id is passed over; "9" isn't among the ids, gets place 3 and ends up
  // last.
  expect(names(arranged([added, ...rooms.slice(1)], ['2', '0', '1']) as typeof rooms)).toBe('书房 主卧 厨房')
})
