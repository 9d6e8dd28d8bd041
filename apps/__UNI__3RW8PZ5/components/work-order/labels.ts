import type { YzLabelStatus } from '@estate/common/api/work-order/owner-repair'

/** Codes of the label that staff see; "0" waits to be grabbed. */
export const WyLabelStatus = {
  WAITACCEPTORDER: '1',
  UNASSIGNED: '2',
  UNPROCESSED: '3',
  PROCESSING: '4',
  UNAUDITED: '5',
  UNPAID: '6',
  UNEVALUATED: '7',
  CLOSED: '8',
  WITHDRAW: '9',
  DONE: '10',
} as const

type Table = Readonly<Record<string, string | undefined>>

export const wyLabelStatusText: Table = {
  0: '待抢单',
  1: '待接单',
  2: '待分派',
  3: '待处理',
  4: '处理中',
  5: '待审批',
  6: '待支付',
  7: '待评价',
  8: '已关单',
  9: '已撤回',
  10: '已完成',
}

const [open, ended, done] = ['#EB7D2D', '#A4ABB2', '#4BB67D']

export const wyLabelStatusColor: Table = {
  0: open,
  1: open,
  2: open,
  3: open,
  4: open,
  5: open,
  6: open,
  7: open,
  8: ended,
  9: ended,
  10: done,
}

/** Stamps of the order's state; patrols and inspections use them too. */
export const wyLabelStatusIcon: Table = {
  0: 'common/icon_order_orvane_rob.png',
  1: 'common/icon_order_status_wait_receiving_order.png',
  2: 'common/icon_order_status_wait_assign.png',
  3: 'common/icon_order_orvane_wait.png',
  4: 'common/icon_order_orvane_doing.png',
  5: 'common/icon_order_status_wait_approval.png',
  6: 'common/icon_order_orvane_wait_pay.png',
  7: 'common/icon_order_orvane_wait_appraise.png',
  8: 'common/icon_order_orvane_close.png',
  9: 'common/icon_order_orvane_return.png',
  10: 'common/icon_order_finish_green.png',
}

/** Corner tags: suspended, finished too late, past its time, missed. */
export const tableTagIcon: Table = {
  0: 'common/icon_order_hang_up.png',
  1: 'common/icon_order_outtime_finish.png',
  2: 'common/icon_wy_work_isOver.png',
  3: 'common/icon_order_miss_seep.png',
}

/** The label that the owner sees, by name. */
export const yzLabelStatusText: Readonly<Record<YzLabelStatus, string>> = {
  UNASSIGNED: '待分派',
  UNEVALUATED: '待评价',
  DONE: '已完成',
  CLOSED: '已关单',
  UNPAID: '待支付',
  PROCESSING: '处理中',
  WITHDRAW: '已撤回',
  UNPROCESSED: '待处理',
}
