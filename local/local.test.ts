// @vitest-environment node
import mqtt from 'mqtt'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { startLocal, type Local } from './server'

let local: Local
let token: string

beforeAll(async () => {
  local = await startLocal()
  token = local.home.launch('owner').query.token!
})
afterAll(() => local.close())

const cloud = (path: string, body?: unknown) =>
  fetch(`${local.address}/cloud/home${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

const connect = (password: string) =>
  mqtt.connectAsync(`${local.address.replace('http', 'ws')}/mqtt`, {
    username: '13800000001',
    password,
    reconnectPeriod: 0,
  })

test('a device switched through the cloud reports over MQTT, with every digit of its id', async () => {
  const device = local.home.world.device('客厅开关')!
  const client = await connect(token)
  const messages: string[] = []
  client.on('message', (_topic, payload) => messages.push(payload.toString()))
  await client.subscribeAsync(`/+/${device.gatewayId}/child/${device.deviceId}/properties/report`)

  await cloud('/device/v1/device/control', { deviceId: device.deviceId, dpControls: { 2: true } })

  await vi.waitFor(() => expect(messages[0]).toContain(`"did":${device.deviceId}`))
  expect(messages[0]).toContain('"params":{"2":true}')
  await client.endAsync()
})

test('the same device answers on the home network while the cloud is gone', async () => {
  const device = local.home.world.device('客厅开关')!
  local.faults.set({ cloudGone: true })
  await expect(cloud('/app/appcheck')).rejects.toThrow()
  await expect(connect(token)).rejects.toThrow()

  const gateways: string[] = []
  await local.phone.lan.discover(
    ({ host, payload }) => payload.includes('0ZVGW0000103') && gateways.push(host!),
  )
  const base = `coap://${gateways[0]}:5684/1.0/iot`
  const reports: string[] = []
  local.phone.lan.observe(`${base}/report`, ({ payload }) => reports.push(payload))
  await vi.waitFor(() => expect(reports).toHaveLength(1))
  const body = JSON.stringify({ did: device.deviceId, params: { 3: true } })
  expect(await local.phone.lan.request('PUT', `${base}/write`, body)).toMatchObject({ isSuccess: true })
  await vi.waitFor(() => expect(reports[1]).toContain('"params":{"3":true}'))

  // More than one CoAP message holds.
  const list = await local.phone.lan.request('POST', `${base}/getDevList`, '{"params":{}}')
  expect(JSON.parse(list.payload).params.list.length).toBeGreaterThan(50)
  local.faults.clear()
  expect((await cloud('/app/appcheck')).status).toBe(200)
})

test('an expired token is refused until the host gives a new one', async () => {
  local.home.world.expireTokens()
  expect((await cloud('/space/v1/list')).status).toBe(424)
  await expect(connect(token)).rejects.toThrow()
  token = JSON.parse(String(local.home.answer!('event_app_token_get', {}, 'owner'))).token
  expect((await cloud('/space/v1/list')).status).toBe(200)
})

test('an event for an application that is just starting waits for it', async () => {
  const sent = local.phone.send('event_uni_scan', { code: 1 })
  const socket = new WebSocket(`${local.address.replace('http', 'ws')}/phone/link?application=a&user=b`)
  const received = new Promise(resolve => socket.on('message', text => resolve(JSON.parse(String(text)))))
  expect(await received).toEqual({ signal: 'event', data: { name: 'event_uni_scan', data: { code: 1 } } })
  await sent
  socket.close()
})
