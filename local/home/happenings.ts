import { canManage } from '@home/config/roles'
import { memberOf } from './members'
import { catalogue } from './tables/products'
import { makeDevice } from './tables/seed'
import type { Device, HomeWorld } from './world'

/** The host's add-device flow, cut short: it always finds a new switch. */
export function findDevice(
  world: HomeWorld,
  { homeId, gatewayId }: { homeId: string; gatewayId?: string },
  user: string,
) {
  const family = world.family(homeId)
  if (!family || !canManage(memberOf(family, user))) return { success: false }
  const product = catalogue.find(({ component }) => component === 'canelswitch-page')!
  const count = world.devices.filter(({ deviceName }) => deviceName.startsWith('新开关')).length
  const gateway =
    gatewayId ??
    world.devices.find(({ spaceId, component }) => spaceId === homeId && component === 'getway-page')
      ?.deviceId
  const device = {
    ...makeDevice(world, family, product),
    deviceName: `新开关${count + 1}`,
    gatewayId: gateway,
  }
  world.addDevice(device)
  return { success: true, deviceId: device.deviceId }
}

/** What the host page can make happen in the home world. */
export const happenings = (world: HomeWorld): Record<string, (user: string) => string> => {
  // As they are at the start: whoever tries the application may give them other names.
  const [livingSwitch, frontDoor, gateway, doorbell] = ['客厅开关', '入户门磁', '多模网关', '推拉门锁'].map(
    name => world.device(name)!,
  ) as [Device, Device, Device, Device]
  return {
    'Press the living room switch'() {
      world.change(livingSwitch, { 1: !livingSwitch.points[0]!.value })
      return `Key 1 of the living room switch is ${livingSwitch.points[0]!.value ? 'on' : 'off'}`
    },
    'Open or close the front door'() {
      world.change(frontDoor, { 1: !frontDoor.points[0]!.value })
      return `The front door is ${frontDoor.points[0]!.value ? 'open' : 'closed'}`
    },
    'Make it hot or cool outside': () => {
      world.weather.temperature = world.weather.temperature > 30 ? 24 : 36
      world.emit('scenes')
      return `It is ${world.weather.temperature} °C outside`
    },
    'Switch the gateway off or on'() {
      world.setOnline(gateway, gateway.state !== 'online')
      return `The gateway and its devices are ${gateway.state}`
    },
    'Ring the doorbell'() {
      const { deviceId, spaceId } = doorbell
      const extra = { expirationTime: String(Date.now() + 60_000), strRoomId: '1001' }
      world.emit('message', `/smart-home-device/${spaceId}/device/doordell/call`, { deviceId, extra })
      return 'The doorbell rings'
    },
    'Offer new firmware'() {
      world.devices.forEach(({ deviceId }) => world.updatable.add(deviceId))
      return 'New firmware waits for every device'
    },
    'Let the access token expire'() {
      world.expireTokens()
      return 'The next request needs a new access token'
    },
  }
}

/** Native events that the host sends, with data to begin with. */
export function hostEvents(world: HomeWorld): Record<string, unknown> {
  const { deviceId } = world.device('推拉门锁')!
  const call = { deviceId, expirationTime: '', strRoomId: '1001', type: 'call' }
  return {
    event_uni_push: JSON.stringify({ content: call }),
    event_uni_scan: {},
    event_uni_device_list: {},
  }
}
