export interface RoomChoice {
  value: number
  title: string
  checked: boolean
}

const usual = ['客厅', '主卧', '次卧', '餐厅', '厨房', '书房']

export const usualRooms = (): RoomChoice[] =>
  usual.map((title, index) => ({ value: index + 1, title, checked: true }))

export const withRoom = (rooms: RoomChoice[], title: string): RoomChoice[] => [
  { value: rooms.length + 1, title, checked: true },
  ...rooms,
]

/** The chosen rooms in the order in which they stand. */
export const chosenRooms = (rooms: RoomChoice[]) =>
  rooms
    .filter(({ checked }) => checked)
    .map(({ title }, index) => ({ roomName: title, sortOrder: 100 + index }))
