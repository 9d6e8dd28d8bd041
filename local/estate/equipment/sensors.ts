/*
 * Makes a device's sensor rows out of the metric table: sensorsOf picks the rows of its table
 * device, and valueOf replaces the table value with the middle of the bounds for status '1'.
 */
import { metricRows } from '../tables/devices'
import type { Equipment } from './rooms'

/** What a sensor shows now: only a device with trouble leaves the bounds. */
function valueOf({ value, bounds, unit }: (typeof metricRows)[number], { status }: Equipment) {
  // A single bound is the upper one, counted from 0: a bound of 0.8 MPa gives 0.4 for status '1'.
  const [low, high] = bounds.length > 1 ? bounds.map(Number) : [0, Number(bounds[0])]
  return status === '1' && bounds.length
    ? Number(((low! + high!) / 2).toFixed(unit === 'MPa' ? 2 : 0))
    : value
}

/**
 * The id follows the row's position in metricRows, so a row put in between renumbers those after
 * it.
 */
export const sensorsOf = (device: Equipment) =>
  metricRows.flatMap((row, index) =>
    row.device === device.sensorsOf
      ? {
          cabinetId: device.deviceId,
          cabinetName: device.deviceName,
          deviceId: `CGQ-${1001 + index}`,
          propertyName: row.name,
          value: valueOf(row, device),
          formatValue: valueOf(row, device) + row.unit,
          unit: row.unit,
          metrics: row.bounds,
          onlineStatus: row.isOffline ? '离线' : '在线',
          repairNo: '',
          repairCreateTime: '',
        }
      : [],
  )
