import type { CSSProperties } from 'vue'

/** A size for an inline style. Pages give sizes as texts that may hold `rpx` (750 = the screen's width), or as numbers of them. */
export const size = (value: string | number) =>
  (typeof value === 'number' ? `${value}rpx` : value).replace(
    /(-?\d*\.?\d+)rpx/g,
    (_, number) => `${+(Number(number) / 7.5).toFixed(4)}vw`,
  )

/** The same for every value of a style record. */
export const sizes = (style: CSSProperties = {}) =>
  Object.fromEntries(
    Object.entries(style).map(([name, value]) => [name, typeof value === 'string' ? size(value) : value]),
  )
