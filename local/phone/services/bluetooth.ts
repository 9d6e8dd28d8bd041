import type { Bluetooth, BluetoothDevice } from '@platform/host'
import type { Link } from '../link'

const failure = (code: number) => Object.assign(new Error('Bluetooth failed'), { code })

/** The phone's Bluetooth; the devices around it live in the local process. */
export function bluetooth(link: Link, isOn: () => boolean): Bluetooth {
  let session = 0
  let isOpen = false

  /** Asks the device; answers of a session that was closed reach nobody. */
  function ask<T>(action: string, data: unknown, received: (answer: T) => void) {
    const asked = session
    link.ask(action, data, answer => asked === session && received(answer))
  }

  async function request<T = void>(action: string, data?: unknown): Promise<T> {
    if (!isOpen) throw failure(10000)
    if (!isOn()) throw failure(10001)
    return new Promise<T>(resolve => ask(action, data, resolve))
  }

  return {
    async open() {
      if (!isOn()) throw failure(10001)
      isOpen = true
    },
    async close() {
      session++
      isOpen = false
      link.ask('bluetoothClose')
    },
    async scan(found) {
      const look = () => ask<BluetoothDevice>('bluetoothScan', undefined, found)
      const timer = setInterval(() => (isOpen && isOn() ? look() : clearInterval(timer)), 1000)
      look()
      return () => clearInterval(timer)
    },
    connect: () => request('bluetoothConnect'),
    requestMtu: async () => {},
    async write(_id, _service, _characteristic, value) {
      if (!(await request<boolean>('bluetoothWrite', [...value]))) throw failure(10008)
    },
    notify: (_id, _service, _characteristic, received) =>
      new Promise(resolve =>
        ask<number[] | undefined>('bluetoothNotify', undefined, value =>
          value ? received(Uint8Array.from(value)) : resolve(),
        ),
      ),
  }
}
