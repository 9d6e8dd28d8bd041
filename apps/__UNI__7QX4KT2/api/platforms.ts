import { call, callList, ownToast } from './call'

/** Whether the account is linked with the voice assistant. */
export const getAssistantState = call<{ bindState?: boolean }>('GET /device/v1/dueros/user/bind/state')
/** A code for one login, to be typed in the assistant's own application. */
export const getAssistantCode = call<string>('GET /bridge/xiao/du/get/pass/code')

type Space = { spaceId?: string }

/** Whether the family is linked with the platform of doors and windows. */
export const isPlatformLinked = call<boolean, Space>('GET /bridge/authorization/check')
/** Where the user logs in to the platform. */
export const getPlatformLogin = call<string, Space>('GET /bridge/evecca/get/url')
/** -1: the user has not logged in there yet. */
export const getPlatformToken = call<number, Space>('GET /bridge/evecca/have/token', ownToast)

export interface PlatformDevice {
  deviceId: string
  deviceName?: string
  pictureUrl?: string
}

/** Brings the platform's devices into the family. */
export const syncPlatform = callList<PlatformDevice, Space & { fullSync: boolean }>(
  'POST /device/evecca/sync/device',
)
export const unlinkPlatform = call<unknown, Space>('POST /device/evecca/revoke/authorization')
