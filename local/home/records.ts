/*
 * Derives records from devices, groups and scenes at each call and keeps nothing in between, so a
 * record shows the world as it was at that moment. The short list entry is the base of a device's
 * detail, which adds what has to be looked up: gateway, room and sub-devices. A group takes its
 * picture and data points from its members. A scene is copied and marked with what `whyInvalid`
 * and `ownGateway` find.
 */
import type {
  DataPoint,
  DeviceDetail,
  SpaceDeviceDetailVO,
  SpaceDeviceItem,
  SubDeviceEntry,
} from '@home/store/types'
import { bodyOf, kindOf, type SceneItem } from '@home/pages/scene/items'
import type { SceneRecord } from '@home/store/scene-types'
import { catalogue } from './tables/products'
import { ownGateway, whyInvalid } from './scenes'
import { found } from './services/service'
import type { Device, Group, HomeWorld, Scene } from './world'

/** The records that the cloud makes of the world, in the form in which applications get them. */

export const pictureUrl = (device: Device) => `/cloud/home/icons/${device.picture}`

const categoryName = (device: Device) =>
  catalogue.find(({ productId }) => productId === device.productId)?.label ?? ''

/** A device in a list, which says less of it than its own record. */
export function deviceItem(device: Device): SpaceDeviceItem {
  const { deviceId, deviceName, deviceType, productId, state, deviceUuid, roomId } = device
  return {
    deviceId,
    deviceName,
    deviceType,
    productId,
    state,
    deviceUuid,
    roomId,
    pictureUrl: pictureUrl(device),
  }
}

/**
 * The defaults replace only undefined, so `isPanel` and `bindDeviceId` are set in the entry even
 * when the device lacks them.
 */
function subDevice(device: Device): SubDeviceEntry {
  const {
    deviceId,
    deviceName,
    categoryCode,
    state,
    virtualFlag,
    isPanel = false,
    bindDeviceId = '',
  } = device
  return {
    deviceId,
    deviceName,
    categoryCode,
    categoryName: categoryName(device),
    state,
    pictureUrl: pictureUrl(device),
    virtualFlag,
    isPanel,
    bindDeviceId,
  }
}

export function deviceDetail(world: HomeWorld, device: Device): SpaceDeviceDetailVO {
  // Without a gateway, or when it is gone, the gateway and parent fields below stay undefined.
  // Both sets of fields describe the same device.
  const gateway = device.gatewayId ? world.device(device.gatewayId) : undefined
  const room = world.family(device.spaceId)?.rooms.find(({ roomId }) => roomId === device.roomId)
  // `roomId` leaves the list entry because it is returned beside `deviceDetail`, not inside it.
  const { roomId, ...item } = deviceItem(device)
  // The item is spread first, so the keys after it win. `dpDetailBO` is the device's own array and
  // no copy: whoever changes the points in a record changes the device.
  const detail: DeviceDetail = {
    ...item,
    categoryCode: device.categoryCode,
    state: device.state,
    virtualFlag: device.virtualFlag ?? 0,
    gatewayId: gateway?.deviceId,
    gatewayProductId: gateway?.productId,
    parentDeviceId: gateway?.deviceId,
    parentProductId: gateway?.productId,
    parentDeviceName: gateway?.deviceName,
    subdeviceList: world.subDevices(device).map(subDevice),
    dpDetailBO: device.points,
    backlight: device.backlight,
    multiControl: device.component === 'canelswitch-page',
    groupControl: groupComponents.includes(device.component),
    eveccaFlag: device.isOutside ?? false,
    offlineTime: device.offlineTime,
    channel: device.deviceType === '0' ? 15 : undefined,
  }
  return { roomId, roomName: room?.roomName ?? '', deviceDetail: detail }
}

/** What can be grouped, by panel. */
const groupComponents = ['canelswitch-page', 'curtain-page', 'dimmerswitch-page', 'curtainmotor-page']

/**
 * Members that no longer exist drop out, and the others keep the order of `memberIds`. That order
 * matters, as the first one found lends the group its picture, category and values.
 */
export const membersOf = (world: HomeWorld, group: Group) =>
  group.memberIds.flatMap(deviceId => world.device(deviceId) ?? [])

/**
 * A group has no product, hence the empty `productId`, and `G` as its type tells it from devices
 * in the same list. Without members it has no picture.
 */
export function groupItem(world: HomeWorld, group: Group): SpaceDeviceItem {
  const { deviceId, deviceName, roomId } = group
  const [first] = membersOf(world, group)
  return {
    deviceId,
    deviceName,
    roomId,
    deviceType: 'G',
    productId: '',
    pictureUrl: first && pictureUrl(first),
  }
}

/** A group has the data points that all its members have, with the values of the first. */
export function groupDetail(world: HomeWorld, group: Group) {
  const members = membersOf(world, group)
  const [first] = members
  // If the first member has the points 1, 2 and 3 and the second only 1 and 2, then 1 and 2
  // remain. Countdowns are left out even when all members have them. An empty group gives
  // undefined here, which becomes an empty list below.
  const points = first?.points.filter(
    ({ dpid, property }) =>
      !property.startsWith('countdown_') &&
      members.every(member => member.points.some(point => point.dpid === dpid)),
  )
  const gateway = first?.gatewayId ? world.device(first.gatewayId) : undefined
  // A label that the group has for a `dpid` goes before the point's own name. It is set on a copy
  // of the point, so the member keeps its name.
  return {
    deviceId: group.deviceId,
    deviceName: group.deviceName,
    categoryCode: first?.categoryCode,
    pictureUrl: first && pictureUrl(first),
    success: !members.length,
    virtualDeviceId: group.virtualDeviceId,
    gatewayUuid: gateway?.deviceUuid,
    objectModelList: (points ?? []).map((point): DataPoint => ({
      ...point,
      propertyAnotherName: group.labels?.[point.dpid] ?? point.propertyAnotherName,
      groupId: String(point.dpid),
    })),
  }
}

/** A scene as the cloud tells it: what no longer works is marked, and where the scene runs. */
export function sceneRecord(world: HomeWorld, scene: Scene): SceneRecord {
  // Puts the mark into the body of each item, under the key that its kind names. Item and body are
  // both copied, so the marks never get into the stored scene.
  const marked = <Item extends SceneItem>(items: Item[]) =>
    items.map(item => {
      // Items of no known kind have no body to mark and go out as they are.
      const kind = kindOf(item)
      if (!kind) return item
      const inactiveReason = whyInvalid(world, item)
      const body = { ...bodyOf(item), isActive: inactiveReason ? 0 : 1, inactiveReason }
      return { ...item, [kind.body]: body }
    })
  // The scene takes over the first reason found, with triggers before actions; one broken item is
  // enough to make all of it inactive.
  const inactiveReason = [...scene.triggerList, ...scene.actionList]
    .map(item => whyInvalid(world, item))
    .find(Boolean)
  const gateway = ownGateway(world, scene)
  // `zigbeeOpenStatus` decides first, even if a gateway could run the scene alone. Otherwise such
  // a gateway makes it `local`, and without one it is `cloud`.
  return {
    ...scene,
    triggerList: marked(scene.triggerList),
    actionList: marked(scene.actionList),
    isActive: inactiveReason ? 0 : 1,
    inactiveReason,
    sendType: scene.zigbeeOpenStatus ? 'zigbee' : gateway ? 'local' : 'cloud',
    gatewayUuid: gateway?.deviceUuid,
  }
}

export const deviceOf = (world: HomeWorld, id: string) => found(world.device(id), '设备')
