import { memberOf, tellMembers } from '../members'
import type { Family, HomeWorld, Room } from '../world'
import { found, Refusal, type Services } from './service'

export const mostFamilies = 20

export const familiesOf = (world: HomeWorld, user: string) =>
  world.families.filter(family => memberOf(family, user))

const familyOf = (world: HomeWorld, spaceId: string) => found(world.family(spaceId), '家庭')

export function roomAndFamily(world: HomeWorld, roomId: string) {
  const family = found(
    world.families.find(({ rooms }) => rooms.some(room => room.roomId === roomId)),
    '房间',
  )
  return { family, room: family.rooms.find(room => room.roomId === roomId)! }
}

/** Where the devices of a deleted room go. */
function unassignedRoom(world: HomeWorld, family: Family) {
  const present = family.rooms.find(({ unassignedRoomStatus }) => unassignedRoomStatus)
  if (present) return present
  const room = { roomId: world.newId(), roomName: '未分配', sortOrder: 1000, unassignedRoomStatus: true }
  family.rooms.push(room)
  return room
}

const sortRooms = ({ rooms }: Family) => void rooms.sort((one, other) => one.sortOrder - other.sortOrder)

/** What changes a family, its rooms and its owner. */
export const familyServices: Services = {
  'POST /space/v1/create-space'({ world, user, values }) {
    if (familiesOf(world, user.id).length >= mostFamilies) throw new Refusal('当前家庭数量已满，无法创建')
    const { spaceName, spaceAddress, spaceRoomList } = values
    world.families.push({
      spaceId: world.newId(),
      spaceName,
      spaceAddress,
      rooms: spaceRoomList.map((room: object) => ({ ...room, roomId: world.newId() })),
      members: [{ memberId: world.newId(), user: user.id, nickname: user.nickname, roleCode: 'ROLE_OWNER' }],
    })
  },

  'PUT /space/v1/update-space'({ world, values: { spaceId, ...changes } }) {
    const { spaceName, spaceAddress } = changes
    const family = familyOf(world, spaceId)
    if (spaceName) family.spaceName = spaceName
    if (spaceAddress) family.spaceAddress = spaceAddress
  },

  'DELETE /space/v1/:spaceId'({ world, user, values: { spaceId } }) {
    const family = familyOf(world, spaceId)
    const others = family.members.filter(member => member.user !== user.id)
    world.families = world.families.filter(other => other !== family)
    world.devices = world.devices.filter(device => device.spaceId !== spaceId)
    world.groups = world.groups.filter(group => group.spaceId !== spaceId)
    tellMembers(world, others, 'unshare', family)
  },

  'DELETE /space/v1/leave/:spaceId'({ world, user, values }) {
    const family = familyOf(world, values.spaceId)
    if (memberOf(family, user.id)?.roleCode === 'ROLE_OWNER') throw new Refusal('家庭所有者不能离开家庭')
    family.members = family.members.filter(member => member.user !== user.id)
  },

  'PUT /space/v1/space/owner'({ world, user, values: { spaceId, invitedUserId } }) {
    const family = familyOf(world, spaceId)
    const heir = found(
      world.users.find(({ userId }) => userId === invitedUserId),
      '用户',
    )
    if (heir.id === user.id) throw new Refusal('不能转移给自己')
    if (familiesOf(world, heir.id).length >= mostFamilies) throw new Refusal('对方的家庭数量已满')
    const { nickname } = heir
    memberOf(family, user.id)!.roleCode = 'GENERAL_USER'
    family.members = [
      { memberId: world.newId(), user: heir.id, nickname, roleCode: 'ROLE_OWNER' },
      ...family.members.filter(member => member.user !== heir.id),
    ]
    tellMembers(world, [family.members[0]!], 'transfer', family)
  },

  'POST /space/v1/room'({ world, values: { spaceId, roomName, sortOrder } }) {
    const family = familyOf(world, spaceId)
    family.rooms.push({ roomId: world.newId(), roomName, sortOrder })
    sortRooms(family)
  },

  'DELETE /space/v1/room/:roomId'({ world, values }) {
    const { family, room } = roomAndFamily(world, values.roomId)
    if (room.unassignedRoomStatus) throw new Refusal('未分配房间不可删除')
    family.rooms = family.rooms.filter(other => other !== room)
    const homeless = [...world.devices, ...world.groups].filter(({ roomId }) => roomId === room.roomId)
    if (homeless.length) {
      const { roomId } = unassignedRoom(world, family)
      homeless.forEach(item => (item.roomId = roomId))
    }
  },

  'PUT /space/v1/room/list'({ world, body }) {
    const places = (body as Room[]).map(({ roomId, sortOrder }) => ({
      ...roomAndFamily(world, roomId),
      sortOrder,
    }))
    for (const { family, room, sortOrder } of places) {
      room.sortOrder = sortOrder
      sortRooms(family)
    }
  },
}
