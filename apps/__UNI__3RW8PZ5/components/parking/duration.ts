/** A choice of the delay dialog: its months, and the row where it was made. */
export interface Duration {
  months: number
  index: number
}

/** Some months' rent, to the cent. */
export const rentOf = (months: number | string = 0, monthlyRent: number | string = 0) =>
  Math.round(Number(months) * Math.round(Number(monthlyRent) * 100)) / 100
