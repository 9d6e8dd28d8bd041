import { log } from '@platform/log'

const maxWholeDigits = 6

/** What may stay of a typed amount: digits, one point, two decimals, at most six digits before the point. */
export function formatMoneyInput(text: string, callback: (cleaned: string) => void) {
  const full = text.startsWith('.') ? `0${text}` : text
  const [whole = '', ...rest] = full.replace(/[^\d.]/g, '').split('.')
  const withoutZeros = rest.length ? whole : whole.replace(/^0+(?=\d)/, '')
  const decimals = rest.length ? `.${rest.join('').slice(0, 2)}` : ''
  callback(
    withoutZeros.length > maxWholeDigits ? withoutZeros.slice(0, maxWholeDigits) : withoutZeros + decimals,
  )
}

const cents = (amount: number | string) => Math.round(Number(amount) * 100)

/** Compares two amounts to the cent. */
export function isFirstAmountGreater(a: number | string, b: number | string): boolean {
  const difference = cents(a) - cents(b)
  log(difference > 0 ? '第一个金额更大' : difference < 0 ? '第二个金额更大' : '两个金额相等')
  return difference > 0
}

/** Yuan and cents, or the sign for nothing. */
export const yuan = (amount?: number | string) =>
  amount === undefined || amount === '' ? '-' : Number(amount).toFixed(2)
