import type { BluetoothPeer } from '../../bluetooth'
import { catalogue } from '../tables/products'
import { makeDevice } from '../tables/seed'
import { found } from '../services/service'
import type { Device, HomeWorld } from '../world'

export const homeWifi = { ssid: 'Home', password: 'sunny-kitchen' }

/** A message for the phone, the state at its end; its first five bytes come back as the acknowledgement. */
const wifiState = (state: number) => [1, 0xf1, 0, 1, 0, 2, 0, state, 0]
const mqttState = [1, 5, 0, 2, 0, 2, 0, 0, 0]

/** The texts of a frame, each after a byte with its length; nothing when a length is wrong. */
function readFrame(bytes: number[]) {
  const [start, kind, , , , length] = bytes
  if (start !== 1 || length !== bytes.length - 6) return undefined
  const texts: string[] = []
  for (let at = 6; at < bytes.length; at += bytes[at]! + 1) {
    texts.push(Buffer.from(bytes.slice(at + 1, at + 1 + bytes[at]!)).toString())
  }
  return { kind, texts }
}

/**
 * A gateway fresh from its box, which waits to be set up over Bluetooth. Once it has joined a family, the next one
 * lies there.
 */
export class NewGateway implements BluetoothPeer {
  isNear = true
  /** From this step on it says nothing more. */
  silentFrom?: 'connecting' | 'writing' | 'joining'
  isConnected = false
  /** The Wi-Fi network that it was told last. */
  wifi: string[] = []
  private product = catalogue.find(({ categoryCode }) => categoryCode === 'GW00')!
  private uuid: string
  private registered?: { device: Device; account: string[] }
  private account: string[] = []
  private send?: (value?: number[]) => void

  constructor(private world: HomeWorld) {
    this.uuid = world.newId()
  }

  get advertisement() {
    return { id: 'C8-47-8C-00-00-01', name: `0ZV-${this.product.productId}-${this.uuid}` }
  }

  /** The cloud learns of it, and gives it an account at the broker. */
  register({ spaceId, productId, deviceUuid }: Record<string, string>) {
    if (deviceUuid !== this.uuid || productId !== this.product.productId) found(undefined, '设备')
    const device = makeDevice(this.world, found(this.world.family(spaceId!), '家庭'), this.product)
    Object.assign(device, { deviceName: '新网关', deviceUuid })
    const account = ['127.0.0.1:1883', device.deviceId, `gateway-${device.deviceId}`, this.world.newId()]
    this.registered = { device, account }
    const [mqttUrl, deviceId, userName, password] = account
    return { mqttUrl, deviceId, userName, password }
  }

  connect(connected: () => void) {
    if (this.silentFrom === 'connecting') return
    this.isConnected = true
    connected()
  }

  disconnect() {
    this.isConnected = false
    this.send = undefined
  }

  write(value: number[], answer: (isTaken: boolean) => void) {
    if (!this.isConnected || this.silentFrom === 'writing') return
    if (value.length === 5) {
      answer(true)
      return this.acknowledged(value)
    }
    const frame = readFrame(value)
    if (frame?.kind === 2) this.wifi = frame.texts
    if (frame?.kind === 6) this.account = frame.texts
    answer(frame?.kind === 2 || frame?.kind === 6)
  }

  notify(send: (value?: number[]) => void) {
    send()
    if (this.silentFrom === 'joining') return
    this.send = send
    const isRight = this.wifi[0] === homeWifi.ssid && this.wifi[1] === homeWifi.password
    send(wifiState(isRight ? 0 : 1))
  }

  private acknowledged(value: number[]) {
    const isOf = (message: number[]) => String(value) === String(message.slice(0, 5))
    const isOnWifi = this.wifi[1] === homeWifi.password
    if (isOf(wifiState(0)) && isOnWifi && String(this.account) === String(this.registered?.account)) {
      this.send?.(mqttState)
      this.world.addDevice(this.registered!.device)
      this.uuid = this.world.newId()
    }
  }
}
