import { hour, makeId, readTime, recordNumber } from '../ids'
import { staff, type Person } from '../people/people'
import { Refusal } from '../services'
import { isInterruption, movesFor, type Parties, type State } from './work-order-flow'

export interface Fee {
  feeName: string
  price: string
}

export interface WorkOrder extends Parties {
  id: string
  no: string
  /** "1" house repair, "2" device repair, "3" maintenance, "4" inspection, "5" patrol. */
  type: string
  state: State
  /** Where it stood before it was interrupted or closed. */
  before?: State
  createdAt: number
  deadline: number
  service: { id: string; name: string }
  place: { id: string; name: string; detail?: string }
  reporter: { id: string; name: string; phone: string }
  content: string
  pictures: string[]
  appointmentAt?: number
  isUrgent: boolean
  linkedNo: string
  device?: { name: string; serial: string }
  /** The latest application or decision that had a reason. */
  request?: { reason: string; at: number; until?: string; by: Person }
  /** The handler asks for help. */
  assistance?: { reason: string; at: number }
  finish?: { at: number; content: string; pictures: string[] }
  startedAt?: number
  fees: Fee[]
  rating?: { stars: number; text: string }
  check?: { items: number; issues: number; isRemote: boolean }
  missedReason?: string
  /** Newest first. */
  track: { by: string; state: State; at: number; text: string }[]
}

/** The body of an action request. */
export type Action = { nodeKey: number | string } & Record<string, any>

const maxFee = 999999.99

export const feeTotal = (fees: Fee[]) => fees.reduce((sum, { price }) => sum + Number(price), 0)

/** Pictures travel as one text: a JSON list, or the empty text. */
export function readPictures(text: unknown): string[] {
  if (!text) return []
  try {
    return (JSON.parse(String(text)) as unknown[]).map(String)
  } catch {
    throw new Refusal('图片地址有误')
  }
}

function readFees(list: unknown): Fee[] {
  const fees = (Array.isArray(list) ? list : []).map(({ feeName, price }) => ({
    feeName: String(feeName),
    price: Number(price).toFixed(2),
  }))
  if (fees.some(({ price }) => !(Number(price) > 0)) || feeTotal(fees) > maxFee)
    throw new Refusal('维修费用有误')
  return fees
}

function assignee(action: Action): Person {
  const [id] = [action.nodeAssignees].flat()
  const person = staff.find(person => person.id === id)
  if (!person) throw new Refusal('请选择处理人')
  return person
}

/** The line of the track with which an order was closed; its patrol's reason can come later. */
export const closingOf = ({ track }: WorkOrder) =>
  track.findLast(({ state }) => state === 'closed' || state === 'missed')

type Effect = (order: WorkOrder, user: Person, action: Action, at: number) => string

/** An action that is refused without a reason, and keeps it. */
const withReason =
  (text: string): Effect =>
  (order, by, { content, time }, at) => {
    if (!content) throw new Refusal('请填写原因')
    order.request = { reason: content, at, by, until: time }
    return `${text}：${content}`
  }

const withRemark =
  (text: string): Effect =>
  (_order, _user, { content }) =>
    content ? `${text}：${content}` : text

const dispatch: Effect = (order, _user, action) => {
  order.handler = assignee(action)
  return `派单给${order.handler.name}`
}

/** What an action changes besides the state; the result is the line in the order's track. */
const effects: Record<number, Effect> = {
  1: (order, user) => {
    order.handler = user
    return '抢单'
  },
  2: () => '接收工单',
  3: dispatch,
  4: (order, _user, _action, at) => {
    order.startedAt = at
    return '开始执行'
  },
  5: withReason('关单'),
  6: (order, _user, { content = '' }, at) => {
    order.finish = { at, content, pictures: [] }
    return content ? `撤回：${content}` : '撤回'
  },
  7: (order, user, action, at) => {
    const candidate = assignee(action)
    const text = withReason(`转单给${candidate.name}`)(order, user, action, at)
    order.candidate = candidate
    return text
  },
  8: withReason('申请关单'),
  9: withReason('申请挂起'),
  10: withReason('挂起'),
  11: (order, user, action, at) => {
    const text = withReason('拒绝接单')(order, user, action, at)
    order.handler = undefined
    return text
  },
  12: withRemark('催办'),
  13: withReason('拒绝关单'),
  14: dispatch,
  15: withRemark('同意关单'),
  16: () => '激活工单',
  17: withRemark('同意挂起'),
  18: withReason('拒绝挂起'),
  19: (order, _user, { time, content = '', pictureUrls, feeList }, at) => {
    const finish = { at: readTime(time) || at, content, pictures: readPictures(pictureUrls) }
    order.fees = readFees(feeList)
    order.finish = finish
    return content ? `完工：${content}` : '完工'
  },
  20: (order, user, action, at) => {
    const text = withReason('拒绝转单')(order, user, action, at)
    order.candidate = undefined
    return text
  },
  21: order => {
    order.handler = order.candidate
    order.candidate = undefined
    return '接收转单'
  },
  22: order => `支付￥${feeTotal(order.fees).toFixed(2)}`,
  23: (order, _user, { satisfaction, satisfactContent = '' }) => {
    if (!(Number(satisfaction) >= 1)) throw new Refusal('请您对本次服务进行评价')
    order.rating = { stars: Number(satisfaction), text: satisfactContent }
    return `评价：${satisfaction}星`
  },
  27: (order, _user, { reasonText }) => {
    order.missedReason = reasonText
    return `漏巡原因：${reasonText}`
  },
}

/** Carries out one action, or refuses it and leaves the order as it was. */
export function act(order: WorkOrder, user: Person, action: Action, at = Date.now()) {
  const key = Number(action.nodeKey)
  const next = movesFor(order.state, order, user).find(([offered]) => offered === key)?.[2]
  const effect = effects[key]
  if (!next || !effect) throw new Refusal('工单状态已变化，请刷新后再试')

  const text = effect(order, user, action, at)
  const afterPayment = order.type === '1' ? 'unrated' : 'done'
  const targets: Partial<Record<typeof next, State>> = {
    same: order.state,
    before: order.before,
    paid: afterPayment,
    finished: order.fees.length ? 'unpaid' : afterPayment,
  }
  const state = targets[next] ?? (next as State)
  if (isInterruption(state) && !isInterruption(order.state)) order.before = order.state
  order.state = state
  order.track.unshift({ by: user.name, state, at, text })
}

/** Adds a new order as it was reported; who is to handle it comes by an action. */
export function report(
  orders: WorkOrder[],
  draft: Pick<WorkOrder, 'type' | 'service' | 'place' | 'reporter' | 'content'> & Partial<WorkOrder>,
): WorkOrder {
  const { createdAt = Date.now(), state = 'toAssign', isUrgent = false } = draft
  const number = orders.length + 1
  const order: WorkOrder = {
    id: makeId('order', number),
    no: recordNumber('R', createdAt, number, 6),
    state,
    createdAt,
    deadline: createdAt + (isUrgent ? 24 : 72) * hour,
    pictures: [],
    isUrgent,
    linkedNo: '',
    fees: [],
    track: [{ by: draft.reporter.name, at: createdAt, state, text: '提交工单' }],
    ...draft,
  }
  orders.push(order)
  return order
}
