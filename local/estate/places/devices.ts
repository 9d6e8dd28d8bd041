import { positionAt } from './houses'
import { makeId } from '../ids'
import { Refusal, type Services } from '../services'
import { deviceRows, metricRows } from '../tables/devices'

export const devices = deviceRows.map(([deviceName, deviceSn, place, daddress], index) => ({
  deviceId: makeId('device', index + 1),
  deviceName,
  deviceSn,
  place,
  daddress,
  deviceRegionId: positionAt(place).id,
}))

export const deviceServices: Services = {
  'GET /pmd/device/getDeviceStandBookDetail': ({ query }) => {
    const device = devices.find(({ deviceId }) => deviceId === query.deviceId)
    if (!device) throw new Refusal('设备不存在')
    return device
  },

  'GET /app/device/instance/cabinet/properties/latest': ({ query }) => {
    const wanted = (query.cabinetIds ?? '').split(',')
    return metricRows.flatMap((row, index) => {
      const device = devices.find(({ deviceName }) => deviceName === row.device)
      if (!device || !wanted.includes(device.deviceId)) return []
      return {
        cabinetId: device.deviceId,
        cabinetName: row.device,
        deviceId: `CGQ-${1001 + index}`,
        propertyName: row.name,
        value: row.value,
        formatValue: row.value + row.unit,
        unit: row.unit,
        metrics: row.bounds,
        onlineStatus: row.isOffline ? '离线' : '在线',
        repairNo: '',
        repairCreateTime: '',
      }
    })
  },
}
