/*
 * Builds the whole sample world: users first, then the main family with a device of each product,
 * then two smaller families. makeDevice joins a catalogue entry with its look and its data points;
 * later steps change those devices in place to set gateways, names and flags. The steps depend on
 * one another: families need the users, gateways need the devices, and groups and scenes need
 * devices with their final names.
 */
import { familyRoleList } from '@home/config/roles'
import type { DeviceType } from '@home/store/types'
import { makeLock } from '../locks'
import { addNotifications } from '../notifications'
import { HomeWorld, type Device, type Family } from '../world'
import { backlight, dataPoints } from './data-points'
import { camera, catalogue, fullScreen, looks } from './products'
import { addScenes } from './scene-seed'

type Product = (typeof catalogue)[number]

/** What hangs below which gateway; all others are below the multi-mode gateway or on their own. */
const withoutGateway = ['GW00', 'GW01', 'GW02', 'IPC00', 'SL01']
/**
 * The order is a rule: connectGateways takes the first three as air conditioner, fresh air and
 * floor heating, and the rest as their panels in the same order.
 */
const concentratorDevices = [
  '0ZVSP0500208',
  '0ZVSP060020C',
  '0ZVSP070020F',
  '0ZVSP0500308',
  '0ZVSP060030C',
  '0ZVSP070030F',
]

/**
 * The keys of members are user ids and must be in world.users already, because the nickname is
 * copied from there.
 */
function addFamily(world: HomeWorld, name: string, rooms: string[], members: Record<string, string>) {
  const family: Family = {
    spaceId: world.newId(),
    spaceName: name,
    spaceAddress: JSON.stringify({ adds: '广东省深圳市' }),
    members: Object.entries(members).map(([user, roleCode]) => ({
      memberId: world.newId(),
      user,
      nickname: world.users.find(({ id }) => id === user)!.nickname,
      roleCode,
    })),
    rooms: rooms.map((roomName, index) => ({ roomId: world.newId(), roomName, sortOrder: index + 1 })),
  }
  world.families.push(family)
  return family
}

/** Makes a device of the product; `index` tells the products of one panel apart. */
export function makeDevice(world: HomeWorld, family: Family, product: Product, index = 0): Device {
  const { component, productId, categoryCode } = product
  // A product's own row comes before that of its panel. A product with neither makes this line
  // throw, so a new panel needs a row in looks.
  const [name, roomName, picture] = looks[productId] ?? looks[component]!
  const isGateway = ['GW00', 'GW01', 'GW02'].includes(categoryCode) || component === 'hwdevice-page'
  // '0' is a gateway, '1' a device below one and '2' a device on its own. connectGateways gives a
  // gateway only to type '1'.
  const deviceType: DeviceType = isGateway ? '0' : withoutGateway.includes(categoryCode) ? '2' : '1'
  const deviceId = world.newId()
  // From the second of a panel on, the name is the product label with a number: index 1 gives the
  // label and 2. The first, and products with a row of their own, keep the name from looks.
  return {
    deviceId,
    deviceName: index && !looks[productId] ? `${product.label}${index + 1}` : name,
    productId,
    categoryCode,
    component,
    deviceType,
    state: 'online',
    deviceUuid: `uuid-${deviceId}`,
    picture: `device-${picture}.png`,
    spaceId: family.spaceId,
    roomId: family.rooms.find(room => room.roomName === roomName)?.roomId ?? '',
    points: dataPoints(product, index),
    backlight: backlight(component),
    alarmSettings: [
      { enName: 'alarm', name: '告警消息', checked: true },
      { enName: 'lowBattery', name: '低电量提醒', checked: true },
    ],
  }
}

/** One device of every row of the catalogue. The first of each panel come first, so that a list begins varied. */
function addEveryProduct(world: HomeWorld, family: Family) {
  const order = Object.keys(looks)
  const counts: Record<string, number> = {}
  const devices = [...catalogue, camera].map(product => {
    const index = counts[product.component] ?? 0
    counts[product.component] = index + 1
    return { index, device: makeDevice(world, family, product, index) }
  })
  // Capping the index at 1 makes two blocks, the first of each panel and then the rest. Within a
  // block the order of looks decides, then the index. With three products of panel A and two of B,
  // the result is A1, B1, A2, A3, B2.
  devices.sort(
    (one, other) =>
      Math.min(one.index, 1) - Math.min(other.index, 1) ||
      order.indexOf(one.device.component) - order.indexOf(other.device.component) ||
      one.index - other.index,
  )
  world.devices.push(...devices.map(({ device }) => device))
}

/**
 * Has to run before fillScreen. The loop sets the gateway of each device of type '1', so it would
 * overwrite the link to the screen that fillScreen gives its parts.
 */
