import type { AddressInfo } from 'node:net'
import { createSocket } from 'node:dgram'
import { createServer, type IncomingMessage, type OutgoingMessage } from 'coap'
import type { DpControls } from '@home/store/types'
import { parseExact } from '@platform/json'
import { closeSocket, type LanGateway } from '../../lan'
import { withNulls } from '../../nulls'
import { membersOf } from '../records'
import { ownGateway, runScene, toldScene } from '../scenes'
import type { Device, HomeWorld } from '../world'
import { reportBody } from './broker'

interface Body {
  did?: string
  params: any
}

/** The gateways that answer on the home network; the others know only the cloud. */
const answering = ['0ZVGW0000103', '0ZVGW0100000', '0ZVGW0200004', '0ZVIR000040E']

/** What a gateway does, by path below "/1.0"; nothing or false is a refusal. */
const resources: Record<string, (world: HomeWorld, gateway: Device, body: Body) => unknown> = {
  '/iot/discover': (_world, { deviceUuid, productId }) => ({ data: { uuid: deviceUuid, productId } }),

  '/iot/write'(world, gateway, { did, params }) {
    const device = world.subDevices(gateway).find(({ deviceId }) => deviceId === did)
    return device && world.command(device, params) && {}
  },

  '/iot/read'(world, gateway, { did, params }) {
    const device = world.subDevices(gateway).find(({ deviceId }) => deviceId === did)
    if (!device) return undefined
    const values: DpControls = {}
    for (const { dpid, value } of [...device.points, ...(device.backlight ? [device.backlight] : [])]) {
      if (params.dpids.includes(dpid)) values[dpid] = value
    }
    return { did, params: values, time: Date.now() }
  },

  '/iot/getDevList': (world, gateway) => ({
    params: {
      list: [gateway, ...world.subDevices(gateway)].map(({ deviceId, state }) => ({
        did: deviceId,
        online: state === 'online',
      })),
    },
  }),

  '/iot/group/write'(world, _gateway, { did, params }) {
    const group = world.groups.find(({ virtualDeviceId }) => virtualDeviceId === did)
    if (!group) return undefined
    membersOf(world, group).forEach(device => world.command(device, params))
    return {}
  },

  '/iot/sceneExec'(world, gateway, { params }) {
    const scene = toldScene(world, params.sceneId)
    if (!scene || ownGateway(world, scene) !== gateway) return undefined
    runScene(world, scene, 'gateway')
    return {}
  },
}

/** What fits into one packet. The long lists of a central control screen reach only the cloud. */
const longestReport = 1000

function serveGateway(world: HomeWorld, gateway: Device) {
  const observers: Record<string, Set<OutgoingMessage>> = {
    '/1.0/iot/report': new Set(),
    '/1.0/iot/online': new Set(),
  }
  const isMine = (device: Device) => device === gateway || device.gatewayId === gateway.deviceId
  function tell(path: string, text: string) {
    if (Buffer.byteLength(text) <= longestReport) observers[path]!.forEach(observer => observer.write(text))
  }
  world.on('report', report => isMine(report.device) && tell('/1.0/iot/report', reportBody(report)))
  world.on('presence', device => {
    const body = { did: device.deviceId, params: { online: device.state === 'online' } }
    if (isMine(device)) tell('/1.0/iot/online', JSON.stringify(body))
  })

  return createServer((request: IncomingMessage, response: OutgoingMessage) => {
    const observed = observers[request.url]
    if (observed) {
      if (request.headers.Observe !== 0) return response.end()
      observed.add(response)
      response.on('finish', () => observed.delete(response))
      return response.write('{}')
    }
    const answer = resources[request.url.replace('/1.0', '')]
    const body: Body = request.payload.length ? parseExact(String(request.payload)) : { params: {} }
    const payload = gateway.state === 'online' && answer?.(world, gateway, body)
    response.code = payload ? '2.05' : '4.04'
    response.end(Buffer.from(JSON.stringify(withNulls(payload || {}))))
  })
}

/** Starts the gateways of the home network, each on a free port of its own. */
export async function startGateways(world: HomeWorld) {
  const devices = answering.map(id => world.devices.find(({ productId }) => productId === id)!)
  const servers = await Promise.all(
    devices.map(async (gateway, index) => {
      const socket = createSocket('udp4')
      await new Promise<void>(resolve => socket.bind(0, '127.0.0.1', resolve))
      const server = serveGateway(world, gateway).listen(socket)
      const address: LanGateway = {
        host: `192.168.1.${index + 11}`,
        port: (socket.address() as AddressInfo).port,
      }
      return { address, server, socket }
    }),
  )
  return {
    addresses: servers.map(({ address }) => address),
    close() {
      servers.forEach(({ server, socket }) => {
        server.close()
        closeSocket(socket)
      })
    },
  }
}
