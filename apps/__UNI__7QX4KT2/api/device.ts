import type { DpControls, GroupRecord, OnlineState, SpaceDeviceDetailVO } from '../store/types'
import type { IconList } from '../utils/local-image'
import { call } from './call'

/** One updatable part of a device. `state` -2 and 2: an update is offered. */
export interface FirmwareRecord {
  state: number
  efirmwareType?: number
  latestVersionDescription?: string
  [field: string]: unknown
}

export interface AlarmSetting {
  name: string
  enName: string
  checked: boolean
}

interface DataPointLabel {
  deviceId: string
  property: string
  propertyName: string
  propertyAnotherName: string
}

export interface DeviceControlRequest {
  deviceId: string
  dpControls: DpControls
}

export interface GroupControlRequest {
  /** The group. */
  id: string
  dpControls: DpControls
}

/** The caller tells the user of a failure. */
const ownToast = { isShowErrorNo: true }

export const getDeviceDetail = call<SpaceDeviceDetailVO, { deviceId: string }>(
  'GET',
  '/device/v1/device/detail/:deviceId',
)

export const controlDevice = call<unknown, DeviceControlRequest>(
  'POST',
  '/device/v1/device/control',
  ownToast,
)

export const controlGroup = call<unknown, GroupControlRequest>('POST', '/device/v1/group/control', ownToast)

export const getFirmwareList = call<FirmwareRecord[], { deviceId: string; isGatewayDevice: boolean }>(
  'GET',
  '/ota/v1/firmware/list',
)

export const updateDeviceName = call<unknown, { deviceId: string; deviceName: string }>(
  'POST',
  '/device/v1/device/name/update',
)

export const updateDataPointName = call<unknown, DataPointLabel>(
  'POST',
  '/device/v1/dp/name/update',
  ownToast,
)

export const getAlarmInfo = call<{ alarmInfo: AlarmSetting[] }, { deviceId: string }>(
  'GET',
  '/device/v1/alarm/info',
  ownToast,
)

export const updateAlarmSettings = call<unknown, { deviceId: string; settings: Record<string, boolean> }>(
  'POST',
  '/device/v1/alarm/settings',
  ownToast,
)

interface DetailLists {
  spaceDeviceDetailVOList?: SpaceDeviceDetailVO[]
  groupControlVOList?: GroupRecord[]
}

/** The records of many devices and groups at once. */
export const getDetailLists = call<DetailLists, { ids: string[] }>(
  'POST',
  '/device/v1/list/device/group/detail',
)

/** Takes a list of device ids. */
export const getDeviceStates = call<{ deviceId: string; state: OnlineState }[], string[]>(
  'POST',
  '/device/v1/get/device/state/by/device/id/list',
)

/** The product icons that are newer than the phone's own. */
export const getNewIcons = call<IconList, { timestamp: number }>('GET', '/device/v1/app/product/update/icon')
