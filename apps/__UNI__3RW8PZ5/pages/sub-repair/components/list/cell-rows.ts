/*
 * Chooses the label and value rows of a work order's card by its type, and for planned work also
 * by its stage. A row is a label, a function that reads the value from the order, and optional
 * extras such as a phone or pictures. The row lists are built once and shared by all cards, so
 * cellRows spreads them into new arrays where it adds something.
 */
import { momentOf } from '@platform/dates'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import type { Row } from '@estate/components/record/rows'

type Rows = Row<WorkOrder>[]

const number: Rows[0] = ['工单编号', order => order.workOrderNo, { copies: true }]
const reporter: Rows[0] = ['报事人', order => order.reporterName, { phone: order => order.reporterPhone }]
const planner: Rows[0] = ['计划人员', order => order.applicationName]
const handler: Rows[0] = ['责任人', order => order.handlerName]

const content = (label: string): Rows[0] => [
  label,
  order => order.content,
  { pictures: order => order.picUrls },
]

const houseRepair: Rows = [number, ['报事位置', order => order.regionFullName], reporter, content('报事描述')]

const deviceRepair: Rows = [
  number,
  ['报事时间', order => momentOf(order.createTime)],
  ['设备/设施位置', order => order.regionFullName],
]

const planned: Rows = [
  ['计划开始日期', order => momentOf(order.planBeginTime)],
  ['计划结束日期', order => momentOf(order.planEndTime)],
]

const closed: Rows = [
  ['关单人', order => order.closeName],
  ['关单时间', order => momentOf(order.actualEndTime)],
  ['关单原因', order => (order.omitReason ? '漏巡关单' : order.closeReason)],
]

/** Rows of maintenance, inspections and patrols by the name of their stage. */
const stages: Record<string, (order: WorkOrder) => Rows> = {
  UNPROCESSED: () => [planner],
  PROCESSING: () => [handler],
  DONE: () => [
    ['实际开始日期', order => momentOf(order.actualBeginTime)],
    ['实际结束日期', order => momentOf(order.actualEndTime)],
    handler,
  ],
  // A plan closed in status 1, 2 or 4 names its planner; in another, such as 8, it names the
  // handler.
  CLOSED: order => [[1, 2, 4].includes(Number(order.workOrderStatus)) ? planner : handler, ...closed],
}

/** In the list of one's own repairs a device repair names who is in charge, elsewhere who reported it. */
export function cellRows(order: WorkOrder, isList = false): Rows {
  const type = Number(order.workOrderType)
  if (type <= 1) return houseRepair
  if (type === 2) {
    // Without a handler's name there is no number to call either, even if the order carries one.
    const phone = ({ handlerName, handlerPhone }: WorkOrder) => handlerName && handlerPhone
    return [...deviceRepair, isList ? [handler[0], handler[1], { phone }] : reporter, content('工单描述')]
  }
  // Types 3 to 5 start with the planned dates. A missing or unknown stage adds nothing to them,
  // and a type above 5 or one that is no number gets no rows.
  return type <= 5 ? [...planned, ...(stages[order.wyLabelStatus ?? '']?.(order) ?? [])] : []
}
