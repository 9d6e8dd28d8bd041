// @vitest-environment node
import { once } from 'node:events'
import mqtt from 'mqtt'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import type { Family } from './home/world'
import { startLocal, type Local } from './server'

/**
 * All tests share this one process and its world, so what one changes the next ones find.
 */
let local: Local
/**
 * Not constant: the test of expired tokens replaces it, and later calls of `cloud` and `connect`
 * must use the new one.
 */
let token: string

beforeAll(async () => {
  local = await startLocal()
  token = local.home.launch('owner').query.token!
})
afterAll(() => local.close())

/**
 * A body makes it a POST; without one, `JSON.stringify` gives undefined and the request goes out
 * as a plain GET.
 */
const cloud = (path: string, body?: unknown) =>
  fetch(`${local.address}/cloud/home${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

/**
 * Without reconnecting, a refused connection rejects at once instead of being tried again.
 */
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
  // Subscribed before the command, or the report could pass unheard.
  await client.subscribeAsync(`/+/${device.gatewayId}/child/${device.deviceId}/properties/report`)

  await cloud('/device/v1/device/control', { deviceId: device.deviceId, dpControls: { 2: true } })

  // Looks at the raw text, since `JSON.parse` would round an id of 19 digits. The report comes
  // some time after the answer to the command, hence the wait.
  await vi.waitFor(() => expect(messages[0]).toContain(`"did":${device.deviceId}`))
  expect(messages[0]).toContain('"params":{"2":true}')
  await client.endAsync()
})

test('the same device answers on the home network while the cloud is gone', async () => {
  const device = local.home.world.device('客厅开关')!
  local.faults.set({ cloudGone: true })
  // The request itself has to fail; an answer with an error status would not do.
  await expect(cloud('/app/appcheck')).rejects.toThrow()
  await expect(connect(token)).rejects.toThrow()

  // Several gateways may answer; the one wanted is known by the id in its payload, and its host
  // makes the address for all that follows.
  const gateways: string[] = []
  await local.phone.lan.discover(
    ({ host, payload }) => payload.includes('0ZVGW0000103') && gateways.push(host!),
  )
  const base = `coap://${gateways[0]}:5684/1.0/iot`
  const reports: string[] = []
  local.phone.lan.observe(`${base}/report`, ({ payload }) => reports.push(payload))
  // The first answer is the state as it stands. Writing before it has come could put the change
  // into that answer, and the second report awaited below might never arrive.
  await vi.waitFor(() => expect(reports).toHaveLength(1))
  const body = JSON.stringify({ did: device.deviceId, params: { 3: true } })
  expect(await local.phone.lan.request('PUT', `${base}/write`, body)).toMatchObject({ isSuccess: true })
  await vi.waitFor(() => expect(reports[1]).toContain('"params":{"3":true}'))

  // More than one CoAP message holds.
  const list = await local.phone.lan.request('POST', `${base}/getDevList`, '{"params":{}}')
  expect(JSON.parse(list.payload).params.list.length).toBeGreaterThan(50)
  // The faults belong to the shared process and would break the tests after this one.
  local.faults.clear()
  expect((await cloud('/app/appcheck')).status).toBe(200)
})

test('an expired token is refused until the host gives a new one', async () => {
  local.home.world.expireTokens()
  expect((await cloud('/space/v1/list')).status).toBe(424)
  await expect(connect(token)).rejects.toThrow()
  // The host answers with JSON text, not an object. The token goes to the shared variable, because
  // the old one stays refused.
  token = JSON.parse(String(local.home.answer!('event_app_token_get', {}, 'owner'))).token
  expect((await cloud('/space/v1/list')).status).toBe(200)
})

/**
 * Signs a user in with a token of their own and returns a function that takes "METHOD /path". It
 * gives 0 for success, else the message, so one comparison covers both.
 */
const asUser = (user: string) => {
  const { token } = local.home.launch(user).query
  return async (request: string, body?: object) => {
    const [method, path] = request.split(' ')
    const answer = await fetch(`${local.address}/cloud/home${path}`, {
      method,
      headers: { authorization: `Bearer ${token}`, ...(body && { 'content-type': 'application/json' }) },
      body: JSON.stringify(body),
    })
    const { code, msg } = (await answer.json()) as { code: number; msg: string }
    return code && msg
  }
}

