/** The rows of a wheel with numbers of two digits: `numberRows(0, 23)`. */
export const numberRows = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String(first + index).padStart(2, '0'))
