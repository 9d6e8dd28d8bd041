import type { InjectionKey } from 'vue'

/** Tells a column what it draws just now. */
export interface CellPlace {
  columnType?: 'header' | 'body'
  row?: unknown
  index?: number
}

export const cellPlace: InjectionKey<CellPlace> = Symbol('cell')

/** Text of the value at a path such as "address.building"; an empty path means the record itself. */
export function cellText(row: unknown, path: string | string[] = ''): string {
  const names = [path].flat().join('.').split('.').filter(Boolean)
  const value = names.reduce<unknown>(
    (record, name) => (record as Record<string, unknown> | null)?.[name],
    row,
  )
  return typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value ?? '')
}
