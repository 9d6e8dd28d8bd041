import { dayOf, momentOf } from '@platform/dates'
import type { ParkPlace } from '@estate/common/api/car/parking'

const hasPassed = (time: string) => momentOf(time) < momentOf(Date.now())

/** A registration that has ended no longer rules its place; its car still stands there until it is replaced. */
export const withoutEndedRule = (place: ParkPlace): ParkPlace =>
  place.endTime && hasPassed(place.endTime)
    ? { ...place, ruleId: undefined, projectParkBillingRuleVo: undefined }
    : place

/** The plate whose ended registration a new one replaces. Without an end it counts as ended. */
export const replacedPlate = ({ plateNumber, endTime }: ParkPlace) =>
  !endTime || hasPassed(endTime) ? plateNumber : undefined

/** A car can't stay longer than the right to its place. */
export const outlastsPlace = (end?: string, placeEnd?: string) =>
  !!end && !!placeEnd && dayOf(end) > dayOf(placeEnd)

/** The same day some years from now, as the last one that can be chosen. */
export function lastDay(years: number, today = new Date()) {
  return dayOf(new Date(today.getFullYear() + years, today.getMonth(), today.getDate()))
}
