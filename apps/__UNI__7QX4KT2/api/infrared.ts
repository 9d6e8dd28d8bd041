import type { SubDeviceEntry } from '../store/types'
import { call, callList, ownToast } from './call'

/** The infrared hub and the kind of appliance that it shall drive. */
interface HubAppliance {
  deviceId: string
  deviceType: string
}

export interface IrApplianceType {
  id: string
  deviceName: string
}

export interface IrBrand {
  id: string
  /** Its name, and how that is spoken. */
  bn: string
  pinyin?: string
}

/** The codes of one model. */
export interface IrCodeLibrary {
  id: string
  bn: string
}

export const listIrApplianceTypes = callList<IrApplianceType>('GET /device/v1/hw/device/list')

export const listIrTopBrands = callList<IrBrand, { deviceType: string }>('GET /device/v1/hw/top/brand/list')

/** Brands by their initial. */
export const listIrBrands = call<Record<string, IrBrand[]>, { deviceType: string }>(
  'GET /device/v1/hw/brand/list',
  { empty: {} },
)

/** The hub begins to listen for the user's own remote. */
export const startIrMatching = call<unknown, HubAppliance>('GET /device/v1/hw/start/matching', ownToast)

export const listIrMatchedLibraries = callList<IrCodeLibrary, HubAppliance>('GET /device/v1/hw/matching/list')

export const listIrModelsByName = callList<IrCodeLibrary, { deviceType: string; modelName: string }>(
  'GET /device/v1/hw/model/list',
)

export const listIrModelsByBrand = callList<IrCodeLibrary, { deviceType: string; brandId: string }>(
  'GET /device/v1/hw/model/list/by/brand',
)

/** Lets the hub send one key of a code library that is only being tried. */
export const sendIrTestKey = call<unknown, HubAppliance & { kfid: string; key: string }>(
  'POST /device/v1/hw/control',
  ownToast,
)

/** The cloud makes a remote of the code library. */
export const saveIrLibrary = call<unknown, HubAppliance & { kfid: string; name: string }>(
  'GET /device/v1/hw/send',
  ownToast,
)

export const startIrModelStudy = call<
  { skfid: string },
  HubAppliance & { brandName: string; modelName: string }
>('POST /device/v1/hw/model/study')

/** Answers once the hub has heard the key on the user's own remote. */
export const studyIrKey = call<unknown, HubAppliance & { kfid: string; keyId: string; keyName: string }>(
  'POST /device/v1/hw/key/study',
  ownToast,
)

export const finishIrStudy = call<unknown, { skfid: string; deviceId: string; name: string }>(
  'GET /device/v1/hw/study/over',
  ownToast,
)

/** What has joined below the hub and waits for the user's word; the newest comes last. */
export const getDeviceJoinResult = callList<SubDeviceEntry, { deviceId: string }>(
  'POST /device/v1/device/network/result/new',
)

interface ConfirmedDevice {
  deviceId: string
  deviceName: string
  spaceId?: string
  roomId?: string
}

export const confirmSubDeviceList = call<unknown, { gatewayId: string; subDeviceList: ConfirmedDevice[] }>(
  'POST /device/v1/device/confirm/list/new',
  ownToast,
)
