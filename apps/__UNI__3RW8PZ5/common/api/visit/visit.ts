import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'

export interface EntouragePerson {
  personName: string
  mobileNo: string
  credentialType?: string
  credentialNo?: string
}

export interface VisitorInvitation {
  visitId: string
  /** "0" waits for the owner, "1" for the estate, "2" passed, "9" refused. */
  auditStatus: string
  visitorName: string
  mobileNo: string
  visitorType: string
  /** "1" by the staff, "2" by a resident, "3" by the visitor. */
  registerType?: string
  beVisitorName?: string
  buildingName?: string
  unitName?: string
  houseName?: string
  reason?: string
  rejectReason?: string
  plateNumber?: string
  picUrl?: string
  entourageList?: EntouragePerson[]
  /** In lists: how many come along. */
  personCount?: number
  /** When a visit that recurs takes place. */
  period?: string
  startTime: string
  endTime: string
  /** The same times, in the detail. */
  passBeginTime?: string
  passEndTime?: string
  visitorId?: string
  visitHouseId?: string
  visitPersonId?: string
  beVisitTelephone?: string
  /** "1" = may pass with the face, and with the car. */
  isFace?: string
  isVehicle?: string
  parkId?: string
  /** "1" = has left. */
  isLeave?: string
  /** 1 = the visitor asks for automatic renewal. */
  isAutoDelay?: number
}

export const getVisitorDetail = call<VisitorInvitation, { visitId: string }>('GET /pmd/visitor/:visitId')

/** A failure whose data is 2 = somebody else has already decided. */
export const passVisitorByStaff = call<unknown, { visitId: string; isAutoDelay: 0 | 1 }>(
  'PUT /pmd/visitor/staff/pass/:visitId',
  { asQuery: true },
)

export const getVisitsForStaff = callPage<VisitorInvitation, PageQuery & { auditStatus: string }>(
  'GET /pmd/visitor/staff/page',
)

/** An invitation as a resident makes it. */
export interface InvitationForm extends Partial<
  Omit<VisitorInvitation, 'startTime' | 'endTime' | 'passBeginTime' | 'passEndTime'>
> {
  visitHouseId: string
  personName: string
  /** The same number as `mobileNo`. */
  phone: string
  name: string
  timeRange: [begin: string, end: string]
}

export const inviteVisitor = call<unknown, InvitationForm>('POST /pmd/visitor/register')

export interface VisitorPark {
  parkId: string
  parkName: string
  /** There are places for the cars of visitors. */
  hasPublic?: boolean
}

export const getVisitorParks = callList<VisitorPark>('GET /pmd/visitor/getAllParks')

/** Usual reasons of a visit. */
export const getVisitorLabels = callList<{ labelName: string }>('GET /pmd/visitor/visitorLabel')

/** The face picture that the estate has of a visitor. */
export const getVisitorFace = call<{ picUrl?: string }, { mobileNo: string }>(
  'GET /pmd/visitor/getVisitorInfoByMobileNoPicUrl',
)

/** What the user has invited. */
export const getInvitations = callPage<VisitorInvitation, PageQuery & { status: string }>(
  'GET /pmd/visitor/invitation/page',
)

/** All visits to the user's houses. */
export const getVisitsToOwner = callPage<VisitorInvitation, PageQuery & { status: string }>(
  'GET /pmd/visitor/pageByPerson',
)

/** The code that opens the doors for a visitor; without a picture, none could be made. */
export interface VisitorPassCode {
  imgBase64?: string
  beginTime?: string
  endTime?: string
  deviceAlias?: string
  deviceName?: string
}

export const getVisitorPassCode = call<VisitorPassCode, { visitId: string }>(
  'GET /pmd/device/qr-code/visitor/:visitId',
)

export const rejectVisitorByStaff = call<unknown, { visitId: string; rejectReason: string }>(
  'PUT /pmd/visitor/staff/reject',
)

/** Whether the owner may approve the visitors of the house. Fails without a message. */
export const getPersonPermissions = call<boolean, { personId: string; houseId: string }>(
  'GET /pmd/person/getPersonPermissions/:personId',
)

/** The owner approves. The house may be left out by who has only one. */
export const passVisitAudit = call<unknown, { visitId: string; visitHouseId?: string }>(
  'PUT /pmd/visitor/pass-audit',
)

export const rejectVisitAudit = call<unknown, { visitId: string; rejectReason?: string }>(
  'PUT /pmd/visitor/reject-audit',
)
