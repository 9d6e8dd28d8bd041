import { call, callList, ownToast } from './call'

/** Whether a new device can take the place of another. */
export const checkReplaceable = call<{ isReplaceable?: boolean }, { deviceId: string }>(
  'POST /device/v1/sub/device/new-device-is-replaceable',
  ownToast,
)

export interface OldDevice {
  deviceId: string
  deviceName: string
}

/** The devices whose place a new one can take. */
export const getReplaceableDevices = callList<OldDevice, { deviceId: string }>(
  'POST /device/v1/sub/device/get-replace-list',
)

/** Gives the id of the run. */
export const replaceDevice = call<string, { newDeviceId: string; oldDeviceId: string }>(
  'POST /device/v1/sub/device/replace',
  ownToast,
)

export interface DeviceReplacement {
  /** -1 under way, 0 failed, 1 done, 2 timed out. */
  code: number
  oldDeviceName?: string
  newDeviceName?: string
  finishTime?: string | number
}

export const getDeviceReplacement = call<DeviceReplacement, { runId: string }>(
  'POST /device/v1/sub/device/replace/result',
)

interface Gateways {
  oldGatewayId: string
  newGatewayId: string
}

export const replaceGateway = call<unknown, Gateways>('PUT /device/v1/gateway/replace', ownToast)

export interface GatewayReplacement {
  replaceStatus: 'notStart' | 'inProgress' | 'success' | 'fail' | 'timeout'
}

export const getGatewayReplacement = call<GatewayReplacement, Gateways>(
  'POST /device/v1/gateway/replace/result',
  ownToast,
)
