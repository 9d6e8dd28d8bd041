/*
 * Runs the pairing of a gateway as one chain: scan, connect, send the Wi-Fi data, register with
 * the cloud, send the broker account that comes back, then wait for the gateway's own report. Each
 * Bluetooth step races a time limit and the abort signal. Notifications arrive by callback and
 * settle one promise, which the last step waits for.
 */
import { host, type BluetoothDevice } from '@platform/host'
import { failureText } from '@platform/http'
import { registerGateway, type Product } from '@home/api/provisioning'
import { bleFailure, timedOut } from './failures'
import { acknowledgement, buildMqttFrame, buildWifiFrame, mtu, parseBleNotification } from './frames'

const service = '00001910-0000-1000-8000-00805f9b34fb'
const fromGateway = '00002b10-0000-1000-8000-00805f9b34fb'
const toGateway = '00002b11-0000-1000-8000-00805f9b34fb'

/** Milliseconds. */
const scanLimit = 60_000
const operationLimit = 15_000
const joinLimit = 60_000
/** A gateway that tells of a failure may still find its way into the Wi-Fi network. */
const secondChance = 15_000
const betweenSteps = 1000

export interface NewGateway {
  product: Pick<Product, 'customerCode' | 'productId'>
  ssid: string
  password: string
  spaceId?: string
  /** Ends everything, at whatever step. */
  signal: AbortSignal
  /** Runs once the gateway is connected. */
  linking(): void
}

/**
 * Finds a new gateway over Bluetooth and brings it into the Wi-Fi network and to the broker. False: there is none.
 * Throws what to tell the user. However it ends, nothing is left running.
 */
export async function matchBle({ product, ssid, password, spaceId, signal, linking }: NewGateway) {
  // Built before Bluetooth is opened, so texts too long for one write fail at once.
  const wifiFrame = buildWifiFrame(ssid, password)
  const { bluetooth } = host.device
  if (!bluetooth) throw bleFailure({ code: 10001 })

  // Every timer is kept so that the end can clear it.
  const timers = new Set<ReturnType<typeof setTimeout>>()
  const after = (milliseconds: number) =>
    new Promise<undefined>(resolve => timers.add(setTimeout(() => resolve(undefined), milliseconds)))

  // An abort in the middle of a step is reworded by bleFailure; elsewhere the signal's reason is
  // thrown as it is.
  const aborted = new Promise<never>((_, reject) =>
    signal.addEventListener('abort', () => reject(signal.reason), { once: true }),
  )
  const first = <T>(...works: Promise<T>[]) => Promise.race([...works, aborted])

  async function step<T>(name: string, work: () => Promise<T>, limit = operationLimit) {
    // An abort that came before the listener was added fires no event, so the signal is asked
    // before any work starts.
    signal.throwIfAborted()
    const late = after(limit).then(() => Promise.reject(timedOut()))
    try {
      return await first(work(), late)
    } catch (error) {
      throw bleFailure(error, name)
    }
  }
  const pause = () => first(after(betweenSteps))

  async function findGateway(prefix: string) {
    let take!: (device: BluetoothDevice) => void
    const found = new Promise<BluetoothDevice | undefined>(resolve => (take = resolve))
    const stop = await step('搜索设备', () =>
      bluetooth!.scan(device => device.name.startsWith(prefix) && take(device)),
    )
    // Finding nothing in time is no error: the timer gives undefined, and matchBle returns false.
    const gateway = await first(found, after(scanLimit))
    stop()
    return gateway
  }

  try {
    await step('打开蓝牙', () => bluetooth.open())
    const prefix = `${product.customerCode}-${product.productId}-`
    const gateway = await findGateway(prefix)
    if (!gateway) return false
    const { id, name } = gateway
    const write = (value: Uint8Array) => bluetooth.write(id, service, toGateway, value)

    await step('连接设备', () => bluetooth.connect(id))
    linking()
    await pause()
    await step('设置MTU', () => bluetooth.requestMtu(id, mtu))
    await pause()
    await step('发送Wi-Fi信息', () => write(wifiFrame))

    // With the prefix "A-1-" the name "A-1-77f0" gives "77f0"; a name with nothing after the
    // prefix falls back to the last dash-separated part of the Bluetooth id.
    const deviceUuid = name.slice(prefix.length) || id.split('-').pop()!
    // Not a step, so no time limit is set here; an abort still ends the wait.
    const answer = await first(registerGateway({ spaceId, productId: product.productId, deviceUuid }))
    if (!answer.success) throw new Error(failureText(answer))
    const mqttFrame = buildMqttFrame(answer.data)
    await pause()
    await step('发送网关信息', () => write(mqttFrame))

    // This state exists before the subscription, so a notification that comes at once finds it
    // ready. Only the first call of end counts.
    let isOnWifi = false
    let end!: (hasJoined: boolean) => void
    const joined = new Promise<boolean>(resolve => (end = resolve))
    const received = (value: Uint8Array) => {
      const told = parseBleNotification(value)
      if (!told) return
      write(acknowledgement(value)).catch(() => {})
      // A broker state other than 0 decides nothing and the wait goes on; 0 ends it with success.
      if (told.of === 'mqtt') return told.state || end(true)
      isOnWifi = !told.state
      // The flag is read when the time is up, so a Wi-Fi success within those 15 seconds cancels
      // the failure.
      if (!isOnWifi) void after(secondChance).then(() => isOnWifi || end(false))
    }
    await step('接收设备状态', () => bluetooth.notify(id, service, fromGateway, received))
    // False means that the gateway stayed off the Wi-Fi network; no verdict within the limit
    // throws the timeout text instead.
    if (!(await step('设备入网', () => joined, joinLimit))) {
      throw new Error('设备无法连接Wi-Fi，请检查Wi-Fi名称和密码')
    }
    return true
  } finally {
    timers.forEach(clearTimeout)
    bluetooth.close().catch(() => {})
  }
}
