/** Where the wheels stand for the wished rows: each within its column, a missing wish at the top. */
export const rowsWithin = (columns: string[][], wished: number[]) =>
  columns.map((rows, column) => Math.max(0, Math.min(wished[column] ?? 0, rows.length - 1)))
