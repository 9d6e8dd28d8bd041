import type { WebSocket } from '@fastify/websocket'
import type { FastifyInstance } from 'fastify'
import type { BluetoothPeer } from './bluetooth'
import documents from './documents'
import type { Fault, Faults } from './faults'
import type { DoorCalls } from './estate/door-calls'
import { Lan } from './lan'
import type { Launcher } from './launch'
import type { Conditions, FromProcess, Note, Question, Signals } from './link'

/** One page on the line: a running application, or the host page (without an application). */
interface Line {
  application: string
  user: string
  send(message: FromProcess): void
}

interface ViewNote {
  name: 'video' | 'talk'
  method: string
  param: unknown
  state: Record<string, unknown>
}

type Answer = (value?: unknown) => void

/** The simulated phone: native events both ways, the home network, the documents folder, payments. */
export class Phone {
  /** What the applications told the phone, oldest first: native events, and services such as "call". */
  events: Note[] = []
  /** What the camera view ("video") and the intercom view ("talk") have open, as each last told. */
  views: Record<'video' | 'talk', Record<string, unknown>> = { video: {}, talk: {} }
  /** Called when an application pays in the phone; a cloud sets it to learn of the payment. False: it takes none. */
  onPayment: (provider: string, order: Record<string, unknown>) => boolean = () => true
  lan = new Lan()
  /** The one device that can be found over Bluetooth. */
  bluetooth?: BluetoothPeer
  /** The other side of the call module. */
  doorCalls?: DoorCalls
  private lines = new Set<Line>()
  private waiting: (() => void)[] = []

  constructor(
    private launchers: Record<string, Launcher>,
    private faults: Faults,
  ) {}

  /** Hands a native event to the running application; waits for one that is just starting. */
  async send(name: string, data?: unknown) {
    await this.running()
    this.signal('event', { name, data })
  }

  async showApplication(shown: boolean) {
    await this.running()
    this.signal('visibility', shown)
  }

  /** Brings the phone onto a network, or off every one. */
  join(network?: string) {
    if (network) this.faults.set({ phoneOffline: network === 'none' })
  }

  meetInRoom(room: string, isThere: boolean) {
    this.signal('room', { room, isThere })
  }

  async pressBack() {
    await this.running()
    this.signal('back', undefined)
  }

  async change(conditions: Partial<Conditions>) {
    this.join(conditions.network)
    await this.running()
    this.signal('conditions', conditions)
  }

  routes = async (app: FastifyInstance) => {
    await app.register(documents, { folder: 'documents' })
    await app.register(documents, { folder: 'downloads' })
    app.get<{ Querystring: { application?: string; user?: string } }>(
      '/link',
      { websocket: true },
      (socket, request) => this.connect(socket, request.query),
    )
  }

  close() {
    this.lan.close()
  }

  private async running() {
    if ([...this.lines].some(line => line.application)) return
    await new Promise<void>(resolve => this.waiting.push(resolve))
  }

  private signal<S extends keyof Signals>(signal: S, data: Signals[S]) {
    for (const line of this.lines) {
      if (!line.application === (signal === 'noted')) line.send({ signal, data })
    }
  }

  /** Shows on the host page what the phone was told. */
  note(name: string, data: unknown) {
    this.events.push({ name, data })
    this.signal('noted', { name, data })
  }

  private connect(socket: WebSocket, { application = '', user = '' }) {
    const line: Line = { application, user, send: message => socket.send(JSON.stringify(message)) }
    this.lines.add(line)
    socket.on('close', () => this.lines.delete(line))
    socket.on('message', async text => {
      try {
        const { id, action, data }: Question = JSON.parse(String(text))
        await this.actions[action]?.(data, answer => line.send({ id, answer }), line)
      } catch (error) {
        // Such as what can't happen to this user.
        this.note('failed', error instanceof Error ? error.message : String(error))
      }
    })
    if (application) this.waiting.splice(0).forEach(resolve => resolve())
  }

  /** What the pages may ask, by the name of the question. */
  private actions: Record<string, (data: any, answer: Answer, line: Line) => unknown> = {
    // by an application
    event: ({ name, data }: Note, answer, { application, user }) => {
      this.note(name, data)
      const reply = this.launchers[application]?.answer?.(name, data, user)
      if (reply !== undefined) answer(reply)
    },
    use: ({ name, data }: Note) => this.note(name, data),
    pay: ({ provider, order }, answer) => {
      this.note('pay', { provider })
      answer(this.onPayment(provider, order))
    },
    coapRequest: async ({ method, address, body }, answer) =>
      answer(await this.lan.request(method, address, body)),
    coapObserve: (address: string, answer) => this.lan.observe(address, answer),
    coapForget: (address: string) => this.lan.forget(address),
    coapDiscover: (_, answer) => this.lan.discover(answer),

    callModule: ({ name, data }: { name: string; data: unknown[] }, answer) => {
      this.note(`call ${name}`, data)
      this.doorCalls?.use(name, data, answer)
    },

    view: ({ name, method, param, state }: ViewNote) => {
      this.views[name] = state
      this.note(`${name} ${method}`, param)
    },

    bluetoothScan: (_, answer) => this.bluetooth?.isNear && answer(this.bluetooth.advertisement),
    bluetoothConnect: (_, answer) => this.bluetooth?.connect(answer),
    bluetoothWrite: (value: number[], answer) => this.bluetooth?.write(value, answer),
    bluetoothNotify: (_, answer) => this.bluetooth?.notify(answer),
    bluetoothClose: () => this.bluetooth?.disconnect(),

    // by the host page
    send: ({ name, data }: Note) => this.send(name, data),
    show: (shown: boolean) => this.showApplication(shown),
    back: () => this.pressBack(),
    change: (conditions: Partial<Conditions>) => this.change(conditions),
    trouble: (_, answer) => answer(this.faults.present),
    outages: outages => this.faults.set(outages),
    faults: (list: Fault[]) => (this.faults.list = list),
    happen: ({ application, label, user }) =>
      this.note('happened', this.launchers[application]?.happenings?.[label]?.(user)),
  }
}
