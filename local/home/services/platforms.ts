import { pictureUrl } from '../records'
import type { HomeWorld } from '../world'
import type { Services } from './service'

/** The voice assistant, and the platform of doors and windows: its account has the outside devices of the world. */
export function platformServices(world: HomeWorld): Services {
  const devices = world.devices.filter(({ isOutside }) => isOutside)
  return {
    'GET /device/v1/dueros/user/bind/state': ({ world, user }) => ({
      bindState: world.assistantUsers.has(user.id),
    }),
    'GET /bridge/xiao/du/get/pass/code': () => String(Math.floor(100000 + Math.random() * 900000)),

    'GET /bridge/authorization/check': ({ world, values }) => world.platformFamilies.has(values.spaceId),
    'GET /bridge/evecca/get/url': ({ values }) => `/cloud/home/platform?spaceId=${values.spaceId}`,
    'GET /bridge/evecca/have/token': ({ world, values }) =>
      world.platformFamilies.has(values.spaceId) ? 1 : -1,
    'POST /device/evecca/sync/device'({ world, values: { spaceId } }) {
      const missing = devices.filter(device => !world.devices.includes(device))
      missing.forEach(device => world.addDevice(Object.assign(device, { spaceId })))
      return devices.map(device => ({
        deviceId: device.deviceId,
        deviceName: device.deviceName,
        pictureUrl: pictureUrl(device),
      }))
    },
    'POST /device/evecca/revoke/authorization'({ world, values: { spaceId } }) {
      world.platformFamilies.delete(spaceId)
      devices.filter(device => device.spaceId === spaceId).forEach(device => world.removeDevice(device))
    },
  }
}
