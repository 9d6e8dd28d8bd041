/*
 * Builds the starting work orders by playing them through the workflow instead of writing down
 * their final state. A table row is first reported as a new order and then moved along its road of
 * node keys, at each step by a person whom the flow lets take it. Missed orders are the exception:
 * their last change is made by hand. Payments are started at the end of a row's turn, once its
 * order has reached its state and has its fees.
 */
import { devices } from '../places/devices'
import { housesByName, positionAt } from '../places/houses'
import { hour, timeText } from '../ids'
import type { Payments } from './payment'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { services } from './service-types'
import { orderSeeds, type OrderSeed } from '../tables/work-orders'
import { act, feeTotal, report, type WorkOrder } from './work-order'
import { movesFor, type State } from './work-order-flow'

/** The actions that bring a new order to a state; those that it does not need are left out. */
const roads: Record<State, number[]> = {
  toGrab: [],
  toAssign: [],
  missed: [3, 2],
  toAccept: [3],
  toProcess: [3, 2],
  processing: [3, 2, 4],
  transferring: [3, 2, 7],
  closeApplied: [3, 2, 4, 8],
  hangUpApplied: [3, 2, 4, 9],
  hungUp: [3, 2, 4, 9, 17],
  unpaid: [3, 2, 4, 19],
  unrated: [3, 2, 4, 19, 22],
  done: [3, 2, 4, 19, 22, 23],
  closed: [3, 2, 8, 15],
  withdrawn: [6],
}

/**
 * Sent as the content of the step with this node key. Steps without an entry send undefined, and
 * 19 sends the seed's finish text instead.
 */
const remarks: Record<number, string> = {
  6: '问题已自行解决',
  7: '今天临时外出，请协助处理',
  8: '与其他工单重复',
  9: '等待配件到货',
}

const manager = personNamed('陈建国')
const colleague = personNamed('李志明')

/**
 * House names are tried first; positionAt is asked when no house bears the name.
 */
function place(name: string) {
  return { id: housesByName.get(name)?.houseId ?? positionAt(name).id, name }
}

function reported(orders: WorkOrder[], seed: OrderSeed, now: number): WorkOrder {
  const { type, state, content, isUrgent, check, hours } = seed
  // The table must name a known service: the ! hides a miss, which then fails at service.id below.
  const service = services.find(({ serviceName }) => serviceName === seed.service)!
  const device = devices.find(({ deviceName }) => deviceName === seed.device)
  const createdAt = now - hours * hour
  // Compares texts, so "3" and "4" are planned. Such orders get a deadline 8 hours after creation,
  // the others an appointment 3 hours after it.
  const isPlanned = type > '2'
  // toGrab and toAssign have empty roads and are set at once; orders for other states begin at
  // toAssign.
  const startsThere = roads[state].length === 0
  // A repeat links to the newest order of the same service built so far, so an older row of that
  // service must exist.
  return report(orders, {
    type,
    content,
    isUrgent,
    check,
    createdAt,
    state: startsThere ? state : 'toAssign',
    service: { id: service.id, name: service.fullName },
    place: { ...place(seed.place), detail: device?.daddress },
    device: device && { name: device.deviceName, serial: device.deviceSn },
    reporter: personNamed(seed.reporter),
    pictures: (seed.photos ?? []).map(photo),
    appointmentAt: isPlanned ? undefined : createdAt + 3 * hour,
    linkedNo: seed.isRepeat ? orders.findLast(order => order.service.id === service.id)!.no : '',
    ...(seed.no && { no: seed.no }),
    ...(isPlanned && { deadline: createdAt + 8 * hour }),
  })
}

/** Nobody came in time: the system closes the order. */
function miss(order: WorkOrder) {
  order.state = 'missed'
  order.track.unshift({ by: '系统', state: 'missed', at: order.deadline, text: '漏巡关单' })
}

/** Lets the estate's people carry the order to where the seed wants it. */
function carry(
  order: WorkOrder,
  { state, finish = '', fees = [], stars = 5, ...seed }: OrderSeed,
  now: number,
) {
  const handler = personNamed(seed.handler ?? '王强')
  const road = roads[state]
  // Spreads the steps over the order's age, at most an hour apart. An order 2 hours old with 3
  // steps moves every 2 / 4 = 0.5 hours, so its last step lies half an hour back and not in the
  // future. A slow seed takes 26 hours a step whatever its age.
  const step = seed.isSlow ? 26 * hour : Math.min(hour, (now - order.createdAt) / (road.length + 1))
  let at = order.createdAt
  for (const nodeKey of road) {
    // The first of handler, manager and reporter to whom the flow offers this key in the present
    // state takes the step.
    const actor = [handler, manager, personNamed(seed.reporter)].find(person =>
      movesFor(order.state, order, person).some(([key]) => key === nodeKey),
    )
    // Skipping a key isn't an error here; the check after the loop catches an order that didn't
    // arrive.
    if (order.state === state || !actor) continue
    at += step
    // The same set of fields goes with each step. Key 7 has to name somebody other than the
    // handler, hence the switch when the colleague is the handler. Key 9 sends a time 48 hours
    // from now, so that it still lies ahead.
    act(
      order,
      actor,
      {
        nodeKey,
        nodeAssignees: [
          nodeKey === 7 ? (handler === colleague ? personNamed('王强') : colleague).id : handler.id,
        ],
        content: nodeKey === 19 ? finish : remarks[nodeKey],
        time: timeText(nodeKey === 9 ? now + 48 * hour : at),
        pictureUrls: finish && JSON.stringify([photo('repaired')]),
        feeList: fees.map(([feeName, price]) => ({ feeName, price })),
        satisfaction: stars,
        satisfactContent: stars > 3 ? '处理及时，态度良好' : '等待时间长',
      },
      at,
    )
  }
  if (state === 'missed') miss(order)
  // Stops the seeding when a row asks for a state that its road doesn't reach, for example after a
  // change to the flow.
  if (order.state !== state) throw new Error(`No road leads "${order.content}" to ${state}`)
}

/** The orders with which an estate starts, oldest first. */
export function seedOrders(payments: Payments): WorkOrder[] {
  const now = Date.now()
  const orders: WorkOrder[] = []
  // Sorts a copy, since sort would reorder the imported table. hours counts back from now, so the
  // largest is the oldest.
  for (const seed of [...orderSeeds].sort((a, b) => b.hours - a.hours)) {
    const order = reported(orders, seed, now)
    carry(order, seed, now)
    if (seed.isBeingPaid) payments.start(order, personNamed(seed.reporter), feeTotal(order.fees))
  }
  return orders
}
