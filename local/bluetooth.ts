import type { BluetoothDevice } from '../platform/host'

/** A device that the phone can find and talk to over Bluetooth. A question without an answer means silence. */
export interface BluetoothPeer {
  isNear: boolean
  readonly advertisement: BluetoothDevice
  connect(connected: () => void): void
  disconnect(): void
  /** Answers whether it takes the value. */
  write(value: number[], answer: (isTaken: boolean) => void): void
  notify(send: (value?: number[]) => void): void
}
