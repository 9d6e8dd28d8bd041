import { deviceOf, pictureUrl } from '../records'
import type { Device, HomeWorld, Key, KeyGroup } from '../world'
import { found, Refusal, type Services } from './service'

const root = 'POST /device/v1/multi/control/group'

const isSame = (one: Key) => (other: Key) => one.deviceId === other.deviceId && one.dpid === other.dpid

const switchesOf = ({ points }: Device) => points.filter(({ property }) => property.startsWith('switch_'))

/** Keys that follow each other: when one is switched, the others of its group are too. */
export function multiControlServices(world: HomeWorld): Services {
  const groups = world.keyGroups
  const groupOf = (key: Key) => groups.find(({ keys }) => keys.some(isSame(key)))
  const groupById = (id: string) =>
    found(
      groups.find(group => group.id === id),
      '多控组',
    )
  const pointOf = ({ deviceId, dpid }: Key) =>
    found(deviceOf(world, deviceId).points.find(point => point.dpid === Number(dpid)))

  world.on('report', ({ device, params }) => {
    for (const [dpid, value] of Object.entries(params)) {
      const key = { deviceId: device.deviceId, dpid: Number(dpid) }
      const group = groupOf(key)
      if (!group?.isOn) continue
      for (const other of group.keys) {
        const follower = world.device(other.deviceId)
        if (follower && pointOf(other).value !== value) world.command(follower, { [other.dpid]: value })
      }
    }
  })

  return {
    [`${root}/get/all/properties/by/device-id`]: ({ values }) =>
      switchesOf(deviceOf(world, values.deviceId)).map(({ dpid, property, propertyAnotherName }) => ({
        propertyDpid: dpid,
        property,
        type: 'boolean',
        propertyAnotherName,
      })),

    [`${root}/get/by/property`]({ values: { deviceId, propertyDpid } }) {
      const group = groupOf({ deviceId, dpid: propertyDpid })
      return {
        multiControlGroupInfoId: group?.id,
        name: group?.name,
        switchFlag: group?.isOn ?? false,
        pictureUrl: pictureUrl(deviceOf(world, deviceId)),
        multiControlGroupRelationVOList: group?.keys.map(key => ({
          deviceId: key.deviceId,
          deviceName: deviceOf(world, key.deviceId).deviceName,
          pictureUrl: pictureUrl(deviceOf(world, key.deviceId)),
          propertyDpid: key.dpid,
          property: pointOf(key).property,
          propertyName: pointOf(key).propertyAnotherName,
        })),
      }
    },

    [`${root}/update`]({ values: { multiControlGroupInfoId, name, switchFlag } }) {
      Object.assign(groupById(multiControlGroupInfoId), { name, isOn: switchFlag })
    },

    [`${root}/delete/property`]({ values: { multiControlGroupInfoId, deviceId, propertyDpid } }) {
      const group = groupById(multiControlGroupInfoId)
      const isGone = isSame({ deviceId, dpid: propertyDpid })
      group.keys = group.keys.filter(key => !isGone(key))
    },

    [`${root}/get/device`]({ values: { spaceId, roomId, deviceId, propertyDpid } }) {
      const own = groupOf({ deviceId, dpid: propertyDpid })
      const isTaken = (device: Device, group?: KeyGroup) =>
        group?.keys.some(key => key.deviceId === device.deviceId)
      return world.devices
        .filter(device => device.component === 'canelswitch-page' && device.deviceId !== deviceId)
        .filter(device => device.spaceId === spaceId && (!roomId || device.roomId === roomId))
        .map(device => ({
          deviceId: device.deviceId,
          deviceName: device.deviceName,
          state: isTaken(device, own) ? 2 : groups.some(group => isTaken(device, group)) ? 1 : 0,
        }))
    },

    [`${root}/get/property/by/device-id`]: ({ values }) =>
      switchesOf(deviceOf(world, values.deviceId)).map(
        ({ dpid, property, propertyName, propertyAnotherName }) => ({
          propertyDpid: dpid,
          property,
          propertyName,
          propertyType: 'boolean',
          propertyAnotherName,
        }),
      ),

    [`${root}/add/property`]({ values: { multiControlGroupInfoId, currentProperty, addPropertyList } }) {
      const toKey = ({ deviceId, propertyDpid }: { deviceId: string; propertyDpid: number }): Key => ({
        deviceId,
        dpid: propertyDpid,
      })
      const keys = addPropertyList.map(toKey)
      const own = groupOf(toKey(currentProperty))
      if (own?.id !== (multiControlGroupInfoId || undefined)) throw new Refusal('多控组已变化，请刷新后再试')
      const former: KeyGroup[] = keys.flatMap((key: Key) => groupOf(key) ?? [])
      if (former.some(group => group.keys.length > 1)) throw new Refusal('该开关已经在多控组中')
      // A key that was left alone may join others.
      for (const group of former) group.keys = []
      if (own) own.keys.push(...keys)
      else {
        const count = groups.length + 1
        groups.push({
          id: world.newId(),
          name: `多控组${count}`,
          isOn: true,
          keys: [toKey(currentProperty), ...keys],
        })
      }
    },
  }
}
