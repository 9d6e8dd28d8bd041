import { call, callList, dataOf, ownToast } from './call'

/** One updatable part of a device. `state` -2 and 2: an update is offered; -1: it waits; 0: it runs. */
export interface FirmwareRecord {
  state?: number
  efirmwareType?: number
  currentVersion?: string
  latestVersion?: string
  latestVersionDescription?: string
  firmwareId?: string
  taskExecutionRecordId?: string
  failureReason?: string
}

export const getFirmwareList = callList<FirmwareRecord, { deviceId: string; isGatewayDevice: boolean }>(
  'GET /ota/v1/firmware/list',
)

/** The kinds of firmware that a device's parts may have, with their names. */
const getFirmwareTypeList = callList<{ type: number; name: string }>('GET /ota/v1/firmware/type/list')

/** Nothing if they can't be had. */
export async function getFirmwareTypeNames() {
  const types = await dataOf(getFirmwareTypeList())
  return types?.length
    ? new Map<number | undefined, string>(types.map(({ type, name }) => [type, name]))
    : undefined
}

/** Lets the cloud look for new versions. */
export const checkFirmware = call<unknown, { deviceId: string; isGatewayDevice: boolean }>(
  'POST /ota/v1/firmware/info/app/check-update',
  ownToast,
)

export interface UpdateTask {
  deviceId: string
  taskExecutionRecordId?: string
}

export interface UpdateProgress {
  deviceId: string
  state: number
  failureReason?: string
}

/** How far updates have come, by their task. */
export const getUpdateProgress = call<Record<string, UpdateProgress>, UpdateTask[]>(
  'POST /ota/v1/firmware/info/app/task/list/state',
  ownToast,
)

export const startUpdate = call<unknown, UpdateTask & { firmwareId: string }>(
  'POST /ota/v1/firmware/info/app/execute',
  ownToast,
)
