import { positionAt } from './houses'
import { makeId } from '../ids'
import { deviceRows } from '../tables/devices'

/** The equipment of the first project. */
export const devices = deviceRows.map(([deviceName, deviceSn, place, daddress], index) => ({
  deviceId: makeId('device', index + 1),
  deviceName,
  deviceSn,
  place,
  daddress,
  deviceRegionId: positionAt(place).id,
}))
