/** The numbers that a field takes, as they are shown. */
export interface NumberRange {
  min: number
  max: number
  unit: string
  /** Digits behind the point; the device counts in the last of them. */
  decimals?: number
}

const scaleOf = ({ decimals = 0 }: NumberRange) => 10 ** decimals

const written = (value: number, { decimals = 0 }: NumberRange) => (decimals ? value.toFixed(decimals) : value)

export const rangeText = (range: NumberRange) =>
  `${written(range.min, range)}～${written(range.max, range)}之间的数值`

/** What stays in the field of what was typed; `isRefused` when that was out of range. */
export function typedNumber(typed: string, range: NumberRange): { text: string; isRefused: boolean } {
  return range.decimals ? typedDecimal(typed, range) : typedWhole(typed, range)
}

function typedWhole(typed: string, { min, max }: NumberRange) {
  const digits = typed.replace(/\D/g, '')
  const value = Number(digits)
  if (value < min) return { text: '', isRefused: true }
  if (value > max) return { text: digits.slice(0, -1) || String(min), isRefused: true }
  return { text: String(value), isRefused: false }
}

function typedDecimal(typed: string, { min, max, decimals }: NumberRange) {
  const [whole = '', ...parts] = typed.replace(/[^\d.]/g, '').split('.')
  const text = parts.length ? `${whole}.${parts.join('').slice(0, decimals)}` : whole && String(Number(whole))
  if (Number(text) > max) return { text: String(max), isRefused: true }
  return { text, isRefused: Number(text) < min }
}

/** In the device's own units; nothing for a text that is no number of the range. */
export function storedNumber(text: string, range: NumberRange): number | undefined {
  const value = Number(text)
  const isInRange = text !== '' && value >= range.min && value <= range.max
  return isInRange ? Math.round(value * scaleOf(range)) : undefined
}

export const shownNumber = (stored: unknown, range: NumberRange) =>
  stored === undefined || stored === '' ? '' : String(Number(stored) / scaleOf(range))
