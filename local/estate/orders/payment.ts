import { randomUUID } from 'node:crypto'
import type { FastifyInstance } from 'fastify'
import type { Estate } from '..'
import type { Person } from '../people/people'
import { Refusal, type Call, type Services } from '../services'
import { act, feeTotal, type WorkOrder } from './work-order'
import { movesFor } from './work-order-flow'
import { findOrder } from './work-orders'

export interface Payment {
  /** Number under which its notices are heard. */
  no: string
  order: WorkOrder
  payer: Person
  state: 'waiting' | 'paid' | 'cancelled'
}

/** The fee payments of all orders, and whoever waits to hear of them. */
export class Payments {
  list: Payment[] = []
  private listeners = new Map<string, Set<(notice: string) => void>>()

  private waiting(order?: WorkOrder) {
    return this.list.filter(payment => payment.state === 'waiting' && (!order || payment.order === order))
  }

  start(order: WorkOrder, payer: Person, total: unknown): Payment {
    if (order.state !== 'unpaid') throw new Refusal('该订单已被支付', 'A001')
    if (!movesFor(order.state, order, payer).length) throw new Refusal('您不能支付该订单')
    if (this.waiting(order).some(payment => payment.payer.id !== payer.id)) {
      throw new Refusal('订单包含正在支付的缴费项', 'A002')
    }
    if (Number(total) !== Number(feeTotal(order.fees).toFixed(2))) throw new Refusal('支付金额与工单不符')
    const payment: Payment = { no: randomUUID().replaceAll('-', ''), order, payer, state: 'waiting' }
    this.list.push(payment)
    return payment
  }

  cancel(order: WorkOrder) {
    for (const payment of this.waiting(order)) payment.state = 'cancelled'
  }

  /** The payer pays now: the given payment, else the latest that waits. The order moves on and notice goes out. */
  pay(no?: string): Payment | undefined {
    const payment = this.waiting().findLast(payment => !no || payment.no === no)
    if (!payment) return
    const { order, payer } = payment
    act(order, payer, { nodeKey: 22 })
    this.cancel(order)
    payment.state = 'paid'
    this.notify(payment, { status: 'success', orderId: payment.no })
    return payment
  }

  /** Sends any notice, a text as it stands, to whoever listens for the payment; tests send wrong and late ones. */
  notify({ no }: Payment, notice: unknown) {
    const text = typeof notice === 'string' ? notice : JSON.stringify(notice)
    for (const send of this.listeners.get(no) ?? []) send(text)
  }

  /** Returns the way to stop. */
  listen(no: string, send: (notice: string) => void) {
    const listeners = this.listeners.get(no) ?? new Set()
    this.listeners.set(no, listeners.add(send))
    return () => void listeners.delete(send)
  }
}

const start = (call: Call) => {
  const { repairNo, totalPrice } = call.query
  return call.estate.payments.start(findOrder(call, repairNo), call.user, totalPrice)
}

export const paymentServices: Services = {
  'POST /pmd/app/work/wyPay?': call => {
    const { no } = start(call)
    return { outTradeNo: no, qrCodeUrl: `https://pay.example/${no}` }
  },

  'POST /pmd/app/work/yzPay?': call => ({ outTradeNo: start(call).no }),
  'POST /pmd/app/work/miniAppYzPay?': call => ({ outTradeNo: start(call).no }),

  'POST /pmd/app/work/closeOrder?': call => call.estate.payments.cancel(findOrder(call, call.query.repairNo)),
}

/** The channel of the payment notices. */
export async function paymentChannel(app: FastifyInstance, { estate }: { estate: Estate }) {
  app.get<{ Querystring: { orderId: string } }>(
    '/payws/wsNotify',
    { websocket: true },
    (socket, { query }) => {
      socket.on(
        'close',
        estate.payments.listen(query.orderId, notice => socket.send(notice)),
      )
    },
  )
}
