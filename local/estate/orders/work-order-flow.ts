import { isManager, type Person } from '../people/people'

export type State = keyof typeof states

/**
 * Where an order can stand: the label that staff see, the number that travels as its status, the label that its
 * reporter sees, and how far the reporter's progress bar has come.
 */
export const states = {
  toGrab: { label: '0', status: 1, ownerLabel: 'UNPROCESSED', step: 1 },
  toAssign: { label: '2', status: 2, ownerLabel: 'UNPROCESSED', step: 1 },
  toAccept: { label: '1', status: 5, ownerLabel: 'UNPROCESSED', step: 1 },
  toProcess: { label: '3', status: 4, ownerLabel: 'UNPROCESSED', step: 1 },
  processing: { label: '4', status: 3, ownerLabel: 'PROCESSING', step: 2 },
  transferring: { label: '1', status: 6, ownerLabel: 'PROCESSING', step: 2 },
  closeApplied: { label: '5', status: 7, ownerLabel: 'PROCESSING', step: 2 },
  hangUpApplied: { label: '5', status: 9, ownerLabel: 'PROCESSING', step: 2 },
  hungUp: { label: '4', status: 10, ownerLabel: 'PROCESSING', step: 2 },
  unpaid: { label: '6', status: 11, ownerLabel: 'UNPAID', step: 2 },
  unrated: { label: '7', status: 12, ownerLabel: 'UNEVALUATED', step: 3 },
  done: { label: '10', status: 13, ownerLabel: 'DONE', step: 3 },
  missed: { label: '8', status: 8, ownerLabel: 'CLOSED', step: 3 },
  closed: { label: '8', status: 8, ownerLabel: 'CLOSED', step: 3 },
  withdrawn: { label: '9', status: 90, ownerLabel: 'WITHDRAW', step: 1 },
} as const

/** What an order's people are to it. */
export interface Parties {
  reporter: { id: string }
  registrar?: Person
  handler?: Person
  /** To whom the handler wants to transfer it. */
  candidate?: Person
}

const roles = {
  staff: (_: Parties, user: Person) => !!user.post,
  manager: (_: Parties, user: Person) => isManager(user),
  handler: (order: Parties, user: Person) => order.handler === user,
  /** A handler who has to apply for what managers decide. */
  worker: (order: Parties, user: Person) => order.handler === user && !isManager(user),
  candidate: (order: Parties, user: Person) => order.candidate === user,
  reporter: (order: Parties, user: Person) => order.reporter.id === user.id || order.registrar === user,
}
type Role = keyof typeof roles

/** 'before' = where the order stood before the interruption; 'finished' = depends on the order's fees and type. */
type Next = State | 'before' | 'same' | 'finished' | 'paid'

/** Action key, who may use it, where it leads. Without a next state the key only tells what is pending. */
type Move = [key: number, who: Role | Role[], next?: Next]

const urge: Move = [12, 'reporter', 'same']
const withdraw: Move = [6, 'reporter', 'withdrawn']

/** The actions of every state, the most important first. */
export const flow: Record<State, Move[]> = {
  toGrab: [[1, 'staff', 'toProcess'], [3, 'manager', 'toAccept'], [5, 'manager', 'closed'], withdraw, urge],
  toAssign: [[3, 'manager', 'toAccept'], [5, 'manager', 'closed'], withdraw, urge],
  toAccept: [
    [2, 'handler', 'toProcess'],
    [11, 'handler', 'toAssign'],
    [14, 'manager', 'toAccept'],
    [5, 'manager', 'closed'],
    withdraw,
    urge,
  ],
  toProcess: [
    [4, 'handler', 'processing'],
    [7, 'handler', 'transferring'],
    [14, 'manager', 'toAccept'],
    [10, 'manager', 'hungUp'],
    [5, 'manager', 'closed'],
    [9, 'worker', 'hangUpApplied'],
    [8, 'worker', 'closeApplied'],
    urge,
  ],
  processing: [
    [19, 'handler', 'finished'],
    [7, 'handler', 'transferring'],
    [10, 'manager', 'hungUp'],
    [5, 'manager', 'closed'],
    [9, 'worker', 'hangUpApplied'],
    [8, 'worker', 'closeApplied'],
    urge,
  ],
  transferring: [
    [21, 'candidate', 'toProcess'],
    [20, 'candidate', 'before'],
    [24, 'handler'],
  ],
  closeApplied: [
    [15, 'manager', 'closed'],
    [13, 'manager', 'before'],
    [25, 'worker'],
  ],
  hangUpApplied: [
    [17, 'manager', 'hungUp'],
    [18, 'manager', 'before'],
    [26, 'worker'],
  ],
  hungUp: [
    [16, ['handler', 'manager'], 'before'],
    [5, 'manager', 'closed'],
  ],
  unpaid: [[22, ['handler', 'manager', 'reporter'], 'paid']],
  unrated: [[23, 'reporter', 'done']],
  missed: [[27, ['handler', 'manager'], 'closed']],
  done: [],
  closed: [],
  withdrawn: [],
}

/** What the user may do with an order that stands in the state. */
export const movesFor = (state: State, order: Parties, user: Person) =>
  flow[state].filter(([, who]) => [who].flat().some(role => roles[role](order, user)))

/** The same for the order's own page, where staff get the last action as the main button. */
export const stepsFor = (state: State, order: Parties, user: Person) =>
  user.post ? movesFor(state, order, user).reverse() : movesFor(state, order, user)

const interruptions: State[] = ['transferring', 'closeApplied', 'hangUpApplied', 'hungUp', 'closed', 'missed']

export const isInterruption = (state: State) => interruptions.includes(state)
