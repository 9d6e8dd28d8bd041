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

/** What can go wrong on purpose between an application and its services. */
export class Faults {
  list: Fault[] = []
  /** No cloud service answers; the phone itself keeps working. */
  cloudGone = false

  add(fault: Fault): Fault {
    this.list.push(fault)
    return fault
  }

  clear() {
    this.list = []
    this.cloudGone = false
  }

  hook = async (request: FastifyRequest, reply: FastifyReply) => {
    if (!request.url.startsWith('/cloud/')) return
    if (this.cloudGone) return void reply.hijack().raw.destroy()
    const fault = this.list.find(({ path }) => request.url.includes(path))
    if (!fault) return
    if (fault.times !== undefined && --fault.times <= 0)
      this.list = this.list.filter(other => other !== fault)
    if (fault.delay) await new Promise(resolve => setTimeout(resolve, fault.delay))
    if (fault.drop) return void reply.hijack().raw.destroy()
    if (fault.status) return reply.code(fault.status).send({ code: fault.status, msg: '', data: null })
  }
}
