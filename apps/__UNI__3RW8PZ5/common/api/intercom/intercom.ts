import { call } from '../call'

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
export const getTrtcDevices = call<DoorStation[]>('GET', '/pmd/device/trtc/list')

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
  'GET',
  '/pmd/projectHouseTrtcAudit/houseTrtcView',
)
