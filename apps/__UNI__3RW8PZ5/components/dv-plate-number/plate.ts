/** A plate that is being typed. There are always eight boxes; the last counts only on a new-energy plate. */
export interface Plate {
  boxes: string[]
  isNewEnergy: boolean
  /** Box that the next key writes; 8 = none until a box is tapped. */
  cursor: number
}

const boxCount = 8
const noBox = boxCount

const provinceKeys = ['京津冀晋蒙辽吉黑沪', '苏浙皖闽赣鲁豫鄂湘', '粤桂琼渝川贵云藏陕', '甘青宁新使港澳学']
const letterKeys = ['1234567890', 'QWERTYUIOP', 'ASDFGHJKL', 'ZXCVBNM']

const fill = (text: string) => Array.from({ length: boxCount }, (_, index) => text[index] ?? '')
const lastBox = (plate: Plate) => (plate.isNewEnergy ? 7 : 6)

export const emptyPlate = (isNewEnergy = false): Plate => ({ boxes: fill(''), isNewEnergy, cursor: 0 })

/** The rows of keys for the box under the cursor. The second character of a plate is no digit. */
export const keysFor = ({ cursor }: Plate) =>
  cursor === 0 ? provinceKeys : letterKeys.slice(cursor === 1 ? 1 : 0)

export const shownBoxes = (plate: Plate) => plate.boxes.slice(0, lastBox(plate) + 1)

export const markedBox = (plate: Plate) => Math.min(plate.cursor, lastBox(plate))

export const plateText = (plate: Plate) => shownBoxes(plate).join('')

/** Shows a whole plate; eight characters are a new-energy one. */
export const showPlate = (plate: Plate, text: string): Plate => ({
  ...plate,
  boxes: fill(text),
  isNewEnergy: plate.isNewEnergy || text.length === boxCount,
})

export const prefixPlate = (plate: Plate, prefix: string): Plate => ({
  ...plate,
  boxes: fill(prefix),
  cursor: noBox,
})

const write = (plate: Plate, box: number, character: string, cursor: number): Plate => ({
  ...plate,
  boxes: plate.boxes.map((old, index) => (index === box ? character : old)),
  cursor,
})

/** Typing in the last box goes on replacing it. Nothing when there is no box to write. */
export function typeKey(plate: Plate, key: string): Plate | undefined {
  const last = lastBox(plate)
  if (plate.cursor > last) return undefined
  return write(plate, plate.cursor, key, Math.min(plate.cursor + 1, last))
}

/** Empties the box under the cursor, or the one before it. Nothing before the first box. */
export function erase(plate: Plate): Plate | undefined {
  const box = markedBox(plate)
  const erased = plate.boxes[box] ? box : box - 1
  return erased < 0 ? undefined : write(plate, erased, '', erased)
}

export function toggleNewEnergy(plate: Plate): Plate {
  if (plate.isNewEnergy) {
    return { ...write(plate, 7, '', Math.min(plate.cursor, 6)), isNewEnergy: false }
  }
  const isFull = plate.cursor === 6 && !!plate.boxes[6]
  return { ...plate, isNewEnergy: true, cursor: isFull ? 7 : plate.cursor }
}
