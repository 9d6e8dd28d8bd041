import type { CSSProperties } from 'vue'

/**
 * A size for an inline style, where the build can't turn `rpx` (750 are the screen's width) into viewport units.
 * A number counts as `rpx`.
 */
export const cssSize = (size: string | number) =>
  (typeof size === 'number' ? `${size}rpx` : size).replace(
    /(-?\d*\.?\d+)rpx/g,
    (_, number) => `${+(Number(number) / 7.5).toFixed(4)}vw`,
  )

/** The same for every text of a style record. */
export const cssSizes = (style: CSSProperties = {}): CSSProperties =>
  Object.fromEntries(
    Object.entries(style).map(([name, value]) => [name, typeof value === 'string' ? cssSize(value) : value]),
  )
