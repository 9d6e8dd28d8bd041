import type { Duplex } from 'node:stream'
import { Aedes, type AuthenticateError, type Client } from 'aedes'
import type { FastifyInstance } from 'fastify'
import { stringify } from 'lossless-json'
import { createWebSocketStream } from 'ws'
import type { Faults } from '../../faults'
import type { Device, HomeWorld, Report } from '../world'

/** Ids travel as numbers in some bodies, with all their digits. */
const numbered = (id: string) => BigInt(id)

/** Every message has all the fields, most of them empty. */
const message = (body: object) =>
  stringify({
    deviceId: null,
    spaceId: null,
    method: null,
    params: null,
    time: null,
    extra: null,
    ...body,
  })!

/** The body of a device's report, over the cloud and on the home network alike. */
export const reportBody = ({ device, params, time }: Report) =>
  message({ method: 'report', did: numbered(device.deviceId), params, time })

const reportTopic = (world: HomeWorld, { deviceId, productId, gatewayId }: Device) => {
  const gateway = gatewayId && world.device(gatewayId)
  return gateway
    ? `/${gateway.productId}/${gatewayId}/child/${deviceId}/properties/report`
    : `/${productId}/${deviceId}/properties/report`
}

/** The broker reads once when something has come. From Node.js 26 on that gives the first piece alone, without this. */
function readWhole(stream: Duplex) {
  const read = stream.read.bind(stream)
  stream.read = size => read(size ?? (stream.readableLength || undefined))
  return stream
}

/** The cloud's MQTT broker, over WebSocket at "/mqtt". A client logs in as a user, with the token as password. */
export async function startBroker(world: HomeWorld, faults: Faults) {
  const clients = new Set<Client>()
  const broker = await Aedes.createBroker({
    // Tokens are part of the client ids.
    maxClientsIdLength: 1024,
    authenticate(_client, name, password, done) {
      const isKnown = world.userOf(String(password ?? ''))?.username === name
      if (isKnown && !faults.isBrokerGone) return done(null, true)
      const returnCode = isKnown ? 3 : 4
      done(Object.assign(new Error('refused'), { returnCode }) as AuthenticateError, false)
    },
  })

  const publish = (topic: string, payload: string) =>
    broker.publish({ cmd: 'publish', topic, payload, qos: 0, retain: false, dup: false }, () => {})

  broker.on('client', client => clients.add(client))
  broker.on('clientDisconnect', client => {
    clients.delete(client)
    world.subscriptions.delete(client.id)
  })
  broker.on('subscribe', (subscriptions, client) => {
    const topics = world.subscriptions.get(client.id) ?? new Set()
    subscriptions.forEach(({ topic }) => topics.add(topic))
    world.subscriptions.set(client.id, topics)
  })
  broker.on('unsubscribe', (topics, client) =>
    topics.forEach(topic => world.subscriptions.get(client.id)?.delete(topic)),
  )

  world.on('report', report => publish(reportTopic(world, report.device), reportBody(report)))
  world.on('presence', ({ deviceId, gatewayId, state }) => {
    const place = gatewayId ? `${gatewayId}/child/${deviceId}` : deviceId
    const body = { deviceId, method: state, params: {}, timestamp: Date.now() }
    publish(`/smart-home-event/app/${place}/${state}`, message(body))
  })
  world.on('deviceList', (spaceId, action, id) => {
    const body = { spaceId, method: 'deviceListChange', extra: { action, id } }
    publish(`/smart-home-device/${spaceId}/device/list/change`, message(body))
  })
  world.on('message', (topic, body) => publish(topic, message(body)))

  /** Ends every connection; clients may come back at once. */
  const cut = () => clients.forEach(client => client.close())
  faults.watch(() => faults.isBrokerGone && cut())

  return {
    /** Names of the connected clients. */
    clients: () => [...clients].map(({ id }) => id),
    cut,
    publish,
    routes: async (app: FastifyInstance) => {
      app.get('/mqtt', { websocket: true }, (socket, request) => {
        if (faults.isCloudGone) return socket.terminate()
        broker.handle(readWhole(createWebSocketStream(socket)), request.raw)
      })
    },
    close: () => new Promise<void>(resolve => broker.close(resolve)),
  }
}
