import { deviceOf } from '../records'
import type { Device, HomeWorld } from '../world'
import { Refusal, type Services } from './service'

const firmwareTypes = [
  { type: 1, name: '网关固件' },
  { type: 2, name: '网关Zigbee模块' },
  { type: 3, name: '子设备固件' },
  { type: 4, name: '子设备MCU模块' },
]

/** States that the cloud tells of an update: it waits, it runs, it is done. */
const script = [-1, 0, 0, 1]

/** The firmware of one device. */
interface Firmware {
  version: string
  /** Of the update that has begun; how often it was asked for since. */
  task?: { id: string; asked: number }
  failureReason?: string
}
const firmwares = new WeakMap<Device, Firmware>()

function firmwareOf(device: Device) {
  const known = firmwares.get(device) ?? { version: '1.0.3' }
  firmwares.set(device, known)
  return known
}

function firmwareRecord(world: HomeWorld, device: Device) {
  const { version, task, failureReason } = firmwareOf(device)
  const isOffered = world.updatable.has(device.deviceId)
  return {
    efirmwareType: device.deviceType === '0' ? 1 : 3,
    state: task ? script[task.asked] : isOffered ? (failureReason ? 2 : -2) : undefined,
    currentVersion: version,
    latestVersion: isOffered ? '1.0.4' : version,
    latestVersionDescription: isOffered ? '优化连接稳定性，修复已知问题。' : '',
    firmwareId: '1',
    taskExecutionRecordId: task?.id,
  }
}

/** The next step of an update; a device that has gone offline fails it. */
function progress(world: HomeWorld, device: Device) {
  const firmware = firmwareOf(device)
  const { deviceId } = device
  if (!firmware.task) return { deviceId, state: firmware.failureReason ? 2 : 1, failureReason: '' }
  const state = device.state === 'offline' ? 2 : script[++firmware.task.asked]!
  if (state < 1) return { deviceId, state }
  firmware.task = undefined
  firmware.failureReason = state === 2 ? '设备已离线' : undefined
  if (state === 1) {
    firmware.version = '1.0.4'
    world.updatable.delete(deviceId)
  }
  return { deviceId, state, failureReason: firmware.failureReason }
}

/** "/ota/…": new versions of the applications and of the devices' firmware. */
export const otaServices: Services = {
  'POST /ota/v1/app/version/info/get-app-latest-version': ({ world, values }) => world.versions[values.type],

  'GET /ota/v1/firmware/type/list': () => firmwareTypes,

  'GET /ota/v1/firmware/list': ({ world, values }) => [
    firmwareRecord(world, deviceOf(world, values.deviceId)),
  ],

  'POST /ota/v1/firmware/info/app/check-update'({ world, values }) {
    deviceOf(world, values.deviceId)
  },

  'POST /ota/v1/firmware/info/app/execute'({ world, values }) {
    const device = deviceOf(world, values.deviceId)
    if (device.state === 'offline') throw new Refusal('设备已离线')
    firmwareOf(device).task = { id: world.newId(), asked: 0 }
  },

  'POST /ota/v1/firmware/info/app/task/list/state': ({ world, body }) =>
    Object.fromEntries(
      (body as { deviceId: string; taskExecutionRecordId: string }[]).map(task => [
        task.taskExecutionRecordId,
        progress(world, deviceOf(world, task.deviceId)),
      ]),
    ),
}
