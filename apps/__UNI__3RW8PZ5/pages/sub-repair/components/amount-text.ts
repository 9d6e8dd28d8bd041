import { useNullValue } from '../../../components/work-order/labels'

/** A price in yuan and cents, or the sign for nothing. */
export function amountText(price?: number | string) {
  const value = useNullValue().nullValue(price)
  return value === price ? `￥${Number(price).toFixed(2)}` : value
}
