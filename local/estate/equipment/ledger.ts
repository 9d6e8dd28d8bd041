import { projectOf } from '../places/projects'
import { find, page, Refusal, type Services } from '../services'
import { metricRows } from '../tables/devices'
import { deviceById, equipmentOf, rooms, roomsOf, roomWith, type Equipment, type Room } from './rooms'

const statusTexts: Record<string, string> = { 1: '正常运行', 2: '离线', 3: '告警中' }

const record = (room: Room) => {
  const count = (status: string) => room.devices.filter(device => device.status === status).length
  return {
    facilitySpaceId: room.id,
    spaceName: room.name,
    spaceCode: room.code,
    spaceTypeName: '设备房',
    facilitySpaceStatus: count('1') === room.devices.length ? 1 : 0,
    regionName: room.region,
    detailedLocation: room.name,
    relatedDeviceSum: room.devices.length,
    deviceHealthy: Math.round((count('1') / (room.devices.length || 1)) * 100),
    offLineSum: count('2'),
    alarmSum: count('3'),
    normalSum: count('1'),
    relatedDeviceList: room.devices.map(({ deviceId, deviceName, status }) => ({
      deviceId,
      deviceName,
      dstatus: status,
      dstatusDesc: statusTexts[status],
    })),
    nodeId: room.nodeId,
  }
}

/** What a sensor shows now: only a device with trouble leaves the bounds. */
function valueOf({ value, bounds, unit }: (typeof metricRows)[number], { status }: Equipment) {
  const [low, high] = bounds.length > 1 ? bounds.map(Number) : [0, Number(bounds[0])]
  return status === '1' && bounds.length
    ? Number(((low! + high!) / 2).toFixed(unit === 'MPa' ? 2 : 0))
    : value
}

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

export const ledgerServices: Services = {
  'GET /pmd/device/getDeviceStandList': call => {
    const equipment = equipmentOf(projectOf(call))
    return [...new Set(equipment.map(({ typeName }) => typeName))].map(name => ({
      name,
      deviceStandBookVos: equipment
        .filter(({ typeName }) => typeName === name)
        .map(({ deviceId, deviceName, status, sn, nodeAddress }) => ({
          deviceId,
          deviceName,
          deviceStandBookStatus: status,
          sn,
          nodeAddress,
        })),
    }))
  },

  'GET /pmd/device/getFacilitySpacePageApp': call => page(roomsOf(projectOf(call)).map(record), call.query),

  'GET /app/facilitySpace/:id': ({ params }) => {
    const room = find(rooms, 'id', params.id, '设施空间')
    return { name: room.name, detailedLocation: room.name, regionId: room.nodeId }
  },

  'GET /pmd/device/getDeviceStandBookDetail': ({ query }) => {
    const device = deviceById(query.deviceId)
    if (!device) throw new Refusal('设备不存在')
    const { status, sensorsOf: _, ...rest } = device
    return {
      ...rest,
      deviceStandBookStatus: status,
      facilitySpaceName: roomWith(device)?.name,
      daddress: device.address,
      deviceRegionId: device.nodeId,
    }
  },

  'GET /app/device/instance/cabinet/properties/latest': ({ query }) =>
    (query.cabinetIds ?? '').split(',').flatMap(id => {
      const device = deviceById(id)
      return device ? sensorsOf(device) : []
    }),
}
