/** A size for an inline style, where the build can't turn `rpx` (750 are the screen's width) into viewport units. */
export const cssSize = (text: string) =>
  text.replace(/(-?\d*\.?\d+)rpx/g, (_, size) => `${+(Number(size) / 7.5).toFixed(4)}vw`)
