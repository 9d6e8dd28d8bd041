import { dayOf } from '@platform/dates'
import type { CarExtension } from '@estate/common/api/car/car'
import { isFree, rentOf } from './fee'
import { parkRows } from './park-rows'
import { outlastsPlace } from './place-rules'
import type { Row } from '../record/rows'
import { addCalendarMonths } from './end-days'

/** The record with a number of months chosen. `expTime`, the end of the place's validity, becomes the car's new end. */
export function extendedBy(months: number, record: CarExtension): CarExtension {
  return {
    ...record,
    monthTime: months,
    ...(!isFree(record) && { payment: rentOf(months, record.monthlyRent).toFixed(2) }),
    ...(record.endTime && { expTime: addCalendarMonths(months, dayOf(record.endTime)) }),
  }
}

/** Only a rented place has an end. */
export const outlasts = ({ relType, expTime }: CarExtension, placeEnd?: string) =>
  relType === '2' && outlastsPlace(expTime, placeEnd)

const money = (amount?: number | string) => Number(amount ?? 0).toFixed(2)

export const extensionRows: Row<CarExtension>[] = [
  ...parkRows,
  ['车位号', ({ relType, placeName }) => relType !== '0' && (placeName || '-'), { isOptional: true }],
  ['计费方式', ({ ruleName }) => ruleName],
  ['月租费用', record => !isFree(record) && money(record.monthlyRent), { isOptional: true }],
  ['原有效期', ({ endTime }) => dayOf(endTime)],
]
