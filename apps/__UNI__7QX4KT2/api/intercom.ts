import type { OnlineState } from '../store/types'
import { call, ownToast } from './call'

/** A room in which a door station and its users meet. */
export interface IntercomRoom {
  strRoomId: string
  userId: string
  token: string
}

/** The station, by one name or the other. */
type Station = { sdlDeviceId: string } | { ipcDeviceId: string }

export const getIpcDeviceInfo = call<{ state?: OnlineState }, { deviceId: string }>(
  'POST /device/ipc/get-ipc-device-info',
)

/** Without a room id, the cloud opens a new one. */
export const getIpcRoomIdAndToken = call<IntercomRoom, { ipcDeviceId: string; strRoomId?: string | null }>(
  'POST /device/ipc/get/ipc-room-id-and-token',
)

export const inviteIpcDevice = call<unknown, Station & { strRoomId: string }>(
  'POST /device/ipc/invite-ipc-device',
  ownToast,
)

export const ipcDeviceExitRoom = call<unknown, Station & { strRoomId: string; userId: string }>(
  'POST /device/ipc/ipc-device-exit-room',
)
