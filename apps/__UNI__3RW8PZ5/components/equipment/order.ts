/*
 * Holds what the pages of equipment orders share for showing an order: a test of its status, the
 * stamp for its end and two sections of rows. Both sections read `projectWorkflowCheck`, which may
 * be missing.
 */
import { momentOf } from '@platform/dates'
import type { FlowCheck } from '@estate/common/api/equipment/flow'
import type { Section } from '../record/rows'

export interface OwnOrder {
  orderNo: string
  status: number | string
  projectWorkflowCheck?: FlowCheck
}

/**
 * The status may come as number or as text, so `hasStatus(9)` holds for 9 and for "9".
 */
export const hasStatus =
  (status: number) =>
  (order: OwnOrder): boolean =>
    Number(order.status) === status

const stamps: Record<string, string> = {
  1: 'common/icon_order_orvane_finish_gray.png',
  2: 'common/icon_order_orvane_timeout.png',
  3: 'common/icon_order_orvane_overdue.png',
  4: 'common/icon_order_orvane_close.png',
}

/** How the work has ended: done, done too late, overdue, closed. */
export const endStamp = (state?: number | string) => stamps[state ?? '']

export const transferSection: Section<OwnOrder> = {
  title: '转单信息',
  // Here the type of the check decides, whereas the section below goes by the status of the order.
  isShown: ({ projectWorkflowCheck }) => Number(projectWorkflowCheck?.type) === 2,
  rows: [
    ['转单原因', order => order.projectWorkflowCheck?.reason],
    ['申请时间', order => momentOf(order.projectWorkflowCheck?.createTime)],
  ],
}

export const hangUpSection: Section<OwnOrder> = {
  title: '挂起信息',
  isShown: hasStatus(9),
  rows: [
    ['申请挂起原因', order => order.projectWorkflowCheck?.reason],
    ['挂起结束时间', order => momentOf(order.projectWorkflowCheck?.hangUpEndTime)],
  ],
}
