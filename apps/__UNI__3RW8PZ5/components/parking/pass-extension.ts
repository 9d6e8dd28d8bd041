import { dayOf, momentOf } from '@platform/dates'
import type { Vehicle } from '@estate/common/api/car/car'
import { isFree, rentOf } from './fee'
import { parkRows } from './park-rows'
import type { Row } from '../record/rows'
import { addPassMonths } from './end-days'

/** What a longer pass costs, empty for nothing, and when it ends. */
export function extension(vehicle: Vehicle, months?: number) {
  const rent = isFree(vehicle) ? 0 : rentOf(months, vehicle.monthlyRent)
  return {
    amount: rent ? rent.toFixed(2) : '',
    end: months ? addPassMonths(months, vehicle.endTime) : '',
  }
}

/** The pass has become longer meanwhile, or will be once a bill is paid. */
export const isExtended = (before: Vehicle, now: Vehicle) =>
  dayOf(now.endTime) !== dayOf(before.endTime) || Number(now.payState ?? 0) !== Number(before.payState ?? 0)

export const passRows: Row<Vehicle>[] = [
  ...parkRows,
  ['车位号', ({ placeName }) => placeName, { isOptional: true }],
  ['计费方式', ({ ruleName }) => ruleName],
  ['月租费用', car => !isFree(car) && String(car.monthlyRent ?? '-'), { isOptional: true }],
  ['原有效期', ({ endTime }) => momentOf(endTime)],
]
