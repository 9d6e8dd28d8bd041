export interface Threshold {
  /** Part of the whole span, 0 to 1. */
  threshold: number
  color: string
}

/** The colour of the lowest threshold that the remaining time has reached. */
export const ringColour = (time: number, timeLimit: number, thresholds: Threshold[] = []) =>
  [...thresholds]
    .sort((a, b) => a.threshold - b.threshold)
    .find(({ threshold }) => time <= timeLimit * threshold)?.color ?? '#3370EA'
