import { day, makeId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { homeProject, projectOf } from '../places/projects'
import type { Call, Services } from '../services'
import { isValid } from './cars'
import { laneNames, regionRows, ruleRows } from '../tables/parking'

export const park = {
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

export const lanes = laneNames.map((laneName, index) => ({ laneId: makeId('place', 9001 + index), laneName }))

export const regions = Object.keys(regionRows).map((parkRegionName, index) => ({
  parkRegionId: makeId('park', 101 + index),
  parkRegionName,
}))

export const places = regions
  .flatMap(region => regionRows[region.parkRegionName]!.map(row => ({ region, row })))
  .map(({ region, row: [placeName, relType, holder] }, index) => ({
    placeId: makeId('place', index + 1),
    placeName,
    region,
    relType,
    holder: personNamed(holder).id,
    expTime: timeText(Date.now() + 700 * day),
  }))

const isHome = (call: Call) => projectOf(call) === homeProject

/** A person's places; `relType` "0" has none. */
const placesFor = ({ personId, relType }: Call['query']) =>
  places.filter(place => place.holder === personId && (!relType || place.relType === relType))

/** A place with the car that is registered on it. */
function placeWithCar({ estate }: Call, { placeId, placeName, expTime }: (typeof places)[number]) {
  const cars = estate.cars.filter(car => car.placeId === placeId && car.registerId)
  const car = cars.find(isValid) ?? cars[0]
  return {
    placeId,
    placeName,
    expTime,
    plateNumber: car?.plateNumber,
    startTime: car?.effTime,
    endTime: car?.expTime,
    ruleId: car?.ruleId,
    projectParkBillingRuleVo: rules.find(({ ruleId }) => ruleId === car?.ruleId),
    firstPayableAmount: car?.receivable,
    firstActAmount: car?.payment,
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
