import { twoDigits } from '@platform/dates'

/** The rows of a wheel with numbers of two digits: `numberRows(0, 23)`. */
export const numberRows = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => twoDigits(first + index))

/** Hours and minutes of a time of day. A row's position is its number. */
export const dayTimeWheels = [numberRows(0, 23), numberRows(0, 59)]
