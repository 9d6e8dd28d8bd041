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

/**
 * The data as a real service sends it: every record of a kind has the same fields, and one without a value holds
 * `null`, be it a text, a list or a record. A service that also says `null` for a count of zero and for an answer without
 * rows names its `counts`.
 */
export function withNulls(data: unknown, counts?: RegExp): unknown {
  const fields: Fields = new Map()
  collect(data, '', fields)

  function fill(value: unknown, name: string): unknown {
    if (Array.isArray(value)) {
      const isKept = !counts && ['', 'records'].includes(name)
      return value.length || isKept ? value.map(entry => fillEntry(entry, name)) : null
    }
    return value === 0 && counts?.test(name) ? null : fillEntry(value, name)
  }

  function fillEntry(value: unknown, kind: string): unknown {
    if (Array.isArray(value)) return value.map(entry => fillEntry(entry, kind))
    if (!isRecord(value)) return value === '' ? null : (value ?? null)
    return Object.fromEntries([...fields.get(kind)!].map(name => [name, fill(value[name], name)]))
  }

  return fill(data, '')
}
