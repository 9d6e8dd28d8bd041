import { deviceOf, groupDetail, membersOf } from '../records'
import { found, type Services } from '../service'
import type { HomeWorld } from '../world'

const groupOf = (world: HomeWorld, id: string) => found(world.group(id), '群组')

/** What the "more" page of a device or group asks and changes. */
export const deviceCareServices: Services = {
  /** Every device hears its gateway differently well; a gateway hears the Wi-Fi. */
  'GET /device/v1/device/signal'({ world, values }) {
    const device = deviceOf(world, values.deviceId)
    return { lqi: device.state === 'online' ? 80 + ((world.devices.indexOf(device) * 37) % 170) : -1 }
  },

  'PUT /space/v1/room/device'({ world, values: { deviceId, roomId } }) {
    deviceOf(world, deviceId).roomId = roomId
  },

  'POST /device/v1/device/unbind'({ world, values }) {
    const device = deviceOf(world, values.deviceId)
    for (const child of world.subDevices(device)) world.removeDevice(child)
    world.removeDevice(device)
  },

  'POST /device/evecca/all/device': ({ world }) => world.devices.filter(({ isOutside }) => isOutside),

  'POST /device/v1/logs/upload/start-collecting-log'({ world, values }) {
    deviceOf(world, values.deviceId)
  },
  'POST /device/v1/logs/upload/stop-collecting-log'({ world, values }) {
    deviceOf(world, values.deviceId)
  },

  'GET /device/v1/group/detail/:id'({ world, values }) {
    const group = groupOf(world, values.id)
    const room = world.family(group.spaceId)?.rooms.find(({ roomId }) => roomId === group.roomId)
    const { deviceName, pictureUrl } = groupDetail(world, group)
    return {
      virtualGroupName: deviceName,
      roomId: group.roomId,
      roomName: room?.roomName,
      icon: pictureUrl,
      addedDevice: membersOf(world, group).map(({ deviceId, deviceName }) => ({ deviceId, deviceName })),
    }
  },

  'POST /device/v1/group/name/update'({ world, values: { id, name } }) {
    groupOf(world, id).deviceName = name
  },

  'POST /space/v1/group/update/location'({ world, values: { virtualGroupId, roomId } }) {
    groupOf(world, virtualGroupId).roomId = roomId
  },

  'DELETE /device/v1/group/:id'({ world, values }) {
    const group = groupOf(world, values.id)
    world.groups = world.groups.filter(other => other !== group)
    world.emit('deviceList', group.spaceId, 'delete', group.deviceId)
  },
}