function connectGateways(world: HomeWorld) {
  const byProduct = (productId: string) => world.devices.find(device => device.productId === productId)!
  const gateway = byProduct('0ZVGW0000103')
  const hub = byProduct('0ZVIR000040E')
  const concentrator = byProduct('0ZVGW0100000')
  concentrator.gatewayId = gateway.deviceId
  for (const device of world.devices) {
    if (device.deviceType !== '1') continue
    const above = device.component === 'hwvirtualdevice-page' ? hub : gateway
    device.gatewayId = (concentratorDevices.includes(device.productId) ? concentrator : above).deviceId
  }
  // Each temperature panel controls the device of its kind, but the last, which controls none yet.
  const [air, fresh, floor, ...panels] = concentratorDevices.map(byProduct)
  panels.forEach((panel, index) => {
    panel.isPanel = true
    panel.bindDeviceId = [air, fresh, undefined][index]?.deviceId ?? ''
    panel.deviceName = ['空调温控面板', '新风温控面板', '地暖温控面板'][index]!
  })
  floor!.deviceName = '次卧地暖'
}

/** The central control screen brings its own switch and thermostats along. */
function fillScreen(world: HomeWorld, family: Family) {
  const screen = world.devices.find(({ productId }) => productId === fullScreen)!
  const parts = [
    ['中控屏开关', 'SP01'],
    ['中控屏空调温控器', 'SP05'],
    ['中控屏地暖温控器', 'SP07'],
  ]
  for (const [deviceName, category] of parts) {
    // Takes the first product of the category with index 0, so makeDevice would name it like the
    // family's first device of that panel. The assignment below gives it a name of its own, and
    // virtualFlag keeps it out of addGroup.
    const product = catalogue.find(({ categoryCode }) => categoryCode === category)!
    const device = makeDevice(world, family, product)
    Object.assign(device, { deviceName, virtualFlag: 1, gatewayId: screen.deviceId })
    world.devices.push(device)
  }
}

/** The first two devices of a panel as one. */
export function addGroup(world: HomeWorld, name: string, component: string) {
  // The first member also goes to world.addGroup by itself, so the panel needs at least one device
  // that is not virtual.
  const members = world.devices.filter(device => device.component === component && !device.virtualFlag)
  const memberIds = members.slice(0, 2).map(({ deviceId }) => deviceId)
  world.addGroup(name, members[0]!, memberIds)
}

/** Three families of two users, a full one, a small one, and one without devices; and a user who has none. */
export function seed(): HomeWorld {
  const world = new HomeWorld()
  world.roles = familyRoleList
  const present = { versionCode: '1.0.0', description: '' }
  world.versions = { 0: present, 1: present, 2: present }
  const person = (id: string, label: string, nickname: string, username: string) => ({
    id,
    label,
    userId: world.newId(),
    username,
    nickname,
    avatar: '',
    phone: username,
    qqOpenid: `qq-${id}`,
    role: { userId: 7, name: 'resident', note: null },
  })
  world.users = [
    person('owner', 'Owner', '林晓', '13800000001'),
    person('member', 'Family member', '周宁', '13800000002'),
    person('friend', 'Friend without a family', '陈晨', '13800000003'),
  ]

  const home = addFamily(world, '林家', ['客厅', '主卧', '书房', '厨房', '玄关', '阳台'], {
    owner: 'ROLE_OWNER',
    member: 'GENERAL_USER',
  })
  addEveryProduct(world, home)
  connectGateways(world)
  fillScreen(world, home)
  // Only the main family's devices are in the world at this point, so the locks made here are
  // theirs.
  for (const { deviceId, categoryCode } of world.devices) {
    if (categoryCode.startsWith('SL')) world.locks[deviceId] = makeLock(world)
  }
  world.device('阳台推窗器')!.isOutside = true
  world.platformFamilies.add(home.spaceId)
  addGroup(world, '全屋开关', 'canelswitch-page')
  addGroup(world, '全屋窗帘', 'curtain-page')
  // addScenes goes through world.devices without looking at the family, so it runs before the
  // devices of the parents' home are added.
  addScenes(world, home)

  const parents = addFamily(world, '父母家', ['客厅', '主卧'], { owner: 'ROLE_ADMIN', member: 'ROLE_OWNER' })
  // These devices are made after connectGateways has run, so their gateway is set by hand below.
  // It is taken out first because the others need its id. The names replace those from looks,
  // which the main family's devices already carry.
  const [gateway, ...others] = [
    ['父母家网关', 'getway-page'],
    ['父母客厅开关', 'canelswitch-page'],
    ['父母客厅窗帘', 'curtain-page'],
  ].map(([deviceName, component]) => ({
    ...makeDevice(
      world,
      parents,
      catalogue.find(entry => entry.component === component)!,
    ),
    deviceName: deviceName!,
  }))
  world.devices.push(gateway!, ...others.map(device => ({ ...device, gatewayId: gateway!.deviceId })))

  addFamily(world, '新房', ['客厅'], { owner: 'ROLE_OWNER' })
  addNotifications(world)
  return world
}
