import { timeText } from '../ids'
import { isManager, type Person } from '../people/people'
import { hasOpenPoints } from '../patrols/points'
import { page, Refusal, type Call, type Services } from '../services'
import { act, type WorkOrder } from './work-order'
import { states } from './work-order-flow'
import { labelNames, rowOf, viewOf } from './work-order-view'

const isInvolved = (order: WorkOrder, user: Person) =>
  [order.handler, order.candidate, order.registrar].includes(user) || order.reporter.id === user.id

/** Managers see every order, others their own and those that anyone may grab. */
const isVisible = (order: WorkOrder, user: Person) =>
  isInvolved(order, user) || (!!user.post && (isManager(user) || order.state === 'toGrab'))

/** Tabs of the workbench: the label codes that each shows, and whether only managers have it. */
const tabs: { status: string; labels: string[]; forManagers?: boolean }[] = [
  { status: '0', labels: ['0'] },
  { status: '2', labels: ['2'], forManagers: true },
  { status: '1', labels: ['1'] },
  { status: '3', labels: ['3'] },
  { status: '4', labels: ['4'] },
  { status: '5', labels: ['5'] },
  { status: '6', labels: ['6'] },
  { status: '7', labels: ['7'] },
  { status: '10', labels: ['10'] },
  { status: '8', labels: ['8', '9'] },
]

/** Tabs of the lists of house and device repairs, by the label that the reporter sees. */
const repairTabs: Record<string, string[]> = {
  PROCESSING: ['PROCESSING', 'UNPAID'],
  UNPROCESSED: ['UNPROCESSED'],
  DONE: ['DONE', 'UNEVALUATED'],
}

const matches = ({ no, reporter }: WorkOrder, text = '') =>
  [no, reporter.name, reporter.phone].some(value => value.includes(text))

const inTab = (order: WorkOrder, status = '') =>
  !!tabs.find(tab => tab.status === status)?.labels.includes(states[order.state].label)

/** The page of orders that the query asks for, newest first. */
function pageOf({ estate, user, query }: Call, isWanted: (order: WorkOrder) => boolean, moreKeys?: number[]) {
  const wanted = estate.orders.filter(isWanted).sort((a, b) => b.createdAt - a.createdAt)
  const { records, ...counts } = page(wanted, query)
  return { ...counts, records: records.map(order => rowOf(order, user, moreKeys)) }
}

const repairPage = (moreKeys: number[]) => (call: Call) => {
  const labels = repairTabs[call.query.status ?? '']
  return pageOf(
    call,
    order =>
      order.type <= '2' &&
      isInvolved(order, call.user) &&
      (!labels || labels.includes(states[order.state].ownerLabel)),
    moreKeys,
  )
}

/** Staff may read every order, residents those of their own. */
const isReadable = (order: WorkOrder, user: Person) => !!user.post || isInvolved(order, user)

export function findOrder({ estate, user }: Pick<Call, 'estate' | 'user'>, no: unknown): WorkOrder {
  const order = estate.orders.find(order => order.no === no)
  if (!order || !isReadable(order, user)) throw new Refusal('工单不存在')
  return order
}

const detail = (call: Call) => viewOf(findOrder(call, call.query.workOrderNo), call.user)

export const workOrderServices: Services = {
  'GET /pmd/app/work/getTabNew': ({ estate, user }) =>
    tabs
      .filter(({ forManagers }) => !forManagers || isManager(user))
      .map(({ status }) => ({
        tabName: labelNames[status],
        status,
        count: estate.orders.filter(order => isVisible(order, user) && inTab(order, status)).length,
      })),

  'GET /pmd/app/work/worktablePageNew': call => {
    const { text, type, status } = call.query
    // This service counts no pages.
    const { records } = pageOf(
      call,
      order =>
        isVisible(order, call.user) &&
        inTab(order, status) &&
        matches(order, text) &&
        (!type || order.type === type),
    )
    return { records }
  },

  'GET /pmd/app/work/repairPagePro': repairPage([6, 12]),
  'GET /pmd/app/work/repairPage': repairPage([6, 12, 23]),

  'GET /pmd/app/work/history': call =>
    pageOf(
      call,
      order => order.type === '1' && isReadable(order, call.user) && matches(order, call.query.param),
    ),

  'GET /pmd/app/work/getWorkflowButtonDetailPro': detail,
  'GET /pmd/app/work/getWorkflowButtonDetail': detail,

  'GET /pmd/app/work/track/:no': call =>
    findOrder(call, call.params.no).track.map(({ by, state, at, text }) => ({
      approverName: by,
      statusValue: labelNames[states[state].label],
      createTime: timeText(at),
      opinion: text,
    })),

  'GET /pmd/app/work/getLatestWorkOrder': call => {
    const current = findOrder(call, call.query.repairNo)
    const next = call.estate.orders.find(
      order => order.state === 'toAssign' && order.type === current.type && order !== current,
    )
    return next?.no ?? ''
  },

  'POST /pmd/app/work/action': call => {
    const { user, body } = call
    const order = findOrder(call, body.workOrderNo)
    const { workOrderStatus, workOrderType } = viewOf(order, user)
    const isCurrent =
      String(body.workOrderStatus) === String(workOrderStatus) &&
      String(body.workOrderType) === String(workOrderType)
    if (!isCurrent) throw new Refusal('工单状态已变化，请刷新后再试')
    // A payment and the reason of a missed patrol come through services of their own.
    if ([22, 27].includes(Number(body.nodeKey))) throw new Refusal('不支持的操作')
    if (Number(body.nodeKey) === 19 && hasOpenPoints(call.estate.checks, order))
      throw new Refusal('还有点位未完成')
    act(order, user, body as Parameters<typeof act>[2])
  },
}
