import type { PageQuery } from '@estate/config/environment'
import { call, callList, callPage } from '../call'

export interface DoorStation {
  /** Serial number, by which a station is known. */
  sn: string
  deviceId: string
  deviceName: string
  /** Shown in place of the name. */
  deviceAlias?: string
  /** "1" = online. */
  status: string
  /** Code of the building unit that it serves. */
  entityCode: string
}

/** The door stations of the project. */
export const getTrtcDevices = callList<DoorStation>('GET /pmd/device/trtc/list')

export interface TrtcApplicant {
  personName: string
  phone: string
  /** "0" not opened, "1" opened, "2" under review. */
  trtcRegStatus: string
}

/** Goes back whole with an opening or an application. */
export interface HouseTrtcView {
  /** Places left; -1 = no limit. */
  surplusQuota: number
  applyPersonList: TrtcApplicant[]
  [field: string]: unknown
}

/** `status` "0" to look at a house, "1" to choose its members. */
export const getHouseTrtcView = call<HouseTrtcView, { houseId: string; status: '0' | '1' }>(
  'GET /pmd/projectHouseTrtcAudit/houseTrtcView',
  { mustExist: true, empty: { surplusQuota: 0, applyPersonList: [] } },
)

/** The houses for whose members the user may open the intercom. */
export const getTrtcHouses = callList<{ houseId: string; blockHouseName: string }>(
  'GET /pmd/projectHouseTrtcAudit/houseList',
)

/** Opens the intercom for the listed members. A success can still say that the project has no place left. */
export const openIntercom = call<unknown, HouseTrtcView>('POST /pmd/projectHouseTrtcAudit/confirmOpening')

/** Asks the estate for more places. */
export const applyForIntercom = call<unknown, HouseTrtcView & { reason: string }>(
  'POST /pmd/projectHouseTrtcAudit/apply',
)

export interface IntercomApplication {
  trtcAuditId: string
  /** "0" under review, "1" passed, "2" refused, "3" revoked. */
  auditStatus: string
  auditReason?: string
  applyTime: string
  applyPersonList?: TrtcApplicant[]
}

/** `status` "1": only those that can be revoked. */
export const getIntercomApplications = callPage<
  IntercomApplication,
  PageQuery & { houseId: string; status: '0' | '1' }
>('GET /pmd/projectHouseTrtcAudit/houseTrtcPage')

export const revokeIntercomApplications = call<unknown, string[]>(
  'POST /pmd/projectHouseTrtcAudit/revocation',
)
