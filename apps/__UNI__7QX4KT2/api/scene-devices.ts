import type { PickType, SceneDeviceModel } from '../components/data-point-picker/features'
import { call, callList } from './call'

/** A device that scenes can use. */
export interface SceneDeviceItem {
  deviceId: string
  deviceName: string
  productId: string
  productName?: string
  pictureUrl?: string
  gatewayId?: string
  gatewayProductId?: string
}

interface DeviceQuestion {
  spaceId?: string
  configType: PickType
  /** Only the devices of one room. */
  roomId?: string
  /** "zigbee": only what a scene key, the device `deviceId`, can control without the cloud. */
  deviceType?: string
  deviceId?: string
}

export const getSceneDeviceList = callList<SceneDeviceItem, DeviceQuestion>(
  'GET /device/v1/scene/device/list',
)

export const getDeviceModel = call<SceneDeviceModel, { deviceId: string; type: PickType }>(
  'GET /device/v1/scene/device/model',
  { empty: { modelList: [] } },
)

/** In the device's own units; no record for a data point without a range. */
export const getDpSpec = call<unknown, { productId: string; dpid: number }>('GET /device/v1/scene/dp/spec')
