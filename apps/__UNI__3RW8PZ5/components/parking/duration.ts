/** A choice of the delay dialog: its months, and the row where it was made. */
export interface Duration {
  months: number
  index: number
}
