import { found, type Services } from '../service'

const firmwareTypes = [
  { type: 1, name: '网关固件' },
  { type: 2, name: '网关Zigbee模块' },
  { type: 3, name: '子设备固件' },
  { type: 4, name: '子设备MCU模块' },
]

/** "/ota/…": new versions of the applications and of the devices' firmware. */
export const otaServices: Services = {
  'POST /ota/v1/app/version/info/get-app-latest-version': ({ world, values }) => world.versions[values.type],

  'GET /ota/v1/firmware/type/list': () => firmwareTypes,

  'GET /ota/v1/firmware/list'({ world, values }) {
    const { deviceId, deviceType } = found(world.device(values.deviceId), '设备')
    const isOffered = world.updatable.has(deviceId)
    return [
      {
        efirmwareType: deviceType === '0' ? 1 : 3,
        state: isOffered ? 2 : 1,
        currentVersion: '1.0.3',
        latestVersion: isOffered ? '1.0.4' : '1.0.3',
        latestVersionDescription: isOffered ? '优化连接稳定性，修复已知问题。' : '',
        firmwareId: '1',
      },
    ]
  },
}
