import type { FamilyRole, RoomRecord, SpaceDeviceItem, SpaceRecord } from '../store/types'
import { call, callList, dataOf } from './call'

export const requestSpaceList = callList<SpaceRecord, { userId?: string }>('GET /space/v1/list')

const requestSpaceRole = call<FamilyRole, { spaceId: string }>('GET /space/v1/member/space/role')

/** The user's role in a family. */
export const getSpaceRole = (spaceId: string) => dataOf(requestSpaceRole({ spaceId }))

export const getRoomList = callList<RoomRecord, { spaceId: string }>('GET /space/v1/room/list', {
  row: { deviceSize: 0, deviceNumber: 0 },
})

/** The devices and groups of a room, or of the whole family. */
export const getDeviceAndGroupList = callList<SpaceDeviceItem, { spaceId: string; roomId: string | null }>(
  'GET /space/v1/device/group/list',
)

/** What a central control screen of a product can show. */
export const getScreenDevices = callList<SpaceDeviceItem, { spaceId?: string; productId: string }>(
  'POST /space/v1/ccp/device/list',
)
