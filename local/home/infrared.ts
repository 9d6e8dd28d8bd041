import { irRemoteTypes } from '@home/components/cus-hw-page/appliances'
import { catalogue } from './tables/products'
import { makeDevice } from './tables/seed'
import { found, Refusal } from './services/service'
import type { Device, HomeWorld } from './world'

interface CodeLibrary {
  id: string
  bn: string
}

/** Everything around the infrared hub: what it sends, what it hears, and the remotes that the cloud makes. */
export class Infrared {
  /** What the hub has sent, oldest first: the code library, and the key or the state. */
  sent: [library: string, code: unknown][] = []
  /** What the hub has learned: code library → key → the code that it heard. */
  learned: Record<string, Record<string, string>> = {}
  /** How long the cloud takes to make a remote, and how long the hub listens for a key; milliseconds. */
  makingTime = 1500
  patience = 20_000
  /** Remotes that wait for the user's word. */
  private joined: Device[] = []
  private libraryOf = new Map<string, string>()
  private heard = ''
  private listeners = new Set<(code: string) => void>()

  constructor(private world: HomeWorld) {
    world.on('report', ({ device, params }) => {
      if (device.component !== 'hwvirtualdevice-page') return
      this.sent.push([this.libraryOf.get(device.deviceId) ?? device.deviceName, params])
    })
  }

  /** Somebody presses a key of the appliance's own remote in front of the hub. */
  press(code = '0x01') {
    this.heard = code
    this.listeners.forEach(listener => listener(code))
  }

  startMatching() {
    this.heard = ''
  }

  /** The code libraries that know what the hub has heard. */
  matches(libraries: CodeLibrary[]) {
    return this.heard ? libraries : []
  }

  async learn(library: string, key: string) {
    const code = await new Promise<string | undefined>(resolve => {
      const end = (heard?: string) => {
        clearTimeout(timer)
        this.listeners.delete(end)
        resolve(heard)
      }
      const timer = setTimeout(end, this.patience)
      timer.unref()
      this.listeners.add(end)
    })
    if (!code) throw new Refusal('超时')
    ;(this.learned[library] ??= {})[key] = code
  }

  /** The cloud makes a remote of a code library; it joins a moment later. */
  makeRemote(hubId: string, type: string, library: string, name: string) {
    const hub = found(this.world.device(hubId), '红外遥控器')
    const product = catalogue.find(({ productId }) => productId === irRemoteTypes[type]?.pid)
    const device = {
      ...makeDevice(this.world, this.world.family(hub.spaceId)!, found(product, '产品')),
      deviceName: name,
      gatewayId: hubId,
    }
    this.libraryOf.set(device.deviceId, library)
    setTimeout(() => this.joined.push(device), this.makingTime).unref()
  }

  joinedBelow = (hubId: string) => this.joined.filter(({ gatewayId }) => gatewayId === hubId)

  confirm(deviceId: string, wishes: Partial<Device>) {
    const device = found(
      this.joined.find(joined => joined.deviceId === deviceId),
      '设备',
    )
    this.joined = this.joined.filter(other => other !== device)
    this.world.addDevice({ ...device, ...wishes })
  }
}
