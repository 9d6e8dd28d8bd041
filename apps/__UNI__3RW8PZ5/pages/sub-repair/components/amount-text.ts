import { nullValue } from '@estate/utils/text'

/** A price in yuan and cents, or the sign for nothing. */
export function amountText(price?: number | string) {
  const value = nullValue(price)
  return value === price ? `￥${Number(price).toFixed(2)}` : value
}
