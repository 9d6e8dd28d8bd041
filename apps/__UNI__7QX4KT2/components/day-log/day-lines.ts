/** Neighbours with an equal `day` stand under one heading, the first one's `dayTitle`. */
interface OfDay {
  day: string | number
  dayTitle: string
}

/** One entry of a log. */
export interface LogEntry extends OfDay {
  text: string
  time: string
}

export type DayLine<Entry> = { heading: string } | { entry: Entry; isLast: boolean }

/** What a log draws, line by line: headings and entries. */
export const dayLines = <Entry extends OfDay>(entries: Entry[]): DayLine<Entry>[] =>
  entries.flatMap((entry, index) => {
    const line = { entry, isLast: entries[index + 1]?.day !== entry.day }
    const isFirst = !index || entries[index - 1]!.day !== entry.day
    return isFirst ? [{ heading: entry.dayTitle }, line] : [line]
  })
