/** Where the wheels stand for the wished rows: each within its column, a missing wish at the top. */
export const rowsWithin = (columns: string[][], wished: number[]) =>
  columns.map((rows, column) => Math.max(0, Math.min(wished[column] ?? 0, rows.length - 1)))

/** The same numbers, or the nearest, after the columns have changed: 5 seconds stay 5 seconds. */
export const sameNumbers = (before: string[][], chosen: number[], columns: string[][]) =>
  rowsWithin(
    columns,
    columns.map((rows, column) => {
      const number = Number(before[column]?.[chosen[column]!])
      return rows.filter(row => Number(row) < number).length
    }),
  )
