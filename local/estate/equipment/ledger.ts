import { projectOf } from '../places/projects'
import { find, page, Refusal, type Services } from '../services'
import { inspectionsOf } from './records'
import { deviceById, equipmentOf, rooms, roomsOf, roomWith, type Room } from './rooms'
import { sensorsOf } from './sensors'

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

  'GET /pmd/device/getDeviceStandBookDetail': call => {
    const device = deviceById(call.query.deviceId)
    if (!device) throw new Refusal('设备不存在')
    const { status, sensorsOf: _, ...rest } = device
    const inspections = inspectionsOf(call, device)
    const latest = inspections.find(({ checkResult }) => checkResult)
    return {
      ...rest,
      deviceStandBookStatus: status,
      facilitySpaceName: roomWith(device)?.name,
      daddress: device.address,
      deviceRegionId: device.nodeId,
      inspectCount: inspections.length,
      ...(latest && {
        checkCount: latest.items,
        abnormalCount: latest.issues,
        executePerson: latest.executePerson,
        checkBeginTime: latest.actualBeginTime,
        timeDifference: '2天',
      }),
    }
  },

  'GET /app/device/instance/cabinet/properties/latest': ({ query }) =>
    (query.cabinetIds ?? '').split(',').flatMap(id => {
      const device = deviceById(id)
      return device ? sensorsOf(device) : []
    }),
}
