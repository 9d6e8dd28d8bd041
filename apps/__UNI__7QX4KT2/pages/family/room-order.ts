import type { RoomRecord } from '@home/store/types'

/** The list with one entry moved to another place. */
export function moved<Entry>(list: Entry[], from: number, to: number): Entry[] {
  const result = [...list]
  result.splice(to, 0, ...result.splice(from, 1))
  return result
}

/** Rooms in the order of the ids; those that it doesn't name stand at the end. */
export function arranged(rooms: RoomRecord[], ids: string[]): RoomRecord[] {
  const place = ({ roomId }: RoomRecord) => (ids.includes(roomId) ? ids.indexOf(roomId) : ids.length)
  return [...rooms].sort((one, other) => place(one) - place(other))
}

export const isSameOrder = (rooms: RoomRecord[], others: RoomRecord[]) =>
  rooms.length === others.length && rooms.every(({ roomId }, index) => roomId === others[index]!.roomId)

/** What the cloud stores of an order. A room that was just added may have no id yet. */
export const orderValues = (rooms: RoomRecord[]) =>
  rooms.map(({ roomId }, index) => ({ roomId, sortOrder: 101 + index })).filter(({ roomId }) => roomId)
