import type { DataPoint, DpControls } from '@home/store/types'

/** Finds a data point by its number or its identifier. */
export type ReadPoint = (name: number | string) => DataPoint | undefined

/** False also for a point that hasn't reported yet. */
export const hasValue = (point?: DataPoint): point is DataPoint =>
  point !== undefined && point.value !== undefined && point.value !== null && point.value !== ''

/** A raw number as it is shown: divided by the point's scale. */
export const shownValue = (point: DataPoint) => Number(point.value) / (point.scale || 1)

/** The point with its value among `values`, if there is one; its time stays, so that the next report counts. */
export const withValue = (point: DataPoint, values: DpControls): DataPoint =>
  point.dpid in values ? { ...point, value: values[point.dpid]! } : point

/** The user's own label, or the name from the maker. */
export const labelOf = (point?: DataPoint) => point?.propertyAnotherName || point?.propertyName || ''
