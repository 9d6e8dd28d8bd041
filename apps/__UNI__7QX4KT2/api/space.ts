import type { FamilyRole, RoomRecord, SpaceDeviceItem, SpaceRecord } from '../store/types'
import { call, callList, dataOf } from './call'

export const requestSpaceList = callList<SpaceRecord, { userId?: string }>('GET /space/v1/list')

const requestSpaceRole = call<FamilyRole, { spaceId: string }>('GET /space/v1/member/space/role')

/** The user's role in a family. */
export const getSpaceRole = (spaceId: string) => dataOf(requestSpaceRole({ spaceId }))

export const getRoomList = callList<RoomRecord, { spaceId: string }>('GET /space/v1/room/list', {
  row: { deviceSize: 0, deviceNumber: 0 },
})

const requestDevices = callList<SpaceDeviceItem, { spaceId: string; roomId: string | null }>(
  'GET /space/v1/device/group/list',
)

/** The devices and groups of a room, or of the whole family. The server may send their type as a number. */
export async function getDeviceAndGroupList(place: Parameters<typeof requestDevices>[0]) {
  const answer = await requestDevices(place)
  if (!answer.success) return answer
  const withTextType = (device: SpaceDeviceItem) =>
    ({ ...device, deviceType: String(device.deviceType) }) as SpaceDeviceItem
  return { ...answer, data: answer.data.map(withTextType) }
}

/** What a central control screen of a product can show. */
export const getScreenDevices = callList<SpaceDeviceItem, { spaceId?: string; productId: string }>(
  'POST /space/v1/ccp/device/list',
)
