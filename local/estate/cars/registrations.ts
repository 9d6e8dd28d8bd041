import { addPassMonths } from '@estate/components/parking/end-days'
import { makeId, readTime } from '../ids'
import { places } from './parking'
import { find, page, Refusal, type Call, type Services } from '../services'
import { isValid, placeFields, registrationOf, ruleFields, type Car } from './cars'
import { charge, chargeNewCar } from './payments'

/** An end of its validity turns a registered car into an expired one. */
const carView = (car: Car) => ({
  ...car,
  auditStatus: car.auditStatus === 2 && !isValid(car) ? 3 : car.auditStatus,
})

const isOpen = ({ auditStatus }: Car) => auditStatus !== 9

const carWithPlate = ({ estate }: Call, plate: unknown) =>
  estate.cars.find(car => car.plateNumber === plate && isOpen(car))

const carOf = ({ estate, user }: Call, field: 'preRegId' | 'registerId', id: unknown) =>
  find(
    estate.cars.filter(car => user.post || car.personId === user.id),
    field,
    id,
    '车辆',
  )

const dayEnd = (day: string) => `${day.slice(0, 10)} 23:59:59`

/** Adds a car; one that expired on the same place makes room for it. */
function addCar(call: Call, draft: Partial<Car> & Pick<Car, 'plateNumber' | 'effTime' | 'expTime'>): Car {
  const { estate } = call
  if (!draft.plateNumber || !draft.effTime || !draft.expTime) throw new Refusal('车辆信息不完整')
  if (carWithPlate(call, draft.plateNumber)) throw new Refusal('车牌号已存在')
  const { placeId } = draft
  estate.cars = estate.cars.filter(
    car => !placeId || car.placeId !== placeId || !car.registerId || isValid(car),
  )
  const car: Car = {
    ...placeFields(),
    preRegId: makeId('car', 2001 + estate.carNumber++),
    personId: call.user.id,
    personName: call.user.name,
    telephone: call.user.phone,
    auditStatus: 1,
    payState: 0,
    lanes: [],
    ...draft,
    effTime: `${draft.effTime.slice(0, 10)} 00:00:00`,
    expTime: dayEnd(draft.expTime),
  }
  estate.cars.unshift(car)
  return car
}

/** They stand beside the car, which stays as it was, so that its owner reads why. */
const refusedExtensions = ({ estate, user }: Call) =>
  estate.carApplications.filter(
    ({ car, registerType, auditStatus }) =>
      car.personId === user.id && registerType === '2' && auditStatus === '9',
  )

function remove(call: Call) {
  const { estate } = call
  const extension = refusedExtensions(call).find(({ preRegId }) => preRegId === call.params.preRegId)
  if (extension) {
    estate.carApplications = estate.carApplications.filter(application => application !== extension)
    return
  }
  const car = carOf(call, 'preRegId', call.params.preRegId)
  estate.cars = estate.cars.filter(other => other !== car)
  estate.carApplications = estate.carApplications.filter(application => application.car !== car)
}

const hasOpenExtension = ({ estate }: Call, car: Car) =>
  estate.carApplications.some(application => application.car === car && application.auditStatus === '1')

function checkExtension(call: Call, car?: Car) {
  if (!car?.registerId) throw new Refusal('该车辆未登记')
  if (hasOpenExtension(call, car)) throw new Refusal('该车辆已有延期申请正在审核')
  if (car.payState) throw new Refusal('该车辆有未缴费账单')
}

const placeEnd = (car: Car) => places.find(({ placeId }) => placeId === car.placeId)?.expTime

