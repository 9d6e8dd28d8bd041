import type { DataPoint } from '@home/store/types'

const hoursOf = ({ value, text }: { value: unknown; text: string }) =>
  Number(value) === 0 ? 0 : parseInt(text, 10)

/** The hours that a countdown can run, as a slider: its ends, its step, and where it stands. */
export function countdownSlider({ enumList = [], value }: DataPoint) {
  const hours = enumList.map(hoursOf)
  const [min = 0] = hours
  const max = hours.at(-1) ?? 0
  const present = enumList.find(entry => String(entry.value) === String(value))
  return { min, max, step: (max - min) / (hours.length - 1) || 1, value: present ? hoursOf(present) : min }
}

/** What the device is told for a number of hours; nothing if it can't run that long. */
export const countdownValue = ({ enumList = [] }: DataPoint, hours: number) =>
  enumList.find(entry => hoursOf(entry) === hours)?.value
