import type {
  DataPoint,
  DeviceDetail,
  SpaceDeviceDetailVO,
  SpaceDeviceItem,
  SubDeviceEntry,
} from '../../apps/__UNI__7QX4KT2/store/types'
import { catalogue } from './products'
import type { Device, Group, HomeWorld, Scene } from './world'

/** The records that the cloud makes of the world, in the form in which applications get them. */

export const pictureUrl = (device: Device) => `/cloud/home/icons/${device.picture}`

const categoryName = (device: Device) =>
  catalogue.find(({ productId }) => productId === device.productId)?.label ?? ''

export function deviceItem(device: Device): SpaceDeviceItem {
  const { deviceId, deviceName, deviceType, productId, categoryCode, state, deviceUuid, roomId } = device
  return {
    deviceId,
    deviceName,
    deviceType,
    productId,
    categoryCode,
    state,
    deviceUuid,
    roomId,
    gatewayId: device.gatewayId,
    pictureUrl: pictureUrl(device),
  }
}

const subDevice = (device: Device): SubDeviceEntry => ({
  ...deviceItem(device),
  categoryName: categoryName(device),
  virtualFlag: device.virtualFlag,
  isPanel: device.isPanel ?? false,
  bindDeviceId: device.bindDeviceId ?? '',
})

export function deviceDetail(world: HomeWorld, device: Device): SpaceDeviceDetailVO {
  const gateway = device.gatewayId ? world.device(device.gatewayId) : undefined
  const room = world.family(device.spaceId)?.rooms.find(({ roomId }) => roomId === device.roomId)
  const detail: DeviceDetail = {
    ...deviceItem(device),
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
    eveccaFlag: false,
  }
  return { roomId: device.roomId, roomName: room?.roomName ?? '', deviceDetail: detail }
}

const groupComponents = ['canelswitch-page', 'curtain-page', 'dimmerswitch-page', 'curtainmotor-page']

export const membersOf = (world: HomeWorld, group: Group) =>
  group.memberIds.flatMap(deviceId => world.device(deviceId) ?? [])

export function groupItem(world: HomeWorld, group: Group): SpaceDeviceItem {
  const { deviceId, deviceName, roomId } = group
  const [first] = membersOf(world, group)
  return {
    deviceId,
    deviceName,
    roomId,
    deviceType: 'G',
    productId: '',
    categoryCode: first?.categoryCode,
    pictureUrl: first && pictureUrl(first),
  }
}

/** A group has the data points that all its members have, with the values of the first. */
export function groupDetail(world: HomeWorld, group: Group) {
  const members = membersOf(world, group)
  const [first] = members
  const points = first?.points.filter(({ dpid }) =>
    members.every(member => member.points.some(point => point.dpid === dpid)),
  )
  const gateway = first?.gatewayId ? world.device(first.gatewayId) : undefined
  return {
    ...groupItem(world, group),
    virtualDeviceId: group.virtualDeviceId,
    gatewayUuid: gateway?.deviceUuid,
    objectModelList: (points ?? []).map((point): DataPoint => ({ ...point, groupId: String(point.dpid) })),
  }
}

export function sceneItem({ writes: _writes, ...scene }: Scene) {
  return { ...scene, id: scene.sceneInfoId, state: 1, isActive: 1 }
}
