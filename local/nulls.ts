type Fields = Map<string, Set<string>>

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Records of one kind hang on fields of one name, such as "records" or "children". */
function collect(value: unknown, kind: string, fields: Fields) {
  if (Array.isArray(value)) return value.forEach(entry => collect(entry, kind, fields))
  if (!isRecord(value)) return
  const names = fields.get(kind) ?? new Set()
  fields.set(kind, names)
  for (const [name, part] of Object.entries(value)) {
    names.add(name)
    collect(part, name, fields)
  }
}

function fill(value: unknown, kind: string, fields: Fields): unknown {
  if (Array.isArray(value)) return value.map(entry => fill(entry, kind, fields))
  if (!isRecord(value)) return value === '' ? null : (value ?? null)
  return Object.fromEntries(
    [...fields.get(kind)!].map(name => {
      const part = value[name]
      return [
        name,
        Array.isArray(part) && !part.length && name !== 'records' ? null : fill(part, name, fields),
      ]
    }),
  )
}

/**
 * The data as a real service sends it: every record of a kind has the same fields, and one without a value holds
 * `null`, be it a text, a list or a record.
 */
export function withNulls(data: unknown): unknown {
  const fields: Fields = new Map()
  collect(data, '', fields)
  return fill(data, '', fields)
}
