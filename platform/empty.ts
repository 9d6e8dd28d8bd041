import type { RequestResult } from './http'

const isRecord = (data: unknown): data is Record<string, unknown> => typeof data === 'object' && data !== null

/**
 * Services say `null`, or leave a value out, where a list is empty, a count is zero or a record was never made. This
 * gives such a value as in `empty`, down to its fields: `filled(answer, { name: '', count: 0, rows: [] })`. A list may
 * say what its rows lack: `[{ members: [] }]`. A count may come as a text, and is a number here.
 */
export function filled<T>(data: unknown, empty: T): T {
  if (Array.isArray(empty)) {
    const rows: unknown[] = Array.isArray(data) ? data : []
    return (empty.length ? rows.map(row => filled(row, empty[0])) : rows) as T
  }
  if (typeof empty === 'number') return (Number(data ?? empty) || 0) as T
  if (!isRecord(empty)) return (data ?? empty) as T
  const given = isRecord(data) ? data : {}
  const fields = Object.entries(empty).map(([name, value]) => [name, filled(given[name], value)])
  return { ...given, ...Object.fromEntries(fields) } as T
}

/** The answer to a request whose description says what a success without data stands for. */
export const orEmpty = <Answer>(answer: RequestResult<Answer>, empty?: unknown): RequestResult<Answer> =>
  answer.success && empty !== undefined ? { ...answer, data: filled(answer.data, empty as Answer) } : answer

/** What may stand for nothing in an answer, in a list with one row for all. */
export type Empty<Answer> = Answer extends readonly (infer Row)[]
  ? Empty<Row>[]
  : Answer extends object
    ? { [Field in keyof Answer]?: Empty<Answer[Field]> }
    : Answer

/** The options of a request, with `empty` among them: who asks for a list gets one after every success. */
export type OptionsFor<Answer, Options> = Answer extends readonly unknown[]
  ? [options: Options & { empty: Empty<Answer> }]
  : [options?: Options & { empty?: Empty<Answer> }]
