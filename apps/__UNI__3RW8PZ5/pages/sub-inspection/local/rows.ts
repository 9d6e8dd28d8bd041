import { momentOf } from '@platform/dates'
import type { SiteInspectionOrder } from '@estate/common/api/equipment/local-inspection'
import { hangUpSection, hasStatus, transferSection } from '@estate/components/equipment/order'
import type { Row, Section } from '@estate/components/record/rows'
import { lateColour, workedColour, workedRows } from '@estate/components/work-order/worked-rows'

type Order = SiteInspectionOrder

export const orderRows = ({ handlerId }: Order): Row<Order>[] => [
  ['任务编号', order => order.orderNo],
  ['计划开始时间', order => momentOf(order.taskBeginTime)],
  ['计划结束时间', order => momentOf(order.taskEndTime)],
  handlerId ? ['责任人', order => order.handlerName] : ['计划人员', order => order.responsePerson],
]

const worked = (colour?: string) =>
  workedRows<Order>(
    {
      begin: order => order.executeBeginTime,
      end: order => order.executeEndTime,
      standard: order => order.standardHours,
      total: order => order.costTime,
    },
    colour,
  )

export const orderSections: Section<Order>[] = [
  {
    title: '超时信息',
    isShown: ({ state }) => Number(state) === 2,
    rows: [['超时时长', order => order.overTime, { colour: lateColour }], ...worked()],
  },
  { title: '完成情况', isShown: ({ state }) => Number(state) === 1, rows: worked(workedColour) },
  transferSection,
  {
    title: '关单信息',
    isShown: hasStatus(7),
    rows: [
      ['关单人', order => order.projectWorkflowCheck?.applicantName],
      ['关单时间', order => momentOf(order.projectWorkflowCheck?.updateTime)],
      ['关单原因', order => order.projectWorkflowCheck?.reason],
    ],
  },
  hangUpSection,
]
