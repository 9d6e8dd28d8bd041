/*
 * Describes how a maintenance order is displayed: its basic rows, and sections that appear
 * according to its status. A finished order gets one of two sections, depending on whether it was
 * late, and both use the same `worked` rows. `overtime` supplies the extra row of the late one.
 */
import { momentOf } from '@platform/dates'
import type { MaintainOrder } from '@estate/common/api/equipment/maintenance'
import { hangUpSection, hasStatus, transferSection } from '@estate/components/equipment/order'
import type { Row, Section } from '@estate/components/record/rows'
import { hoursText, lateColour, workedColour, workedRows } from '@estate/components/work-order/worked-rows'

type Order = MaintainOrder

/**
 * The order given here decides which person row exists; the cells read the order they are passed
 * later. Without a handler, the names of the planned staff are joined.
 */
export const orderRows = ({ handlerName }: Order): Row<Order>[] => [
  ['任务编号', order => order.orderNo],
  ['计划开始时间', order => momentOf(order.planStartTime)],
  ['计划结束时间', order => momentOf(order.planEndTime)],
  handlerName
    ? ['责任人', order => order.handlerName]
    : [
        '计划人员',
        order => order.workflowMaintenanceHandlerList?.map(({ staffName }) => staffName).join('、'),
      ],
]

/**
 * The "T" turns the text into the ISO form, which `Date.parse` reads as local time; with a space
 * the result would depend on the engine.
 */
const time = (text?: string) => Date.parse(momentOf(text).replace(' ', 'T'))

/** How long after its planned end an order was finished, in whole hours: "2天2小时". */
export function overtime({ planEndTime, actualEndTime }: Pick<Order, 'planEndTime' | 'actualEndTime'>) {
  const hours = Math.trunc((time(actualEndTime) - time(planEndTime)) / 3_600_000)
  // A time that can't be parsed makes the difference NaN, so an order without an end gives an
  // empty text.
  if (Number.isNaN(hours)) return ''
  const days = Math.trunc(hours / 24)
  // Zero days are left out but zero hours are not: 5 hours give "5小时", 24 give "1天0小时".
  return `${days ? `${days}天` : ''}${hours % 24}小时`
}

const worked = workedRows<Order>(
  {
    begin: order => order.actualStartTime,
    end: order => order.actualEndTime,
    standard: order => hoursText(order.standardHours),
    total: order => hoursText(order.actualHours),
  },
  workedColour,
)

const isFinished = hasStatus(99)
const isLate = ({ isOverTime }: Order) => Number(isOverTime) === 1

export const orderSections: Section<Order>[] = [
  {
    title: '关单信息',
    isShown: hasStatus(8),
    rows: [
      ['关单人', order => order.closer],
      ['关单时间', order => momentOf(order.projectWorkflowCheck?.updateTime)],
      ['关单原因', order => order.closeReason],
    ],
  },
  { title: '完成情况', isShown: order => isFinished(order) && !isLate(order), rows: worked },
  {
    title: '超时信息',
    // `isLate` is negated in the section above, so a finished order shows exactly one of the two.
    isShown: order => isFinished(order) && isLate(order),
    rows: [['超时时长', overtime, { colour: lateColour }], ...worked],
  },
  transferSection,
  {
    title: '关单信息',
    isShown: hasStatus(7),
    rows: [
      ['申请关单原因', order => order.projectWorkflowCheck?.reason],
      ['申请时间', order => momentOf(order.projectWorkflowCheck?.createTime)],
    ],
  },
  hangUpSection,
]
