import { day, makeId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { homeProject, projectOf } from '../places/projects'
import type { Call, Services } from '../services'
import { carRows, laneNames, regionRows, ruleRows } from '../tables/parking'

const park = {
  parkId: makeId('park', 1),
  parkName: `${homeProject.name}停车场`,
  projectId: homeProject.projectId,
  onlinePay: '1',
}

export const rules = ruleRows.map(([ruleName, ruleType, monthlyRent], index) => ({
  ruleId: makeId('rule', index + 1),
  ruleName,
  ruleType,
  monthlyRent,
}))

const lanes = laneNames.map((laneName, index) => ({ laneId: makeId('place', 9001 + index), laneName }))

const regions = Object.keys(regionRows).map((parkRegionName, index) => ({
  parkRegionId: makeId('park', 101 + index),
  parkRegionName,
}))

const places = regions
  .flatMap(region => regionRows[region.parkRegionName]!.map(row => ({ region, row })))
  .map(({ region, row: [placeName, relType, holder] }, index) => ({
    placeId: makeId('place', index + 1),
    placeName,
    region,
    relType,
    holder: personNamed(holder).id,
    expTime: timeText(Date.now() + 700 * day),
  }))

/** The registration of a car. */
export interface Car {
  preRegId: string
  /** Once it has been registered. */
  registerId?: string
  projectId: string
  personId: string
  personName: string
  telephone: string
  plateNumber: string
  /** 1 under review, 2 registered, 3 expired, 4 awaiting payment, 9 refused. */
  auditStatus: number
  auditRemark?: string
  /** "1" registration, "2" extension. */
  registerType: string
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
}

export const seedCars = (): Car[] =>
  carRows.map(({ plate, owner, status, daysLeft, auditRemark, ...row }, index) => {
    const { id, phone } = personNamed(owner)
    const region = regions.find(({ parkRegionName }) => parkRegionName === row.region)!
    const place = places.find(({ placeName }) => placeName === row.place)
    return {
      preRegId: makeId('car', index + 1),
      registerId: [2, 3].includes(status) ? makeId('car', 1001 + index) : undefined,
      personId: id,
      personName: owner,
      telephone: phone,
      plateNumber: plate,
      auditStatus: status,
      auditRemark,
      registerType: '1',
      payState: 0,
      effTime: timeText(Date.now() + Math.min(0, daysLeft - 60) * day),
      expTime: timeText(Date.now() + daysLeft * day),
      ...park,
      ...region,
      placeId: place?.placeId,
      placeName: place?.placeName,
      relType: place?.relType ?? '0',
      ...rules.find(({ ruleName }) => ruleName === row.rule)!,
    }
  })

const isHome = (call: Call) => projectOf(call) === homeProject

/** A person's places; `relType` "0" has none. */
const placesFor = ({ personId, relType }: Call['query']) =>
  places.filter(place => place.holder === personId && (!relType || place.relType === relType))

/** A place with the car that is registered on it. */
function placeWithCar({ estate }: Call, { placeId, placeName, expTime }: (typeof places)[number]) {
  const car = estate.cars.find(car => car.placeId === placeId && car.registerId)
  return {
    placeId,
    placeName,
    expTime,
    plateNumber: car?.plateNumber,
    startTime: car?.effTime,
    endTime: car?.expTime,
    ruleId: car?.ruleId,
    projectParkBillingRuleVo: rules.find(({ ruleId }) => ruleId === car?.ruleId),
  }
}

export const parkingServices: Services = {
  'GET /pmd/car-park/list': call => (isHome(call) ? [park] : []),

  'GET /pmd/Park-region/type': ({ query }) => [
    '0',
    ...new Set(placesFor({ personId: query.personId }).map(({ relType }) => relType)),
  ],

  'GET /pmd/Park-region/region/list': ({ query }) =>
    query.relType === '0'
      ? regions.filter(({ parkRegionName }) => !regionRows[parkRegionName]!.length)
      : regions.filter(region => placesFor(query).some(place => place.region === region)),

  'GET /pmd/Park-region/list': call =>
    placesFor(call.query)
      .filter(({ region }) => region.parkRegionId === call.query.parkRegionId)
      .map(place => placeWithCar(call, place)),

  'GET /pmd/person/car/:relaId': ({ estate, params }) => {
    const { personId = '' } = estate.relations.find(({ relaId }) => relaId === params.relaId) ?? {}
    return {
      parkingPlaces: placesFor({ personId }).map(({ placeName }) => ({ placeName })),
      parCarRegisters: estate.cars
        .filter(car => car.personId === personId && car.registerId)
        .map(({ plateNumber }) => ({ plateNumber })),
    }
  },

  'GET /pmd/car-billing/list/:parkId': ({ params }) => (params.parkId === park.parkId ? rules : []),

  'GET /pmd/car/entryExitLaneListByParkId/:parkId': ({ params }) =>
    params.parkId === park.parkId ? lanes : [],
}
