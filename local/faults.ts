import type { FastifyReply, FastifyRequest } from 'fastify'

export interface Fault {
  /** Part of the request's path, such as "/device/v1/device/control". */
  path: string
  /** Answer with this status, and nothing else. */
  status?: number
  /** Answer later, by this many milliseconds. */
  delay?: number
  /** Close the connection instead of answering. */
  drop?: boolean
  /** End after this many requests. */
  times?: number
}

interface Outages {
  /** Neither services nor broker answer; the phone itself and the home network keep working. */
  cloudGone: boolean
  /** The broker refuses every client. */
  brokerRefuses: boolean
  /** The phone has no network: to its applications the cloud is gone too. */
  phoneOffline: boolean
}

const noOutage: Outages = { cloudGone: false, brokerRefuses: false, phoneOffline: false }

/** What can go wrong on purpose between an application and its clouds. */
export class Faults {
  list: Fault[] = []
  private outages = { ...noOutage }
  private watchers: (() => void)[] = []

  add(fault: Fault): Fault {
    this.list.push(fault)
    return fault
  }

  remove(fault: Fault) {
    this.list = this.list.filter(other => other !== fault)
  }

  clear() {
    this.list = []
    this.set(noOutage)
  }

  set(outages: Partial<Outages>) {
    Object.assign(this.outages, outages)
    this.watchers.forEach(watcher => watcher())
  }

  /** What is in force now. */
  get present() {
    return { outages: this.outages, list: this.list }
  }

  get isCloudGone() {
    return this.outages.cloudGone || this.outages.phoneOffline
  }

  get isBrokerGone() {
    return this.isCloudGone || this.outages.brokerRefuses
  }

  /** Calls back whenever an outage begins or ends. */
  watch(watcher: () => void) {
    this.watchers.push(watcher)
  }

  hook = async (request: FastifyRequest, reply: FastifyReply) => {
    if (!request.url.startsWith('/cloud/')) return
    if (this.isCloudGone) return drop(reply)
    const fault = this.list.find(({ path }) => request.url.includes(path))
    if (!fault) return
    if (fault.times !== undefined && --fault.times <= 0) this.remove(fault)
    if (fault.delay) await new Promise(resolve => setTimeout(resolve, fault.delay))
    if (fault.drop) return drop(reply)
    if (fault.status) return reply.code(fault.status).send({ code: fault.status, msg: '', data: null })
  }
}

function drop(reply: FastifyReply) {
  reply.hijack()
  reply.raw.destroy()
}
