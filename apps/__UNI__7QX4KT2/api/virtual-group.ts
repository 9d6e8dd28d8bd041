import { call } from './call'

/** Several devices that the family sees as one. */
export interface VirtualGroup {
  virtualGroupName: string
  roomId?: string
  roomName?: string
  icon?: string
}

export const getVirtualGroupDetail = call<VirtualGroup, { id: string }>('GET', '/device/v1/group/detail/:id')

export const updateGroupName = call<unknown, { id: string; name: string }>(
  'POST',
  '/device/v1/group/name/update',
)

export const updateGroupRoom = call<unknown, { virtualGroupId: string; roomId: string }>(
  'POST',
  '/space/v1/group/update/location',
)

export const deleteVirtualGroup = call<unknown, { id: string }>('DELETE', '/device/v1/group/:id')
