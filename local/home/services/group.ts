import type { GroupDeviceItem } from '@home/api/virtual-group'
import { deviceOf, groupDetail, membersOf, pictureUrl } from '../records'
import type { Device, HomeWorld } from '../world'
import { roomAndFamily } from './family'
import { found, Refusal, type Services } from './service'

const groupOf = (world: HomeWorld, id: string) => found(world.group(id), '群组')

function memberItem(world: HomeWorld, device: Device): GroupDeviceItem {
  const { deviceId, deviceName, state, spaceId, roomId } = device
  const family = world.family(spaceId)
  const room = family?.rooms.find(other => other.roomId === roomId)
  return {
    deviceId,
    deviceName,
    state,
    pictureUrl: pictureUrl(device),
    spaceName: [family?.spaceName, room?.roomName].filter(Boolean).join('-'),
  }
}

/** The members of a group, and the devices of their kind that are in none. */
function membersAndOthers(world: HomeWorld, members: Device[], spaceId: string, component: string) {
  const taken = new Set(world.groups.flatMap(({ memberIds }) => memberIds))
  const others = world.devices.filter(
    device =>
      device.spaceId === spaceId &&
      device.component === component &&
      !device.virtualFlag &&
      !taken.has(device.deviceId) &&
      !members.includes(device),
  )
  const items = (devices: Device[]) => devices.map(device => memberItem(world, device))
  return { addedDevice: items(members), toAddDevice: items(others) }
}

function checkMembers(world: HomeWorld, ids: string[]) {
  const kinds = new Set(ids.map(id => deviceOf(world, id).component))
  if (ids.length < 2 || kinds.size !== 1) throw new Refusal('请选择多个同类型设备')
}

/** "/device/v1/group/…": devices of one kind that are one to the family. */
export const groupServices: Services = {
  'POST /device/v1/create/group/device/list?deviceId'({ world, values, body }) {
    // It wants the device in both places.
    const first = deviceOf(world, values.deviceId === body.deviceId && values.deviceId)
    return membersAndOthers(world, [first], values.spaceId, first.component)
  },

  'POST /device/v1/group/add'({ world, values: { name, deviceIds, deviceId } }) {
    checkMembers(world, deviceIds)
    return world.addGroup(name, deviceOf(world, deviceId), deviceIds).deviceId
  },

  'POST /device/v1/group/update'({ world, values: { id, deviceIds } }) {
    checkMembers(world, deviceIds)
    groupOf(world, id).memberIds = deviceIds
  },

  'GET /device/v1/group/detail/:id'({ world, values }) {
    const group = groupOf(world, values.id)
    const members = membersOf(world, group)
    const room = world.family(group.spaceId)?.rooms.find(({ roomId }) => roomId === group.roomId)
    return {
      virtualGroupName: group.deviceName,
      roomId: group.roomId,
      roomName: room?.roomName,
      icon: members[0] && pictureUrl(members[0]),
      ...membersAndOthers(world, members, group.spaceId, group.component),
    }
  },

  'POST /device/v1/group/control/list': ({ world, values }) => groupDetail(world, groupOf(world, values.id)),

  'POST /device/v1/group/control'({ world, values: { id, dpControls } }) {
    membersOf(world, groupOf(world, id)).forEach(device => world.command(device, dpControls))
  },

  'POST /device/v1/group/dp/name/update'({ world, values: { id, dpid, name } }) {
    const group = groupOf(world, id)
    group.labels = { ...group.labels, [dpid]: name }
  },

  'POST /device/v1/group/name/update'({ world, values: { id, name } }) {
    groupOf(world, id).deviceName = name
  },

  'POST /space/v1/group/update/location'({ world, values: { virtualGroupId, roomId } }) {
    groupOf(world, virtualGroupId).roomId = roomAndFamily(world, roomId).room.roomId
  },

  'DELETE /device/v1/group/:id'({ world, values }) {
    const group = groupOf(world, values.id)
    world.groups = world.groups.filter(other => other !== group)
    world.emit('deviceList', group.spaceId, 'delete', group.deviceId)
  },
}
