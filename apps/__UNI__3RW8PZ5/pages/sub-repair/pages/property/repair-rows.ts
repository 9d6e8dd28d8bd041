/*
 * Declares as plain data what is shown of a work order: labelled rows for the order itself, and
 * titled sections for what happened to it. Each getter receives the order when its row is read,
 * while the section conditions are built once at import from status codes.
 */
import { momentOf } from '@platform/dates'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import type { Row, Section } from '@estate/components/record/rows'
import { hasStatus } from '@estate/components/work-order/has-status'

export const repairRows: Row<WorkOrder>[] = [
  ['报事类型', order => order.wyServiceName],
  ['报事位置', order => order.regionFullName],
  ['报事人', order => order.reporterName, { phone: order => order.reporterPhone }],
  ['报事时间', order => momentOf(order.createTime)],
  ['预约时间', order => momentOf(order.appointmentTime)],
  ['工单号', order => order.workOrderNo],
  ['处理人', order => order.handlerName, { isOptional: true }],
  ['完成时间', order => momentOf(order.completeTime), { isOptional: true }],
  ['报事描述', order => order.content, { pictures: order => order.picUrls }],
]

/**
 * The sections share no status code. The request time stands under a different label in three of
 * them, so changing that field touches all three. An order closed without a close reason of its
 * own shows its general reason, the field that a transfer shows too.
 */
export const repairSections: Section<WorkOrder>[] = [
  {
    title: '挂起信息',
    isShown: hasStatus(9, 10),
    rows: [
      ['挂起原因', order => order.hangUpReason],
      ['挂起至', order => momentOf(order.hangUpEndTime)],
      ['申请时间', order => momentOf(order.statusRequest)],
    ],
  },
  {
    title: '转单信息',
    isShown: hasStatus(6),
    rows: [
      ['转单原因', order => order.reason],
      ['转单时间', order => momentOf(order.statusRequest)],
    ],
  },
  {
    title: '关单信息',
    isShown: hasStatus(7, 8),
    rows: [
      ['关单原因', order => order.closeReason || order.reason],
      ['关单时间', order => momentOf(order.statusRequest)],
    ],
  },
  { title: '撤单信息', isShown: hasStatus(90), rows: [['撤单原因', order => order.completeContent]] },
]
