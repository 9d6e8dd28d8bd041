/*
 * Drives the MQTT store through a fake client whose events the tests emit by hand, so no broker is
 * needed. What the store passes on is collected from the bus in `heard`, and the clients it makes
 * pile up in `clients`, which shows whether it connected again. Both are emptied before a test,
 * while the bus listeners are registered once and stay. Time is faked as well, since the store
 * waits before it reconnects.
 */
import { EventEmitter } from 'node:events'
import { bus } from '@platform/bus'
import mqtt from 'mqtt'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '../config/environment'
import { mainStore } from './main'
import { mqttStore } from './mqtt'
import type { SpaceDeviceItem } from './types'

// The store imports mqtt only when it connects; the mock covers that dynamic import too.
vi.mock('mqtt', () => ({ default: { connect: vi.fn() } }))

/**
 * The emitter supplies `on` and `removeAllListeners`, which the store calls on its client.
 */
class Client extends EventEmitter {
  subscribe = vi.fn()
  subscribeAsync = vi.fn(async () => {})
  end = vi.fn()
}
let clients: Client[] = []

const device = (deviceId: string, deviceType: SpaceDeviceItem['deviceType']): SpaceDeviceItem => ({
  deviceId,
  deviceType,
  deviceName: '',
  productId: 'P',
})
const heard: [name: string, data: unknown][] = []
for (const name of ['Link', 'Reconnect', 'Error', 'End', 'Msg', 'Online']) {
  bus.on(`sendMqttTopic${name}`, data => heard.push([name, data]))
}

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  // With 'stable' the store would return before it makes a client.
  globalData.g_env = 'develop'
  clients = []
  heard.length = 0
  vi.mocked(mqtt.connect).mockImplementation(() => {
    clients.push(new Client())
    return clients.at(-1) as never
  })
  Object.assign(mainStore(), { userInfo: { userId: '7', username: 'u' }, curFamilyData: { spaceId: 'F' } })
})

test('it hears gateways, then the topic that failed, then single devices, and passes their messages on', async () => {
  const store = mqttStore()
  store.errTopic = '/extra'
  // S is a sub-device of type '1' and adds no topics of its own: the `child/+` wildcards of a
  // gateway cover such devices.
  await store.setConnect([device('D', '2'), device('G', '0'), device('S', '1')])
  clients[0]!.emit('connect')
  expect(clients[0]!.subscribe).toHaveBeenCalledWith([
    '/smart-home-space/7/unshare/space',
    '/smart-home-space/7/transfer/space',
    '/smart-home-device/F/device/list/change',
    '/smart-home-event/app/G/online',
    '/smart-home-event/app/G/offline',
    '/smart-home-event/app/G/child/+/online',
    '/smart-home-event/app/G/child/+/offline',
    '/P/G/child/+/properties/report',
    '/extra',
    '/smart-home-event/app/D/online',
    '/smart-home-event/app/D/offline',
    '/P/D/properties/report',
  ])
  // The id exceeds 2^53, so as a number it would lose its last digits; it has to arrive as text.
  clients[0]!.emit('message', '/P/D/properties/report', Buffer.from('{"did":1790000000000000123}'))
  // Broken JSON is dropped without an event, so `heard` has no entry for it.
  clients[0]!.emit('message', '/P/D/properties/report', Buffer.from('{'))
  // Topics of the broker itself are passed on before the payload is parsed, so an empty one does
  // no harm.
  clients[0]!.emit('message', '$SYS/brokers/1', Buffer.from(''))
  expect(heard).toEqual([
    ['Link', '连接成功'],
    ['Msg', { option: '/P/D/properties/report', data: { did: '1790000000000000123' } }],
    ['Online', '$SYS/brokers/1'],
  ])
})

test('a lost connection is told once and made anew after a pause, with one client at a time', async () => {
  const store = mqttStore()
  await store.setConnect([])
  const [first] = clients
  first!.emit('error', 'refused')
  // The error has already removed the store's listeners, so this close adds neither an 'End' event
  // nor a second timer.
  first!.emit('close')
  expect(first!.end).toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(999)
  expect(clients).toHaveLength(1)
  // Completes the pause of 1000 ms; the async variant also lets the awaited import settle before
  // the clients are counted.
  await vi.advanceTimersByTimeAsync(1)
  expect(clients).toHaveLength(2)
  expect(heard).toEqual([
    ['Error', 'refused'],
    ['Reconnect', undefined],
  ])
  // Ends the second client without starting a timer, so even five more pauses bring no third.
  store.setInitMqttStore()
  await vi.advanceTimersByTimeAsync(5000)
  expect(clients).toHaveLength(2)
})

test('a topic that can not be subscribed is part of the next connection', async () => {
  const store = mqttStore()
  await store.setConnect([])
  clients[0]!.subscribeAsync.mockRejectedValue(new Error())
  await store.pushConnect('/more')
  expect(clients).toHaveLength(2)
  // Reconnecting rebuilds the list from the devices, which would lose a topic that was merely
  // pushed; it survives through `errTopic`.
  expect(store.topic).toContain('/more')
})

test('the stable environment has no such connection', async () => {
  globalData.g_env = 'stable'
  await mqttStore().setConnect([])
  expect(clients).toEqual([])
})
