import type { DpControls, GroupRecord, OnlineState, SpaceDeviceDetailVO } from '../store/types'
import type { IconList } from '../utils/local-image'
import { call, callList, ownToast } from './call'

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

export const getDeviceDetail = call<SpaceDeviceDetailVO, { deviceId: string }>(
  'GET /device/v1/device/detail/:deviceId',
)

export const controlDevice = call<unknown, DeviceControlRequest>('POST /device/v1/device/control', ownToast)

export const controlGroup = call<unknown, GroupControlRequest>('POST /device/v1/group/control', ownToast)

export const updateDeviceName = call<unknown, { deviceId: string; deviceName: string }>(
  'POST /device/v1/device/name/update',
)

export const updateDeviceRoom = call<unknown, { deviceId: string; roomId: string }>(
  'PUT /space/v1/room/device',
)

/** Takes the device out of its family; without `isKept` it also forgets all its data. */
export const unbindDevice = call<unknown, { deviceId: string; phoneModel: string; isKept: 0 | 1 }>(
  'POST /device/v1/device/unbind',
  ownToast,
)

/** How well the device hears its gateway: 0 to 255, or -1 when that isn't known. */
export const getDeviceSignal = call<{ lqi: number }, { deviceId: string }>('GET /device/v1/device/signal', {
  ...ownToast,
  empty: { lqi: -1 },
})

/** The devices of an outside platform, of which this is one. */
export const getPlatformDevices = callList<unknown, { deviceUuid?: string }>(
  'POST /device/evecca/all/device',
  ownToast,
)

/** Starts or stops that a gateway sends its logs to the cloud. */
export const startLogUpload = call<unknown, { deviceId: string }>(
  'POST /device/v1/logs/upload/start-collecting-log',
  ownToast,
)
export const stopLogUpload = call<unknown, { deviceId: string }>(
  'POST /device/v1/logs/upload/stop-collecting-log',
  ownToast,
)

export const updateDataPointName = call<unknown, DataPointLabel>('POST /device/v1/dp/name/update', ownToast)

export const getAlarmInfo = call<{ alarmInfo: AlarmSetting[] }, { deviceId: string }>(
  'GET /device/v1/alarm/info',
  { ...ownToast, empty: { alarmInfo: [] } },
)

export const updateAlarmSettings = call<unknown, { deviceId: string; settings: Record<string, boolean> }>(
  'POST /device/v1/alarm/settings',
  ownToast,
)

interface DetailLists {
  spaceDeviceDetailVOList: SpaceDeviceDetailVO[]
  groupControlVOList: GroupRecord[]
}

/** The records of many devices and groups at once. */
export const getDetailLists = call<DetailLists, { ids: string[] }>(
  'POST /device/v1/list/device/group/detail',
  { empty: { spaceDeviceDetailVOList: [], groupControlVOList: [] } },
)

/** Takes a list of device ids. */
export const getDeviceStates = callList<{ deviceId: string; state: OnlineState }, string[]>(
  'POST /device/v1/get/device/state/by/device/id/list',
)

/** The product icons that are newer than the phone's own. */
export const getNewIcons = call<IconList, { timestamp: number }>('GET /device/v1/app/product/update/icon', {
  empty: { resulList: [] },
})