export const carServices: Services = {
  // One group for each place; cars on public places stand together.
  'GET /pmd/car/page': call => {
    const groups = new Map<string, ReturnType<typeof carView>[]>([['', []]])
    const cars = call.estate.cars.filter(({ personId }) => personId === call.user.id).map(carView)
    const refused = refusedExtensions(call).map(({ car, ...application }) => ({
      ...car,
      ...application,
      auditStatus: 9,
    }))
    for (const car of [...refused, ...cars]) {
      const name = car.placeId ? [car.parkName, car.parkRegionName, car.placeName].join('-') : ''
      groups.set(name, [...(groups.get(name) ?? []), car])
    }
    return page(
      [...groups].map(([parkPlaceName, list]) => ({ parkPlaceName, list })).filter(({ list }) => list.length),
      call.query,
    )
  },

  'DELETE /pmd/car/remove-register/:preRegId': remove,
  'DELETE /pmd/car/remove-car/:preRegId': remove,

  'GET /pmd/car/staff/:plateNumber': call => {
    const car = carWithPlate(call, call.params.plateNumber)
    return car && { carUid: car.registerId, plateNumber: car.plateNumber }
  },

  'POST /pmd/car/register': call => {
    const { plateNumber, effTime, expTime, parkRegionId, placeId } = call.body
    const car = addCar(call, { plateNumber, effTime, expTime, ...placeFields(parkRegionId, placeId) })
    call.estate.carApplications.unshift(registrationOf(car))
  },

  'POST /pmd/car/delayCheck': call => checkExtension(call, carWithPlate(call, call.body.plateNumber)),

  'GET /pmd/projectParCarRegister/delay/:registerId': call => {
    const { expTime, ...car } = carOf(call, 'registerId', call.params.registerId)
    return { ...car, endTime: expTime, expTime: placeEnd({ ...car, expTime }) }
  },

  'POST /pmd/car/delay': call => {
    const { registerId, monthTime, expTime } = call.body
    const car = carOf(call, 'registerId', registerId)
    checkExtension(call, car)
    call.estate.carApplications.unshift({
      ...registrationOf(car),
      preRegId: makeId('car', 2001 + call.estate.carNumber++),
      registerType: '2',
      auditStatus: '1',
      effTime: car.expTime,
      expTime: dayEnd(expTime ?? car.expTime),
      duration: monthTime && Number(monthTime),
    })
  },

  'GET /pmd/person/telephone//:phone': ({ estate, params }) =>
    estate.relations
      .filter(({ telephone, auditStatus }) => telephone === params.phone && auditStatus === '2')
      .map(({ relaId, buildingName, unitName, houseName }) => ({
        relaId,
        address: [buildingName, unitName, houseName].join(''),
      })),

  'POST /pmd/car/staff/registerNew': call => {
    const { body } = call
    if (!body.laneList) throw new Refusal('请选择可通行车道！')
    const car = addCar(call, {
      plateNumber: body.plateNumber,
      effTime: body.startTime,
      expTime: body.endTime,
      personId: body.personId ?? '',
      personName: body.personName,
      telephone: body.telephone,
      ...placeFields(body.parkRegionId, body.parkPlaceId),
      ...ruleFields(body.ruleId),
      lanes: body.laneList.split(','),
      registerId: makeId('car', 4001 + call.estate.carNumber),
      auditStatus: 2,
    })
    chargeNewCar(call.estate, car, body)
  },

  'GET /pmd/car/getCarVoByPlateNumberApp/:plateNumber': call => {
    const car = carWithPlate(call, call.params.plateNumber)
    return car?.registerId && { ...car, endTime: car.expTime.slice(0, 10), expTime: placeEnd(car) }
  },

  'GET /pmd/car/staff/event/page': ({ estate, query }) =>
    page(
      estate.trips.filter(({ plateNumber }) => plateNumber === query.plateNumber),
      query,
    ),

  'POST /pmd/projectParCarRegister/delay': call => {
    const car = carOf(call, 'preRegId', call.body.preRegId)
    checkExtension(call, car)
    const end = addPassMonths(Number(call.body.duration), car.expTime)
    if (!end) throw new Refusal('请选择通行时长')
    if (call.body.payment === '') throw new Refusal('缴纳金额有误')
    if (placeEnd(car) && readTime(end) > readTime(placeEnd(car))) throw new Refusal('超过车位有效期')
    car.expTime = dayEnd(end)
    charge(call.estate, car, call.body)
  },
}
