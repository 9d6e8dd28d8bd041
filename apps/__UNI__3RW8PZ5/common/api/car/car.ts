import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'
import type { ParkLane } from './parking'

/** A car with what it may do in a car park, or the application for it. */
export interface CarRecord {
  /** Of the application. */
  preRegId: string
  /** Once the car has been registered. */
  registerId?: string
  plateNumber: string
  /** Of a car: 1 under review, 2 registered, 3 expired, 4 awaiting payment. Of both: 9 refused. */
  auditStatus: number | string
  auditRemark?: string
  /** "1" registration, "2" extension. */
  registerType?: string
  personName?: string
  telephone?: string
  effTime?: string
  expTime?: string
  /** 0 = nothing to pay. */
  payState?: number | string
  parkId?: string
  parkName?: string
  parkRegionName?: string
  placeName?: string
  /** "0" public, "1" owned, "2" rented. */
  relType?: string
  ruleId?: string
  ruleName?: string
  /** "1" = free. */
  ruleType?: string
  /** In yuan. */
  monthlyRent?: number | string
  /** "1" = the car park takes online payment. */
  onlinePay?: string
}

/** The cars of one place; on public ones without a name. */
export interface CarPlaceGroup {
  parkPlaceName?: string
  list: CarRecord[]
}

const inProject = { inProject: true }

export const getOwnCars = callPage<CarPlaceGroup, PageQuery>('GET /pmd/car/page', inProject)

/** Withdraws an application, or deletes an expired or refused one. */
export const removeCarApplication = call<unknown, { preRegId: string }>(
  'DELETE /pmd/car/remove-register/:preRegId',
  inProject,
)

export const removeCar = call<unknown, { preRegId: string }>(
  'DELETE /pmd/car/remove-car/:preRegId',
  inProject,
)

/** Nothing when no car has the plate. */
export const getCarByPlate = call<{ carUid?: string } | undefined, { plateNumber: string }>(
  'GET /pmd/car/staff/:plateNumber',
  inProject,
)

export interface CarRegistration {
  personId: string
  parkId: string
  parkName: string
  relType: string
  parkRegionName: string
  parkRegionId: string
  placeType: string
  placeName: string
  placeId: string
  effTime: string
  expTime: string
  /** Relation to the house that the car belongs to. */
  relaId: string
  parkPlaceName: string
  plateNumber: string
}

export const registerCar = call<unknown, CarRegistration>('POST /pmd/car/register', inProject)

/** Refused with the reason why a car can't be extended now. */
export const checkCarExtension = call<unknown, { plateNumber: string }>('POST /pmd/car/delayCheck', inProject)

export interface CarExtension extends Omit<CarRecord, 'preRegId' | 'plateNumber' | 'auditStatus'> {
  /** Present end of the car's validity; `expTime` is that of its place, and the new end of the car's when sent. */
  endTime?: string
  monthTime?: number
  payment?: string
}

export const getCarExtension = call<CarExtension, { registerId: string }>(
  'GET /pmd/projectParCarRegister/delay/:registerId',
  { ...inProject, mustExist: true },
)

export const applyForCarExtension = call<unknown, CarExtension>('POST /pmd/car/delay', inProject)

/** An application as the staff decides on it. */
export interface CarApplication extends CarRecord {
  /** The lanes that the car may use already. */
  entryExitLanes?: ParkLane[]
  /** Months that an extension asks for. */
  duration?: number | string
  /** What the place's first car was charged, and what was paid. */
  firstPayableAmount?: number | string
  firstActAmount?: number | string
  receivable?: number | string
  payment?: number | string
  /** 1 = by a bill, 0 = on site. */
  paymentMode?: number | string
}

export const getCarApplications = callPage<CarApplication, PageQuery & { auditStatus: string }>(
  'GET /pmd/car/fetchList',
)

export const passCarApplication = call<unknown, CarApplication & { laneList: string }>(
  'POST /pmd/car/passAudit',
)

export const refuseCarApplication = call<unknown, { preRegId: string; auditRemark: string }>(
  'POST /pmd/car/rejectAudit',
)

/** The houses of whoever has the number. */
export const getHousesByPhone = callList<{ relaId: string; address: string }, { phone: string }>(
  'GET /pmd/person/telephone//:phone',
)

export interface StaffCarRegistration {
  parkId: string
  telephone: string
  personName: string
  personId: string
  relType: string
  parkRegionId: string
  parkPlaceId: string
  relaId?: string
  ruleId: string
  startTime: string
  endTime: string
  receivable: string
  payment: string
  paymentMode: '0' | '1'
  effTime: ''
  expTime: ''
  laneList: string
  plateNumber: string
}

export const registerCarByStaff = call<unknown, StaffCarRegistration>('POST /pmd/car/staff/registerNew')

/** A registered car as the staff looks it up. `expTime` is the end of the right to its place. */
export interface Vehicle extends CarRecord {
  endTime?: string
  duration?: number
  receivable?: string | number
  payment?: string | number
  paymentMode?: '0' | '1'
}

export const findVehicle = call<Vehicle | undefined, { plateNumber: string }>(
  'GET /pmd/car/getCarVoByPlateNumberApp/:plateNumber',
)

export interface VehicleTrip {
  parkName?: string
  enterTime?: string
  outTime?: string
  ruleTypeName?: string
  enterPicUrl?: string
  outPicUrl?: string
}

export const getVehicleTrips = callPage<VehicleTrip, { plateNumber: string }>('GET /pmd/car/staff/event/page')

export const extendVehiclePass = call<unknown, Vehicle>('POST /pmd/projectParCarRegister/delay')
