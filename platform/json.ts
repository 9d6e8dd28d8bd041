import { isSafeNumber, parse } from 'lossless-json'

/** A long number that stands by itself; ids that are texts already need no care. */
const longNumber = /(?:^|[:[,])\s*-?\d{16}/

/** Parses JSON; whole numbers too long for a double (19-digit ids) become the text of their digits. */
export function parseJson<T = any>(text: string): T {
  if (!longNumber.test(text)) return JSON.parse(text)
  return parse(text, undefined, {
    parseNumber: digits => (isSafeNumber(digits) || !/^-?\d+$/.test(digits) ? Number(digits) : digits),
  }) as T
}

/** The same, with nothing for a text that is no JSON. */
export function tryParseJson<T = any>(text: unknown): T | undefined {
  try {
    return parseJson<T>(String(text))
  } catch {
    return undefined
  }
}

/** A deep copy of plain data. */
export function copy<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copy) as T
  const result: Record<string, unknown> = {}
  for (const name of Object.keys(value)) result[name] = copy(value[name as keyof T])
  return result as T
}
