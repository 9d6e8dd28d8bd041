import type { Intercom } from '../intercom'
import { deviceOf } from '../records'
import { Refusal, type Services } from './service'

/** "/device/ipc/…": the rooms in which users talk to their door stations. */
export const intercomServices = (intercom: Intercom): Services => ({
  'POST /device/ipc/get-ipc-device-info': ({ world, values }) => ({
    state: intercom.isAwake(deviceOf(world, values.deviceId).deviceId) ? 'online' : 'offline',
  }),

  'POST /device/ipc/get/ipc-room-id-and-token': ({ world, user, values }) => {
    deviceOf(world, values.ipcDeviceId)
    const strRoomId = values.strRoomId || intercom.newRoom()
    return { strRoomId, userId: user.userId, token: `room-${world.newId()}` }
  },

  'POST /device/ipc/invite-ipc-device'({ world, values }) {
    const { deviceId } = deviceOf(world, values.sdlDeviceId ?? values.ipcDeviceId)
    if (!intercom.isAwake(deviceId)) throw new Refusal('设备休眠中')
    intercom.invite(values.strRoomId)
  },

  'POST /device/ipc/ipc-device-exit-room'({ world, values }) {
    const { deviceId } = deviceOf(world, values.sdlDeviceId ?? values.ipcDeviceId)
    intercom.dismiss(deviceId, values.strRoomId)
  },
})
