/*
 * Throws a `Refusal` when a user's role does not permit a request, and returns nothing otherwise.
 * The table `rows` ties requests to a test of the role, and `rights` holds the same by single
 * request. `checkRights` finds the families concerned by looking up the request's values in an
 * index of ids, which `familiesById` builds afresh at each call. Requests without a row need only
 * membership, so a new request that managers alone may send has to get one.
 */
import { canManage } from '@home/config/roles'
import { familyRights, memberRights } from '@home/pages/family/rights'
import { memberOf } from './members'
import { Refusal, type Call } from './services/service'
import type { Tasks } from './tasks'
import type { Family, HomeWorld } from './world'

/** Whether a member with this role may send the request. */
type Right = (roleCode: string, family: Family, values: Call['values']) => boolean

const manage: Right = roleCode => canManage({ roleCode })
/**
 * The family counts here as well as the role, since its `defaultStatus` goes into the answer.
 */
const end: Right = (roleCode, { defaultStatus }) => familyRights(roleCode, defaultStatus).end
/**
 * Weighs the sender's role against that of the member whom `memberId` names. That member is sought
 * in the family being checked; if it has none with this id, the second role is undefined.
 */
const change =
  (what: keyof ReturnType<typeof memberRights>): Right =>
  (roleCode, { members }, { memberId }) =>
    memberRights(roleCode, members.find(member => member.memberId === memberId)?.roleCode)[what]

/** Who may send which requests. Every member may send all others: they use the home, and change nothing of it. */
const rows: [right: Right, requests: string][] = [
  [end, 'DELETE /space/v1/:spaceId, PUT /space/v1/space/owner'],
  [change('rename'), 'PUT /space/v1/member/update/nike/name'],
  [change('changeRole'), 'PUT /space/v1/member/update/role'],
  [change('remove'), 'DELETE /space/v1/member/:memberId'],
  // the family and its rooms
  [manage, 'PUT /space/v1/update-space, POST /space/v1/member/invite, POST /space/v1/room'],
  [manage, 'DELETE /space/v1/room/:roomId, PUT /space/v1/room/list'],
  // devices
  [manage, 'POST /device/v1/gateway/register, POST /device/v1/check/bind/code'],
  [manage, 'POST /device/v1/device/name/update, POST /device/v1/dp/name/update, PUT /space/v1/room/device'],
  [manage, 'POST /device/v1/device/unbind, POST /device/v1/bind/device'],
  [manage, 'POST /device/v1/sub/device/replace, PUT /device/v1/gateway/replace'],
  [manage, 'POST /device/v1/logs/upload/start-collecting-log'],
  [manage, 'POST /device/v1/logs/upload/stop-collecting-log'],
  [manage, 'POST /ota/v1/firmware/info/app/execute, POST /device/ipc/update-device-offline-reminder'],
  [manage, 'GET /device/v1/hw/send, POST /device/v1/hw/model/study, POST /device/v1/hw/key/study'],
  [manage, 'GET /device/v1/hw/study/over, POST /device/v1/device/confirm/list/new'],
  // groups of devices, and keys that are coupled
  [manage, 'POST /device/v1/group/add, POST /device/v1/group/update, DELETE /device/v1/group/:id'],
  [manage, 'POST /device/v1/group/name/update, POST /device/v1/group/dp/name/update'],
  [manage, 'POST /space/v1/group/update/location, POST /device/v1/multi/control/group/update'],
  [manage, 'POST /device/v1/multi/control/group/add/property'],
  [manage, 'POST /device/v1/multi/control/group/delete/property'],
  // what opens a door
  [manage, 'POST /device/v1/smart/door/lock/update-device-user'],
  [manage, 'POST /device/v1/smart/door/lock/update-password-name'],
  [manage, 'POST /device/v1/smart/door/lock/delete-password'],
  [manage, 'POST /device/v1/smart/door/lock/add-temp-password'],
  // scenes
  [manage, 'POST /scene/v1/scene/rule/save, PUT /scene/v1/scene/rule/save'],
  [manage, 'DELETE /scene/v1/scene/rule/:id, DELETE /scene/v1/scene/rule/delete/by/ids'],
  [manage, 'POST /device/v1/scene/key/binding, PUT /device/v1/scene/key/binding'],
  [manage, 'POST /scene/v1/group/control/scene/add, PUT /scene/v1/group/control/scene/update'],
  [manage, 'DELETE /scene/v1/group/control/scene/delete'],
  // the platform of doors and windows
  [manage, 'GET /bridge/evecca/get/url, POST /device/evecca/sync/device'],
  [manage, 'POST /device/evecca/revoke/authorization'],
]
/**
 * Rows are split at a comma with one space, and each piece must equal the request's name to the
 * letter, parameters included. If a request stood in two rows, the later one would win.
 */
export const rights = new Map(
  rows.flatMap(([right, requests]) => requests.split(', ').map(request => [request, right])),
)

/** Sent by guests, who are no members yet. */
const forGuests = ['POST /space/v1/member/invite/accept', 'POST /space/v1/member/invite/refuse']

/** The families by the ids of everything that is theirs. */
function familiesById(world: HomeWorld, tasks: Tasks) {
  const families = new Map<string, Family>()
  // Families, rooms and members come first, because `add` looks up the owner in the same map that
  // it fills.
  for (const family of world.families) {
    families.set(family.spaceId, family)
    family.rooms.forEach(({ roomId }) => families.set(roomId, family))
    family.members.forEach(({ memberId }) => families.set(memberId, family))
  }
  // Files an id under the family of its owner, which may be a family or a device that is already
  // in the map. If the owner is unknown, the id is left out.
  const add = (id = '', owner: string) => {
    const family = families.get(owner)
    if (family) families.set(id, family)
  }
  for (const { deviceId, spaceId } of [...world.devices, ...world.groups]) add(deviceId, spaceId)
  for (const { id, spaceId } of [...world.scenes, ...world.groupControls]) add(id, spaceId)
  // Tasks, key groups and passwords know only a device, so they must follow the loop over the
  // devices; before it, their owners would not be found.
  for (const { id, deviceId } of tasks.list) add(id, deviceId)
  // The device of the first key stands for the whole key group; a group without keys is left out.
  for (const { id, keys } of world.keyGroups) if (keys[0]) add(id, keys[0].deviceId)
  for (const [deviceId, { passwords }] of Object.entries(world.locks)) {
    for (const { id } of passwords) add(id, deviceId)
  }
  return families
}

/**
 * Goes down through objects and lists to the plain values and ignores the keys: `{ a: [1, { b: 'x'
 * }] }` gives `[1, 'x']`. Null counts as a plain value, which the second half of the test ensures.
 */
const textsOf = (value: unknown): unknown[] =>
  typeof value === 'object' && value ? Object.values(value).flatMap(textsOf) : [value]

/** Refuses a request unless the user may send it to every family of which it names anything. */
export function checkRights(request: string, { world, user, values }: Call, tasks: Tasks) {
  // Must come before the check of membership, which a guest would fail.
  if (forGuests.includes(request)) return
  const families = familiesById(world, tasks)
  // Values that are no id in the index drop out, and the set leaves each family to be checked
  // once, however many of its ids are named.
  const named = new Set(textsOf(values).flatMap(text => families.get(text as string) ?? []))
  for (const family of named) {
    const member = memberOf(family, user.id)
    // `??` puts true only where the request has no row; a right that answers false stays false.
    // Someone who is no member is refused in either case.
    const isAllowed = member && (rights.get(request)?.(member.roleCode, family, values) ?? true)
    if (!isAllowed) throw new Refusal('没有权限')
  }
}
