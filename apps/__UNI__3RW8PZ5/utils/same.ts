/** Ids and codes are numbers to some services and texts to others. What is missing is the same as nothing. */
export const isSame = (a: unknown, b: unknown) =>
  a !== undefined && a !== null && a !== '' && String(a) === String(b)
