/** A long number that stands by itself; ids that are texts already need no care. */
const longNumber = /(?:^|[:[,])\s*-?\d{16}/
/** A text is taken whole, as digits in it are no number; also one without an end, which would be tried many times. */
const textOrLongNumber = /"[^"\\]*(?:\\[^][^"\\]*)*"?|-?\d[\d.eE+-]{15,}/g

const isInexact = (found: string) => /^-?\d+$/.test(found) && !Number.isSafeInteger(Number(found))

/** Parses JSON; whole numbers too long for a double (19-digit ids) become the text of their digits. */
export function parseExact<T = any>(text: string): T {
  if (!longNumber.test(text)) return JSON.parse(text)
  const parts: string[] = []
  let end = 0
  // Some lists have several MB: `replace` with a function takes more than twice as long.
  for (let match; (match = textOrLongNumber.exec(text));) {
    const [found] = match
    if (found[0] === '"' || !isInexact(found)) continue
    parts.push(text.slice(end, match.index), found)
    end = textOrLongNumber.lastIndex
  }
  return JSON.parse([...parts, text.slice(end)].join('"'))
}

/**
 * Services send `null` for a field without a value; here such a field is `undefined`, as if it were missing. Changes
 * the data itself: a deleted field, or a copy, would make big lists slow.
 */
export function withoutNulls<T>(data: T): T {
  if (typeof data !== 'object' || data === null) return (data ?? undefined) as T
  const fields = data as Record<string, unknown>
  for (const name in fields) {
    const value = fields[name]
    if (value === null) fields[name] = undefined
    else if (typeof value === 'object') withoutNulls(value)
  }
  return data
}

/** The way back, for a record that a service wants as it has told it: what is absent in it was `null`. */
export const withNullsAgain = (data: unknown): unknown =>
  JSON.parse(JSON.stringify(data ?? null, (_name, value) => value ?? null))

/** Parses JSON that comes from outside: with exact ids, and `null` is absent. */
export const parseJson = <T = any>(text: string): T => withoutNulls(parseExact<T>(text))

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
