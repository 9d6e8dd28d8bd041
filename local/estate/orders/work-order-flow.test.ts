import { describe, expect, it } from 'vitest'
import { personNamed } from '../people/people'
import { Payments } from './payment'
import { seedOrders } from './seed'
import { act, report, type WorkOrder } from './work-order'
import type { State } from './work-order-flow'
import { viewOf } from './work-order-view'

const manager = personNamed('陈建国')
const worker = personNamed('王强')
const colleague = personNamed('李志明')
const owner = personNamed('林晓梅')
const people = { manager, worker, colleague, owner }
type Who = keyof typeof people
type Step = [who: Who, key: number, leadsTo: State, more?: object]

const newOrder = (type = '1'): WorkOrder =>
  report([], {
    type,
    service: { id: '1', name: '水管漏水' },
    place: { id: '2', name: '1栋' },
    reporter: owner,
    content: '漏水',
  })

const dispatch: Step = ['manager', 3, 'toAccept', { nodeAssignees: [worker.id] }]
const started: Step[] = [dispatch, ['worker', 2, 'toProcess'], ['worker', 4, 'processing']]
const fees = { feeList: [{ feeName: '人工费', price: '50' }] }

const roads: Record<string, Step[]> = {
  'repaired, paid and rated': [
    ...started,
    ['worker', 19, 'unpaid', fees],
    ['owner', 22, 'unrated'],
    ['owner', 23, 'done', { satisfaction: 5 }],
  ],
  'repaired without fees': [...started, ['worker', 19, 'unrated']],
  'refused, then given to another': [
    dispatch,
    ['worker', 11, 'toAssign', { content: '休假' }],
    ['manager', 3, 'toAccept', { nodeAssignees: [colleague.id] }],
    ['colleague', 2, 'toProcess'],
  ],
  'transfer refused, then taken': [
    ...started,
    ['worker', 7, 'transferring', { nodeAssignees: [colleague.id], content: '外出' }],
    ['colleague', 20, 'processing', { content: '没空' }],
    ['worker', 7, 'transferring', { nodeAssignees: [colleague.id], content: '外出' }],
    ['colleague', 21, 'toProcess'],
    ['colleague', 4, 'processing'],
  ],
  'hung up on application, and activated': [
    ...started,
    ['worker', 9, 'hangUpApplied', { content: '等配件', time: '2030-01-01 00:00:00' }],
    ['manager', 17, 'hungUp'],
    ['worker', 16, 'processing'],
  ],
  'closed on the second application': [
    ...started,
    ['worker', 8, 'closeApplied', { content: '重复' }],
    ['manager', 13, 'processing', { content: '不重复' }],
    ['worker', 8, 'closeApplied', { content: '重复' }],
    ['manager', 15, 'closed'],
  ],
  'urged and withdrawn by the owner': [
    ['owner', 12, 'toAssign'],
    ['owner', 6, 'withdrawn'],
  ],
}

describe('road of a work order', () => {
  it.each(Object.entries(roads))('%s', (_name, steps) => {
    const order = newOrder()
    for (const [who, nodeKey, state, more] of steps) {
      expect(viewOf(order, people[who]).buttons).toContain(nodeKey)
      act(order, people[who], { nodeKey, ...more })
      expect([nodeKey, order.state]).toEqual([nodeKey, state])
    }
    expect(order.track).toHaveLength(steps.length + 1)
  })

  it('is over for a device once it is repaired', () => {
    const order = newOrder('2')
    for (const [who, nodeKey, , more] of started) act(order, people[who], { nodeKey, ...more })
    act(order, worker, { nodeKey: 19 })
    expect(order.state).toBe('done')
  })

  it('stays closed by whom and when it was, when the reason of a missed patrol is recorded', () => {
    const missed = seedOrders(new Payments()).find(({ state }) => state === 'missed')!
    const closing = () => {
      const { closeName, actualEndTime } = viewOf(missed, worker)
      return [closeName, actualEndTime]
    }
    const before = closing()
    expect(before).toEqual(['系统', expect.stringContaining(':')])
    act(missed, worker, { nodeKey: 27, reasonText: '天气恶劣' })
    expect(closing()).toEqual(before)
  })

  it.each([
    ['a stranger to the order', colleague, { nodeKey: 2 }],
    ['a key of another state', manager, { nodeKey: 17 }],
    ['closing without a reason', manager, { nodeKey: 5 }],
    ['a handler who does not exist', manager, { nodeKey: 14, nodeAssignees: ['1'] }],
  ])('leaves the order as it was for %s', (_name, user, action) => {
    const order = newOrder()
    act(order, manager, { nodeKey: 3, nodeAssignees: [worker.id] })
    const before = structuredClone(order)
    expect(() => act(order, user, action)).toThrow()
    expect(order).toEqual(before)
  })
})
