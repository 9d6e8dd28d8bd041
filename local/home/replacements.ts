import { Refusal } from './services/service'
import type { Device, HomeWorld } from './world'

/** How often a run is asked for until it is done. */
const questions = 3

/** New devices taking the place of old ones: the old one's name, room and values go over, and it leaves. */
export class Replacements {
  private runs = new Map<string, { asked: number; finish(): object; result?: object }>()

  constructor(private world: HomeWorld) {}

  /** What a device of the same product could stand in for. */
  candidates(device: Device) {
    return this.world.devices.filter(
      other =>
        other !== device &&
        other.deviceType === '1' &&
        other.categoryCode === device.categoryCode &&
        other.spaceId === device.spaceId,
    )
  }

  startDevice(device: Device, old: Device) {
    const runId = this.world.newId()
    const newDeviceName = device.deviceName
    this.runs.set(runId, {
      asked: 0,
      finish: () => {
        const { deviceName, roomId, points } = old
        Object.assign(device, { deviceName, roomId, points })
        this.world.removeDevice(old)
        return { code: 1, oldDeviceName: deviceName, newDeviceName, finishTime: Date.now() }
      },
    })
    return runId
  }

  startGateway(gateway: Device, old: Device) {
    if (this.world.subDevices(gateway).length) throw new Refusal('新网关下已有子设备')
    if (old.state === 'online') throw new Refusal('旧网关在线，不可替换')
    this.runs.set(old.deviceId, {
      asked: 0,
      finish: () => {
        for (const child of this.world.subDevices(old)) child.gatewayId = gateway.deviceId
        this.world.removeDevice(old)
        return { replaceStatus: 'success' }
      },
    })
  }

  /** The result of a run; `underWay` until it is done. */
  result(runId: string, underWay: object) {
    const run = this.runs.get(runId)
    if (!run) throw new Refusal('替换任务不存在')
    if (++run.asked < questions) return underWay
    return (run.result ??= run.finish())
  }
}
