import { memberOf } from '../members'
import { deviceItem, groupItem } from '../records'
import { regionsBelow } from '../tables/regions'
import { found, type Services } from './service'
import { familiesOf } from './family'
import { memberRecord } from './member'

/** "/space/…": families, their rooms and what stands in them. */
export const spaceServices: Services = {
  'GET /space/v1/list': ({ world, user }) =>
    familiesOf(world, user.id).map(({ rooms: _rooms, members: _members, ...family }) => family),

  'GET /space/v1/:spaceId'({ world, values: { spaceId } }) {
    const family = found(world.family(spaceId), '家庭')
    const { rooms: _rooms, members, ...info } = family
    const deviceSize = world.devices.filter(device => device.spaceId === spaceId).length
    return {
      spaceInfoVO: { ...info, deviceSize },
      spaceMemberList: members.map(member => memberRecord(world, member)),
    }
  },

  'GET /space/v1/member/space/role'({ world, user, values }) {
    const member = memberOf(found(world.family(values.spaceId), '家庭'), user.id)
    return world.roles.find(({ roleCode }) => roleCode === member?.roleCode)
  },

  'GET /space/v1/room/list': ({ world, values }) =>
    found(world.family(values.spaceId), '家庭').rooms.map(room => {
      const deviceNumber = world.devices.filter(({ roomId }) => roomId === room.roomId).length
      return { ...room, deviceSize: deviceNumber, deviceNumber }
    }),

  /** Without a room: everything in the family. */
  'GET /space/v1/device/group/list'({ world, values: { spaceId, roomId } }) {
    const isHere = (place: { spaceId: string; roomId: string }) =>
      place.spaceId === spaceId && (!roomId || roomId === '0' || place.roomId === roomId)
    return [
      ...world.devices.filter(isHere).map(deviceItem),
      ...world.groups.filter(isHere).map(group => groupItem(world, group)),
    ]
  },

  /** What a central control screen can show. */
  'POST /space/v1/ccp/device/list': ({ world, values: { spaceId } }) => [
    ...world.devices.filter(device => device.spaceId === spaceId && !device.virtualFlag).map(deviceItem),
    ...world.groups.filter(group => group.spaceId === spaceId).map(group => groupItem(world, group)),
  ],

  /** Without a code the provinces, with one its cities. */
  'GET /space/v1/region/list': ({ values }) => regionsBelow(values.code),
}
