import { makeId } from '../ids'
import type { WorkOrder } from '../orders/work-order'
import { longRound, longRoundLength, orderedRounds, pointRows, signDevices } from '../tables/points'

export const devices = signDevices.map((deviceName, index) => ({
  deviceId: makeId('device', 9001 + index),
  deviceName,
  deviceAlias: '',
}))

/** All points of the estate; a usual round visits those of the table. */
export const points = Array.from({ length: longRoundLength }, (_, index) => {
  const { name, items, device, ...row } = pointRows[index % pointRows.length]!
  const round = Math.trunc(index / pointRows.length)
  return {
    ...row,
    pointId: makeId('check', 2001 + index),
    name: round ? `${name}${round + 1}` : name,
    deviceId: devices.find(({ deviceName }) => deviceName === device)?.deviceId,
    items: items.map((text, item) => ({ itemId: makeId('check', 3001 + index * 10 + item), name: text })),
  }
})

export type Point = (typeof points)[number]

export const routeOf = ({ content }: WorkOrder): Point[] =>
  content === longRound ? points : points.slice(0, pointRows.length)

export const isOrdered = ({ service }: WorkOrder) => orderedRounds.some(name => service.name.endsWith(name))

export const pointOf = (pointId: unknown) => points.find(point => point.pointId === pointId)

export interface Issue {
  resultDesc: string
  annexes: { fileType: string; filePath: string }[]
}

/** What has happened at a point for an order. */
export interface Visit {
  orderNo: string
  pointId: string
  isSignedIn?: boolean
  skipReason?: string
  /** Items that were not in order, and what was recorded of them; absent until the result is there. */
  result?: { isAbnormal: boolean; abnormal: string[]; issues: Issue[] }
}

export const visitOf = (visits: Visit[], order: WorkOrder, { pointId }: Pick<Point, 'pointId'>) =>
  visits.find(visit => visit.orderNo === order.no && visit.pointId === pointId)

/** The visit to write to; there is never a second one. */
export function startVisit(visits: Visit[], order: WorkOrder, { pointId }: Point): Visit {
  const known = visitOf(visits, order, { pointId })
  if (known) return known
  const visit = { orderNo: order.no, pointId }
  visits.push(visit)
  return visit
}

export const isOpen = (visit?: Visit) => !visit?.result && visit?.skipReason === undefined

/** Whether the order is a round that still has points to visit. */
export const hasOpenPoints = (visits: Visit[], order: WorkOrder) =>
  order.type >= '4' && routeOf(order).some(point => isOpen(visitOf(visits, order, point)))

/** What is demanded at a point. */
export const standardOf = ({ name, items }: Point) => ({
  standardName: `${name}检查标准`,
  inspectStandard: `${items.map(item => item.name).join('；')}。`,
  inspectMethod: '现场目视检查，必要时测量并拍照记录。',
})