test('a plain member uses the home without managing it; for a stranger nothing of it is there', async () => {
  const { world } = local.home
  const [{ spaceId, rooms }] = world.families as [Family]
  const { deviceId } = world.device('客厅开关')!
  const scene = world.scenes[0]!
  // What belonging to the family is enough for: the member gets 0 for each, the friend a refusal.
  const used: [string, object?][] = [
    [`GET /space/v1/room/list?spaceId=${spaceId}`],
    [`GET /device/v1/device/detail/${deviceId}`],
    ['POST /device/v1/device/control', { deviceId, dpControls: { 1: true } }],
    ['POST /scene/v1/scene/rule/state', { sceneId: Number(scene.id), state: 1 }],
  ]
  // What needs the right to manage. The refusals matter for the tests below too, as a deletion let
  // through would hit the shared world.
  const managed: [string, object?][] = [
    ['POST /device/v1/device/name/update', { deviceId, deviceName: '开关' }],
    ['PUT /space/v1/room/list', [{ roomId: rooms[0]!.roomId, sortOrder: 1 }]],
    ['PUT /scene/v1/scene/rule/save', { ...scene, id: Number(scene.id) }],
    ['DELETE /scene/v1/scene/rule/delete/by/ids', { idList: [Number(scene.id)] }],
    [`DELETE /space/v1/${spaceId}`],
  ]
  const [member, friend] = [asUser('member'), asUser('friend')]
  for (const question of used) {
    // The question stands on both sides, so that a failure shows which request it was.
    expect([question, await member(...question)]).toEqual([question, 0])
    expect([question, await friend(...question)]).toEqual([question, '没有权限'])
  }
  for (const question of managed) {
    expect([question, await member(...question)]).toEqual([question, '没有权限'])
  }
  // Compares the object itself: the refused requests have neither deleted the scene nor put
  // another in its place.
  expect(world.scenes).toContain(scene)
})

test('the phone hears its own pages only, and outlives whatever they say', async () => {
  const link = `${local.address.replace('http', 'ws')}/phone/link`
  const refused = new WebSocket(link, { origin: 'http://other.example' })
  // `once` rejects when the socket emits an error, here with the refused handshake's status in its
  // text.
  await expect(once(refused, 'open')).rejects.toThrow('403')
  // Either header alone has to be enough for a refusal, so each is sent in its own request.
  for (const header of ['origin=http://other.example', 'sec-fetch-site=cross-site']) {
    const headers = [header.split('=') as [string, string]]
    expect((await fetch(`${local.address}/phone/applications`, { headers })).status).toBe(403)
  }

  const page = new WebSocket(link, { origin: local.address })
  await once(page, 'open')
  const told = vi.fn()
  page.on('message', text => told(JSON.parse(String(text))))
  const signIn = { application: '__UNI__3RW8PZ5', label: 'Sign in at the device', user: 'owner' }
  // Text that is no JSON, JSON that is no question, and a question whose action gets data: none
  // may end the link.
  for (const text of ['no JSON', 'null', JSON.stringify({ id: 1, action: 'happen', data: signIn })])
    page.send(text)
  page.send(JSON.stringify({ id: 2, action: 'trouble' }))
  // An answer to the last question shows that the link still works after the ones before it.
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith(expect.objectContaining({ id: 2 })))
  // The exact number also catches a message too many, which the check above would let pass.
  expect(told).toHaveBeenCalledTimes(4)
  page.close()
})

// The file has ten bytes, each digit at its own offset, so the body shows which part came. "-2"
// means the last two, 8 and 9; an end of 99 is cut to 9; a start of 10 lies just behind the last
// byte and gives 416. A unit other than bytes is ignored and the whole file comes with 200.
test.for<[range: string, status: number, body: string, part: string | null]>([
  ['bytes=0-1', 206, '01', 'bytes 0-1/10'],
  ['bytes=7-', 206, '789', 'bytes 7-9/10'],
  ['bytes=-2', 206, '89', 'bytes 8-9/10'],
  ['bytes=5-99', 206, '56789', 'bytes 5-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['pages=1-2', 200, '0123456789', null],
])('files are sent in parts, as Safari asks for videos: %s', async ([range, status, body, part]) => {
  const address = `${local.address}/phone/documents/film.mp4`
  await fetch(address, { method: 'PUT', headers: { 'content-type': 'video/mp4' }, body: '0123456789' })
  const answer = await fetch(address, { headers: { range } })
  expect([answer.status, await answer.text(), answer.headers.get('content-range')]).toEqual([
    status,
    body,
    part,
  ])
})

test('an event for an application that is just starting waits for it', async () => {
  // Not awaited yet, because the application's socket does not exist so far; the promise is
  // awaited once the event has arrived.
  const sent = local.phone.send('event_uni_scan', { code: 1 })
  const socket = new WebSocket(`${local.address.replace('http', 'ws')}/phone/link?application=a&user=b`)
  // The listener is added in the same turn as the socket is made, so a message sent right on
  // connecting is not missed.
  const received = new Promise(resolve => socket.on('message', text => resolve(JSON.parse(String(text)))))
  expect(await received).toEqual({ signal: 'event', data: { name: 'event_uni_scan', data: { code: 1 } } })
  await sent
  socket.close()
})
