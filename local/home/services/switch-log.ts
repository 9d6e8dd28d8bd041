/*
 * Keeps a list of on and off switching in memory and answers the log query from it. The list
 * starts with sample entries for the smart sockets; after that, a 'report' event adds an entry for
 * each boolean point whose property starts with 'switch'. New entries go in front, and the query
 * keeps that order.
 */
import type { SwitchLogEntry } from '@home/api/switch-log'
import type { HomeWorld } from '../world'
import type { Services } from './service'

const hour = 3600_000

/** The cloud remembers what is switched, beginning with some switching of the last days. */
export function switchLogServices(world: HomeWorld): Services {
  const log: (SwitchLogEntry & { deviceId: string; timestamp: number })[] = []

  function note(deviceId: string, value: boolean, propertyAnotherName = '', timestamp = Date.now()) {
    log.unshift({ id: world.newId(), deviceId, timestamp, type: 'boolean', value, propertyAnotherName })
  }

  for (const { deviceId, component, points } of world.devices) {
    if (component !== 'smart-socket-page') continue
    // Oldest first, because note prepends. Even hours mean on and odd ones off, so the entries run
    // on, off, on, off, on and end with the socket switched on.
    for (const ago of [50, 47, 26, 3, 2]) {
      note(deviceId, ago % 2 === 0, points[0]!.propertyAnotherName, Date.now() - ago * hour)
    }
  }

  world.on('report', ({ device, params, time }) => {
    for (const { dpid, property, propertyAnotherName } of device.points) {
      const value = params[dpid]
      if (typeof value === 'boolean' && property.startsWith('switch'))
        note(device.deviceId, value, propertyAnotherName, time)
    }
  })

  return {
    'POST /device/v1/device/properties/log': ({ values: { deviceId, startTimestamp, endTimestamp } }) =>
      log
        .filter(
          entry =>
            entry.deviceId === deviceId &&
            entry.timestamp >= startTimestamp &&
            entry.timestamp <= endTimestamp,
        )
        .map(({ deviceId: _deviceId, ...entry }) => entry),
  }
}
