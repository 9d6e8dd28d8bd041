/** A line of a record: its label, its value, and what stands beside or under the value. */
export type Row<Record> = [
  label: string,
  value: (record: Record) => unknown,
  more?: {
    /** Left out while the value is empty. */
    isOptional?: boolean
    /** Number to call. */
    phone?: (record: Record) => string | undefined
    /** The value can be copied. */
    copies?: boolean
    colour?: string
    /** Most lines of the value. */
    lines?: number
    /** Paths below the service address, or full addresses. */
    pictures?: (record: Record) => string[] | undefined
    /** What a tap on them shows, if not they themselves. */
    previews?: (record: Record) => string[] | undefined
  },
]

/** A card that stands only for some records. */
export interface Section<Record> {
  title: string
  isShown: (record: Record) => boolean
  rows: Row<Record>[]
}
