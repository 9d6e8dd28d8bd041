/** One entry of a log. Neighbours with an equal `day` stand under one heading, the first one's `dayTitle`. */
export interface LogEntry {
  day: string | number
  dayTitle: string
  text: string
  time: string
}

export type LogLine = { heading: string } | { entry: LogEntry; isLast: boolean }

/** What a log draws, line by line: headings and entries. */
export const dayLines = (entries: LogEntry[]): LogLine[] =>
  entries.flatMap((entry, index) => {
    const line = { entry, isLast: entries[index + 1]?.day !== entry.day }
    return entries[index - 1]?.day === entry.day ? [line] : [{ heading: entry.dayTitle }, line]
  })
