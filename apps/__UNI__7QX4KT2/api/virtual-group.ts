import type { GroupRecord, OnlineState } from '../store/types'
import { call, ownToast } from './call'

/** A device in a group, or one that can join it. */
export interface GroupDeviceItem {
  deviceId: string
  deviceName?: string
  pictureUrl?: string
  state?: OnlineState
  /** Where it stands. */
  spaceName?: string
}

/** Who is in a group, and who else could be. */
export interface GroupMembers {
  addedDevice?: GroupDeviceItem[]
  toAddDevice?: GroupDeviceItem[]
}

/** Several devices that the family sees as one. */
export interface VirtualGroup extends GroupMembers {
  virtualGroupName: string
  roomId?: string
  roomName?: string
  icon?: string
}

export const getVirtualGroupDetail = call<VirtualGroup, { id: string }>('GET /device/v1/group/detail/:id')

/** The group as its panel shows it. */
export const getGroupRecord = call<GroupRecord, { id: string }>(
  'POST /device/v1/group/control/list',
  ownToast,
)

const requestNewGroupMembers = call<GroupMembers, { first: string; deviceId: string; spaceId?: string }>(
  'POST /device/v1/create/group/device/list?deviceId=:first',
)
/** What a new group that begins with this device could have. The service wants the device in the address, too. */
export const getNewGroupMembers = (question: { deviceId: string; spaceId?: string }) =>
  requestNewGroupMembers({ first: question.deviceId, ...question })

export const createVirtualGroup = call<
  unknown,
  { spaceId?: string; name: string; deviceIds: string[]; deviceId: string }
>('POST /device/v1/group/add')

export const updateGroupMembers = call<unknown, { id: string; deviceIds: string[] }>(
  'POST /device/v1/group/update',
)

export const updateGroupName = call<unknown, { id: string; name: string }>(
  'POST /device/v1/group/name/update',
)

export const updateGroupDataPointName = call<unknown, { id: string; dpid: number; name: string }>(
  'POST /device/v1/group/dp/name/update',
)

export const updateGroupRoom = call<unknown, { virtualGroupId: string; roomId: string }>(
  'POST /space/v1/group/update/location',
)

export const deleteVirtualGroup = call<unknown, { id: string }>('DELETE /device/v1/group/:id')
