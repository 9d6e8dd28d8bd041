import type { Estate } from '..'
import { day, hour, makeId, readTime, timeText } from '../ids'
import { lanes, park, places, regions, rules } from './parking'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { carRows } from '../tables/parking'

/** A car with what it may do in the car park. */
export interface Car {
  preRegId: string
  /** Once it has been registered. */
  registerId?: string
  projectId: string
  personId: string
  personName: string
  telephone: string
  plateNumber: string
  /** 1 under review, 2 registered, 4 awaiting payment, 9 refused. */
  auditStatus: number
  auditRemark?: string
  /** 1 = a bill is open. */
  payState: number
  effTime: string
  expTime: string
  parkId: string
  parkName: string
  parkRegionId: string
  parkRegionName: string
  placeId?: string
  placeName?: string
  /** "0" public, "1" owned, "2" rented. */
  relType: string
  onlinePay: string
  ruleId?: string
  ruleName?: string
  ruleType?: string
  monthlyRent?: number
  /** What its registration was charged, and what was paid. */
  receivable?: string
  payment?: string
  /** Ids of the lanes that open for it. */
  lanes: string[]
}

/** What an owner asks for a car, and what was decided. */
export interface CarApplication {
  preRegId: string
  car: Car
  /** "1" registration, "2" extension. */
  registerType: string
  /** "1" pending, "2" passed, "9" refused. */
  auditStatus: string
  auditRemark?: string
  effTime: string
  expTime: string
  /** Months of an extension. */
  duration?: number
  receivable?: string
  payment?: string
  paymentMode?: string
}

export interface Trip {
  plateNumber: string
  parkName: string
  enterTime: string
  outTime?: string
  ruleTypeName: string
  enterPicUrl: string
  outPicUrl?: string
}

export const isValid = ({ auditStatus, expTime }: Car) => auditStatus === 2 && readTime(expTime) > Date.now()

/** The place of a registration, by the ids of its parts. */
export const placeFields = (parkRegionId?: string, placeId?: string) => {
  const place = places.find(place => place.placeId === placeId)
  return {
    ...park,
    ...(place?.region ?? regions.find(region => region.parkRegionId === parkRegionId)!),
    placeId: place?.placeId,
    placeName: place?.placeName,
    relType: place?.relType ?? '0',
  }
}

export const ruleFields = (ruleId?: string) => rules.find(rule => rule.ruleId === ruleId) ?? {}

export const seedCars = (): Car[] =>
  carRows.map(({ plate, owner, status, daysLeft, auditRemark, ...row }, index) => {
    const { id, phone } = personNamed(owner)
    const isRegistered = status === 2 || status === 3
    return {
      preRegId: makeId('car', index + 1),
      registerId: isRegistered ? makeId('car', 1001 + index) : undefined,
      personId: id,
      personName: owner,
      telephone: phone,
      plateNumber: plate,
      auditStatus: isRegistered ? 2 : status,
      auditRemark,
      payState: 0,
      effTime: timeText(Date.now() + Math.min(0, daysLeft - 60) * day),
      expTime: timeText(Date.now() + daysLeft * day),
      ...placeFields(
        regions.find(({ parkRegionName }) => parkRegionName === row.region)!.parkRegionId,
        places.find(({ placeName }) => placeName === row.place)?.placeId,
      ),
      ...(isRegistered && ruleFields(rules.find(({ ruleName }) => ruleName === row.rule)!.ruleId)),
      lanes: isRegistered ? lanes.slice(0, 2).map(({ laneId }) => laneId) : [],
    }
  })

/** The applications behind the cars that wait for a decision or were refused. */
export const seedCarApplications = (cars: Car[]): CarApplication[] =>
  cars.filter(({ auditStatus }) => auditStatus === 1 || auditStatus === 9).map(registrationOf)

export const registrationOf = (car: Car): CarApplication => ({
  preRegId: car.preRegId,
  car,
  registerType: '1',
  auditStatus: String(car.auditStatus),
  auditRemark: car.auditRemark,
  effTime: car.effTime,
  expTime: car.expTime,
})

const tripOf = (car: Pick<Car, 'plateNumber' | 'ruleName'>, enterTime: number, outTime?: number): Trip => ({
  plateNumber: car.plateNumber,
  parkName: park.parkName,
  enterTime: timeText(enterTime),
  outTime: outTime ? timeText(outTime) : undefined,
  ruleTypeName: car.ruleName ?? '临时车',
  enterPicUrl: photo('gate'),
  outPicUrl: outTime ? photo('gate') : undefined,
})

/** Newest first; the first car is still inside. */
export function seedTrips(): Trip[] {
  const [{ plate, rule }] = carRows as [(typeof carRows)[number]]
  return [3, 27, 50].map((hours, index) => {
    const enterTime = Date.now() - hours * hour
    return tripOf({ plateNumber: plate, ruleName: rule }, enterTime, index && enterTime + 11 * hour)
  })
}

/** The gate opens for registered cars: in, or out again. Returns their plates. */
export function passGate({ cars, trips }: Estate, personId: unknown) {
  const registered = cars.filter(car => car.personId === personId && isValid(car) && car.lanes.length)
  for (const car of registered) {
    const inside = trips.find(trip => trip.plateNumber === car.plateNumber && !trip.outTime)
    if (inside) Object.assign(inside, { outTime: timeText(Date.now()), outPicUrl: photo('gate') })
    else trips.unshift(tripOf(car, Date.now()))
  }
  return registered.map(({ plateNumber }) => plateNumber)
}
