/** The records that the home app's store, cloud and panels share. Ids are texts of up to 19 digits. */

export interface UserInfo {
  userId: string
  username: string
  nickname: string
  avatar: string
  phone?: string
  role?: unknown
  /** Ids of the user at the services that the login goes through as well. */
  qqOpenid?: string
  wxOpenid?: string
  [field: string]: unknown
}

export interface SpaceRecord {
  spaceId: string
  spaceName: string
  spaceAddress?: string
  [field: string]: unknown
}

export interface FamilyRole {
  roleId: string
  roleName: string
  roleCode: string
  roleDesc: string
}

export interface RoomRecord {
  roomId: string
  roomName: string
  /** How many devices it has: the first for the list of rooms, the second for the page that orders them. */
  deviceSize?: number
  deviceNumber?: number
  /** It collects the devices without a room. */
  unassignedRoomStatus?: boolean
}

export type OnlineState = 'online' | 'offline'

/** '0' gateway, '1' sub-device of a gateway, '2' directly connected, 'G' group. */
export type DeviceType = '0' | '1' | '2' | 'G'

export interface SpaceDeviceItem {
  deviceId: string
  deviceName: string
  deviceType: DeviceType
  productId: string
  state?: OnlineState
  pictureUrl?: string
  deviceUuid?: string
  roomId?: string
  [field: string]: unknown
}

export type DpValue = number | boolean | string

/** Values by data-point id, as they are written to a device. */
export type DpControls = Record<string, DpValue>

/** One property of a device or group. */
export interface DataPoint {
  dpid: number
  property: string
  propertyName: string
  /** The user's own label. */
  propertyAnotherName?: string
  value: DpValue
  /** Time of the reported value; newer reports replace older ones. */
  timestamp?: number
  /** The application may write it. */
  control?: boolean
  /** Shown value = value ÷ scale; absent or 0 counts as 1. */
  scale?: number
  min?: number
  max?: number
  step?: number
  enumList?: { value: DpValue; text: string }[]
  /** The partners of a multifunction switch's key. */
  extra?: { switchDpId?: number; sceneDpId?: number }
  /** The group, on a group's data points. */
  groupId?: string
}

/** The cloud's record of one device. */
export interface DeviceDetail {
  deviceId: string
  deviceName: string
  productId: string
  categoryCode: string
  deviceType: DeviceType
  state: OnlineState
  pictureUrl?: string
  virtualFlag?: number
  deviceUuid?: string
  gatewayId?: string
  gatewayProductId?: string
  parentDeviceId?: string
  parentProductId?: string
  subdeviceList?: SubDeviceEntry[]
  dpDetailBO?: DataPoint[]
  backlight?: DataPoint
  multiControl?: boolean
  groupControl?: boolean
  /** Belongs to an account on an outside platform. */
  eveccaFlag?: boolean
  parentDeviceName?: string
  offlineTime?: string
  /** Of a gateway. */
  channel?: number
  [field: string]: unknown
}

export interface SubDeviceEntry {
  deviceId: string
  deviceName: string
  productId?: string
  categoryName?: string
  categoryCode?: string
  state?: OnlineState
  pictureUrl?: string
  [field: string]: unknown
}

/** The cloud's answer for one device. */
export interface SpaceDeviceDetailVO {
  roomId?: string
  roomName?: string
  deviceDetail: DeviceDetail
  [field: string]: unknown
}

/** The record of an open device: the cloud's answer and the fields that pages read most. */
export interface CurrentDeviceDetail extends SpaceDeviceDetailVO {
  dplist: DataPoint[]
  backlight?: DataPoint
  categoryCode: string
  subdeviceList?: SubDeviceEntry[]
  deviceName: string
  deviceId: string
  productId: string
  parentDeviceId?: string
  parentProductId?: string
}

/** The cloud's record of a virtual device group. */
export interface GroupRecord {
  deviceId?: string
  deviceName?: string
  categoryCode?: string
  gatewayUuid?: string
  virtualDeviceId?: string
  pictureUrl?: string
  objectModelList?: DataPoint[]
  [field: string]: unknown
}

export interface VirtualGroupDetail {
  categoryCode: string
  deviceId: string
  deviceName: string
  gatewayUuid: string
  virtualDeviceId: string
  pictureUrl: string
  backLight: Record<string, never>
  dplist: DataPoint[]
  deviceDetail: GroupRecord
}

/** A gateway that answered a discovery on the home network. */
export interface LanDeviceEntry {
  host: string
  port: number
  uuid: string
  [field: string]: unknown
}

/** A key of a device that others can be coupled to, and the group that does so, if it has one. */
export interface ControlAssociationRecord {
  deviceId: string
  propertyDpid: number
  property: string
  propertyType?: string
  propertyName?: string
  name?: string
  multiControlGroupInfoId?: string
}
