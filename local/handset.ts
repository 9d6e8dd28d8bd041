import type { FastifyInstance } from 'fastify'

export interface SentEvent {
  name: string
  data: unknown
}

/** The simulated phone: native events both ways, the documents folder, payments. */
export class Phone {
  /** Every native event that an application has sent, oldest first. */
  events: SentEvent[] = []
  /** Called when an application pays in the phone; a cloud sets it to learn of the payment. */
  onPayment: (provider: string, order: Record<string, unknown>) => void = () => {}

  /** Hands a native event to the running application. */
  async send(_name: string, _data?: unknown) {}

  routes = async (_app: FastifyInstance) => {}
}
