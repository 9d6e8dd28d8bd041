import { toUtf8Bytes } from './utf8'

/** What one write can carry: the MTU less the head of its packet. */
export const mtu = 200
const capacity = mtu - 3

/** A frame for the gateway: its kind, and texts with a length byte each. */
function buildFrame(kind: number, number: number, texts: string[]) {
  const fields = texts.map(toUtf8Bytes).flatMap(bytes => [bytes.length, ...bytes])
  const frame = [1, kind, 0, number, 0, fields.length, ...fields]
  if (frame.length > capacity) throw new Error('内容过长，无法发送到设备')
  return Uint8Array.from(frame)
}

export const buildWifiFrame = (ssid: string, password: string) => buildFrame(2, 1, [ssid, password])

export interface MqttAccount {
  mqttUrl: string
  deviceId: string
  userName: string
  password: string
}

export const buildMqttFrame = ({ mqttUrl, deviceId, userName, password }: MqttAccount) =>
  buildFrame(6, 2, [mqttUrl, deviceId, userName, password])

/** A state that the gateway tells, 0 = connected; nothing for any other message. */
export function parseBleNotification(bytes: Uint8Array): { of: 'wifi' | 'mqtt'; state: number } | undefined {
  const number = (at: number) => bytes[at]! | (bytes[at + 1]! << 8)
  if (bytes.length < 9) return undefined
  if (number(1) === 0xf1) return { of: 'wifi', state: number(7) }
  if (bytes[1] === 5) return { of: 'mqtt', state: number(7) }
  return undefined
}

/** Tells the gateway that its message has arrived. */
export const acknowledgement = (bytes: Uint8Array) => bytes.slice(0, 5)
