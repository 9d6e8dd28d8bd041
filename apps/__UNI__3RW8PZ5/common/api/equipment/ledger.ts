import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'

type Code = number | string

export interface DeviceLedgerItem {
  deviceId: string
  deviceName: string
  deviceStandBookStatus?: Code
  sn?: string
  nodeAddress?: string
}

export interface DeviceLedgerGroup {
  name: string
  deviceStandBookVos: DeviceLedgerItem[]
}

/** All devices of the project, by kind. */
export const getDeviceStandList = callList<DeviceLedgerGroup>('GET /pmd/device/getDeviceStandList', {
  row: { deviceStandBookVos: [] },
})

/** A device, and its latest inspection. */
export interface DeviceLedgerDetail extends DeviceLedgerItem {
  typeName?: string
  facilitySpaceName?: string
  /** Where it stands in its region. */
  address?: string
  brand?: string
  model?: string
  /** 2 = it has a brand and is scrapped one day; any other has a maker. */
  subsystemType?: Code
  scrapDate?: string
  company?: string
  deviceDesc?: string
  /** Id of its region. */
  nodeId?: string
  checkCount: number
  abnormalCount: number
  /** Who inspected it; nobody has yet while this is missing. */
  executePerson?: string
  checkBeginTime?: string
  /** Time until the next inspection, as text. */
  timeDifference?: string
  inspectCount: number
  /** The place and region again, for repairs. */
  daddress?: string
  deviceRegionId?: string
}

export const getDeviceStandBookDetail = call<DeviceLedgerDetail, { deviceId: string }>(
  'GET /pmd/device/getDeviceStandBookDetail',
  { empty: { checkCount: 0, abnormalCount: 0, inspectCount: 0 } },
)

export interface FacilitySpaceDevice {
  deviceId: string
  deviceName: string
  dstatus?: Code
  /** The status in words. */
  dstatusDesc?: string
}

/** An equipment room. */
export interface FacilitySpaceRecord {
  spaceName?: string
  relatedDeviceSum?: number
  /** 1 = in order. */
  facilitySpaceStatus?: Code
  spaceCode?: string
  spaceTypeName?: string
  regionName?: string
  detailedLocation?: string
  spaceDesc?: string
  /** Percentage. */
  deviceHealthy?: number
  offLineSum?: number
  alarmSum?: number
  normalSum?: number
  relatedDeviceList?: FacilitySpaceDevice[]
  /** Id of its region. */
  nodeId?: string
}

export const getFacilitySpacePageApp = callPage<FacilitySpaceRecord, PageQuery>(
  'GET /pmd/device/getFacilitySpacePageApp',
)

/** Only what names the room and its place. */
export const getFacilitySpace = call<
  { name?: string; detailedLocation?: string; regionId?: string },
  { id: string }
>('GET /app/facilitySpace/:id', { mustExist: true })
