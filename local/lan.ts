import { createSocket, type Socket } from 'node:dgram'
import { Agent, type IncomingMessage, type ObserveReadStream } from 'coap'

/** A gateway on the home network: the address that applications see, and the port where it really listens. */
export interface LanGateway {
  host: string
  port: number
}

/** An answer of a gateway; `payload` is the body as it came. */
export interface LanReply {
  isSuccess: boolean
  payload: string
  host?: string
  port?: number
}

/** For a socket of the CoAP library, which later still repeats what nobody has confirmed. */
export function closeSocket(socket: Socket) {
  socket.close()
  socket.send = () => {}
}

const failed: LanReply = { isSuccess: false, payload: '{}' }
const patience = 5000

/** The phone's CoAP client. Every gateway seems to listen on port 5684, so that several processes can have one. */
export class Lan {
  gateways: LanGateway[] = []
  private socket = createSocket('udp4').unref()
  private agent = new Agent({ socket: this.socket })
  private observed = new Map<string, ObserveReadStream>()

  request(method: 'GET' | 'POST' | 'PUT', address: string, body = ''): Promise<LanReply> {
    return new Promise(resolve => {
      const request = this.send(method, address, body)
      if (!request) return resolve(failed)
      const timer = setTimeout(() => resolve(failed), patience)
      request.on('error', () => resolve(failed))
      request.on('response', (answer: IncomingMessage) => {
        clearTimeout(timer)
        resolve({ isSuccess: answer.code.startsWith('2.'), payload: answer.payload.toString() })
      })
    })
  }

  /** Tells every state of the resource until `forget`. */
  observe(address: string, told: (reply: LanReply) => void) {
    this.forget(address)
    const request = this.send('GET', address, '', true)
    if (!request) return told(failed)
    request.on('error', () => told(failed))
    request.on('response', (stream: ObserveReadStream) => {
      this.observed.set(address, stream)
      stream.on('data', (payload: Buffer) => told({ isSuccess: true, payload: payload.toString() }))
    })
  }

  forget(address: string) {
    this.observed.get(address)?.close(true)
    this.observed.delete(address)
  }

  /** Asks every gateway who it is. */
  async discover(found: (reply: LanReply) => void) {
    await Promise.all(
      this.gateways.map(async ({ host }) => {
        const reply = await this.request('GET', `coap://${host}:5684/1.0/iot/discover`)
        if (reply.isSuccess) found({ ...reply, host, port: 5684 })
      }),
    )
  }

  close() {
    this.observed.forEach(stream => stream.close())
    closeSocket(this.socket)
  }

  private send(method: 'GET' | 'POST' | 'PUT', address: string, body: string, observe = false) {
    if (!URL.canParse(address)) return undefined
    const { hostname, pathname } = new URL(address)
    const gateway = this.gateways.find(({ host }) => host === hostname)
    if (!gateway) return undefined
    const request = this.agent.request({
      hostname: '127.0.0.1',
      port: gateway.port,
      method,
      pathname,
      ...(observe && { observe: true }),
    })
    request.end(Buffer.from(body))
    return request
  }
}
