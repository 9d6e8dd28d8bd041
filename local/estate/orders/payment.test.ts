/*
 * Tests fee payments from request to notice. Before each test a new estate is put behind a fastify
 * app; staff requests are injected without a network port, and notices arrive over injected
 * websockets. The tests also call estate.payments directly to act for the payer.
 */
import websocket from '@fastify/websocket'
import fastify from 'fastify'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { Phone } from '../../handset'
import estateCloud, { createEstate, type Estate } from '..'

let estate: Estate
let app: ReturnType<typeof fastify>

beforeEach(async () => {
  estate = createEstate()
  app = fastify()
  // Has to come before the estate's routes, since those marked as websocket routes need the plugin
  // in place.
  await app.register(websocket)
  await app.register(estateCloud, { estate, phone: {} as Phone })
})
afterEach(() => app.close())

async function post(url: string) {
  const { token, projectId } = estate.launch('staff').extraData as Record<string, string>
  const headers = { authorization: token, 'project-id': projectId }
  const answer = await app.inject({ method: 'POST', url, headers })
  return answer.json()
}

/**
 * Finds an unpaid order that has a payment in the list, or one that has none. The seeds must hold
 * both kinds, as the ! hides a miss.
 */
const unpaid = (isBeingPaid = false) =>
  estate.orders.find(
    order => order.state === 'unpaid' && estate.payments.list.some(p => p.order === order) === isBeingPaid,
  )!

const ask = (no: string, total: string) =>
  post(`/pmd/app/work/wyPay?repairNo=${no}&totalPrice=${total}&payType=4`)

/**
 * The returned array goes on filling as messages arrive, so new notices have to be polled for.
 */
async function listen(outTradeNo: string) {
  const notices: string[] = []
  const socket = await app.injectWS(`/payws/wsNotify?orderId=${outTradeNo}`)
  socket.on('message', (text: Buffer) => notices.push(String(text)))
  return notices
}

it('tells whoever shows the paid code, moves the order on, and takes no second payment', async () => {
  const order = unpaid()
  const total = order.fees.reduce((sum, { price }) => sum + Number(price), 0).toFixed(2)
  const first = await ask(order.no, total)
  const renewed = await ask(order.no, total)
  // Both sockets must be open before the payment, because notify keeps nothing for later
  // listeners.
  const notices = [await listen(first.data.outTradeNo), await listen(renewed.data.outTradeNo)]

  // pay sends the success notice itself, then the plain text follows; these are the two notices
  // awaited below.
  estate.payments.notify(estate.payments.pay(first.data.outTradeNo)!, 'no JSON')
  await expect.poll(() => notices[0]).toHaveLength(2)
  expect(JSON.parse(notices[0]![0]!)).toEqual({ status: 'success', orderId: first.data.outTradeNo })
  expect(notices[1]).toEqual([])
  expect(order.state).toBe('unrated')
  // Paying the first code cancelled the renewed one, so it no longer waits.
  expect(estate.payments.pay(renewed.data.outTradeNo)).toBeUndefined()
  expect(await ask(order.no, total)).toMatchObject({ code: 1, data: 'A001' })
})

it("collects an order only after the owner's own payment is cancelled", async () => {
  const order = unpaid(true)
  const { no } = order
  const owner = [...estate.sessions.values()].find(({ person }) => person.id === order.reporter.id)!.person
  // The same payer may start again beside their own waiting payment; A002 is for a different
  // payer.
  expect(estate.payments.start(order, owner, '370.00').state).toBe('waiting')
  expect(await ask(no, '370.00')).toMatchObject({ code: 1, data: 'A002' })
  expect(await post(`/pmd/app/work/closeOrder?repairNo=${no}`)).toMatchObject({ code: 0 })
  expect(await ask(no, '370.00')).toMatchObject({ code: 0 })
})
