/*
 * Checks the bytes of the frames sent to a gateway and the reading of its notifications, with
 * frames written as hex text.
 */
import { expect, test } from 'vitest'
import { buildMqttFrame, buildWifiFrame, parseBleNotification } from './frames'

const bytes = (text: string) => Uint8Array.from(text.split(' '), part => parseInt(part, 16))

test('frames', () => {
  // The 05 counts both length bytes: 1 + 3 for the name, 1 + 0 for the empty password.
  expect(buildWifiFrame('abc', '')).toEqual(bytes('01 02 00 01 00 05 03 61 62 63 00'))
  expect(buildWifiFrame('客厅', '')[6]).toBe(6)
  const account = { mqttUrl: 'u'.repeat(20), deviceId: 'd'.repeat(12), userName: 'n'.repeat(8) }
  const frame = buildMqttFrame({ ...account, password: 'p'.repeat(16) })
  expect([frame.length, ...frame.slice(0, 7)]).toEqual([66, 1, 6, 0, 2, 0, 60, 20])
  // One byte too many: 6 + (1 + 4) + (1 + 186) = 198, against a capacity of 197.
  expect(() => buildWifiFrame('home', '密'.repeat(62))).toThrow('内容过长')
})

test.each([
  ['01 F1 00 01 00 02 00 00 00', { of: 'wifi', state: 0 }],
  ['01 F1 00 01 00 02 00 01 01', { of: 'wifi', state: 257 }],
  ['01 05 01 02 00 02 00 00 00', { of: 'mqtt', state: 0 }],
  ['01 F1 01 00 00 00 00 00 00', undefined],
  ['01 05 01', undefined],
])('%s tells %o', (text, meaning) => {
  expect(parseBleNotification(bytes(text))).toEqual(meaning)
})
