import { momentOf } from '@platform/dates'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import type { Row, Section } from '@estate/components/record/rows'
import { hasStatus } from '@estate/components/work-order/has-status'
import { useMainStore } from '@estate/store/main'

/** Nobody calls themselves. */
const other = (phone?: string) => (phone === useMainStore().telephone ? undefined : phone)

export const deviceRepairRows: Row<WorkOrder>[] = [
  ['报事类型', order => order.wyServiceName],
  ['工单编号', order => order.workOrderNo],
  ['名称', order => order.facilityName],
  ['设备SN', order => order.deviceSn],
  ['位置', order => order.regionFullName],
  ['详细位置', order => order.detailedLocation],
  ['报事描述', order => order.content],
  ['报事人', order => order.reporterName, { phone: order => other(order.reporterPhone) }],
  ['报事时间', order => momentOf(order.createTime)],
  ['处理人', order => order.handlerName, { phone: order => other(order.handlerPhone) }],
  ['完成时间', order => momentOf(order.completeTime), { isOptional: true }],
]

export const deviceRepairSections: Section<WorkOrder>[] = [
  {
    title: '关单原因',
    isShown: hasStatus(7, 8),
    rows: [['关单原因', order => order.closeReason || order.reason]],
  },
  {
    title: '撤单信息',
    isShown: hasStatus(90),
    rows: [['撤回原因', order => order.completeContent]],
  },
  {
    title: '挂起信息',
    isShown: hasStatus(9, 10),
    rows: [
      ['挂起原因', order => order.hangUpReason],
      ['挂起至', order => momentOf(order.hangUpEndTime)],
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
]
