/**
 * On which side of its limits a reading lies: -1 below, 1 above, 0 within or on them. A single limit is an upper one.
 * What is no number can't be judged, and lies within.
 */
export function sideOf(reading: number, limits: (number | string)[]): -1 | 0 | 1 {
  const [low, high] = limits.length > 1 ? limits.map(Number) : [-Infinity, Number(limits[0])]
  if (reading < low!) return -1
  return reading > high! ? 1 : 0
}
