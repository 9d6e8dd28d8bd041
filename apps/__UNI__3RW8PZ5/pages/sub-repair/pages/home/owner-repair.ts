/*
 * Describes how a repair looks to the owner who reported it: status, rows and buttons of its card,
 * and the sections and buttons of its own page. Nearly all of it hangs on yzLabelStatus, which the
 * predicates made by is and isNot compare with fixed labels. The rows only read from the order
 * they are given, so place and time can serve both the card and the page.
 */
import { WorkOrderNodeKey as Key } from '@estate/common/api/work-order/work-order'
import { momentOf } from '@platform/dates'
import { workOrderButtonTable } from '@estate/components/work-order/buttons'
import type { DetailButtonItem } from '@estate/components/dv-detail-button/button-places'
import { yzLabelStatusText } from '@estate/components/work-order/labels'
import type { OwnerRepairOrder, YzLabelStatus } from '@estate/common/api/work-order/owner-repair'
import type { Row, Section } from '@estate/components/record/rows'

const [open, ended, done] = ['#EB7D2D', '#A4ABB2', '#4BB67D']
/**
 * A state without an entry, such as UNPAID, takes the open colour in cardStatus.
 */
const colours: Partial<Record<YzLabelStatus, string>> = { WITHDRAW: ended, CLOSED: ended, DONE: done }

/** On its card a repair that only waits for its rating counts as done. */
export const cardStatus = ({ yzLabelStatus: status = 'UNEVALUATED' }: OwnerRepairOrder) => ({
  text: yzLabelStatusText[status === 'UNEVALUATED' ? 'DONE' : status] ?? yzLabelStatusText.DONE,
  colour: colours[status] ?? open,
})

const is =
  (...labels: YzLabelStatus[]) =>
  ({ yzLabelStatus }: OwnerRepairOrder) =>
    !!yzLabelStatus && labels.includes(yzLabelStatus)

/**
 * Not the plain opposite of is: an order without a label fails both. So hasProgress and hasHandler
 * are false until a label is there.
 */
const isNot =
  (...labels: YzLabelStatus[]) =>
  ({ yzLabelStatus }: OwnerRepairOrder) =>
    !!yzLabelStatus && !labels.includes(yzLabelStatus)

type OwnerRow = Row<OwnerRepairOrder>
const place: OwnerRow = ['报事位置', order => order.regionFullName]
const time: OwnerRow = ['报事时间', order => momentOf(order.createTime)]

export function cardRows(order: OwnerRepairOrder): OwnerRow[] {
  // Here an order without a label does get the handler's row, because is gives false for it and
  // the result is turned round. The exported hasHandler, which this name hides, is false for such
  // an order.
  const hasHandler = !is('UNPROCESSED', 'WITHDRAW')(order)
  return [
    ['工单编号', order => order.workOrderNo, { copies: true }],
    place,
    time,
    ...(hasHandler
      ? [['处理人', order => order.handlerName, { phone: order => order.handlerPhone }] satisfies OwnerRow]
      : []),
  ]
}

/**
 * These names are for the card only. A key that isn't listed keeps its button, with an undefined
 * name.
 */
const names: Record<number, string | undefined> = {
  [Key.WITHDRAW]: '撤回',
  [Key.URGE]: '催办',
  [Key.COLLECT]: '支付',
  [Key.APPRAISE]: '评价',
}

/** The card has room for two buttons; with more the user has to open the order. */
export const cardButtons = ({ buttons = [] }: OwnerRepairOrder) =>
  buttons.length > 2 ? [] : buttons.map(key => ({ key, name: names[Number(key)] }))

/** On its page the actions stand as the server lists them. */
export const detailButtons = (
  keys: (number | string)[] = [],
  handlerOf: (key: number) => (() => void) | undefined,
): DetailButtonItem[] =>
  keys.map(Number).map(key => {
    // A key that the table doesn't know still gives an item, with an empty name and no icon, so
    // the items match the keys one to one.
    const [name = '', icon] = workOrderButtonTable[key] ?? []
    // The same action is called 支付 on the card. The event is undefined when handlerOf has no
    // handler for the key.
    return { name: key === Key.COLLECT ? '付款' : name, icon, event: handlerOf(key) }
  })

export const progress = ['已提交', '待处理', '处理中', '已完成'].map(title => ({ title }))
/**
 * A closed or withdrawn repair has left the four steps above, so it has no place among them.
 */
export const hasProgress = isNot('CLOSED', 'WITHDRAW')
/**
 * UNEVALUATED still waits for the rating, though the card already calls it done.
 */
export const isRated = is('DONE')
export const isRepaired = is('UNEVALUATED', 'UNPAID', 'DONE')
export const isUnpaid = is('UNPAID')
export const hasHandler = isNot('UNPROCESSED', 'WITHDRAW')
export const isEnded = is('CLOSED', 'WITHDRAW')

export const resultRows: OwnerRow[] = [
  ['完成时间', order => momentOf(order.completeTime)],
  ['维修说明', order => order.completeContent, { pictures: order => order.completeArray }],
]

export const reportRows: OwnerRow[] = [
  ['报事类型', order => order.yzServiceName],
  place,
  time,
  ['预约时间', order => momentOf(order.appointmentTime)],
  ['工单编号', order => order.workOrderNo],
  ['报事内容', order => order.content, { pictures: order => order.picUrls }],
]

/**
 * An order has one label, so at most one of these sections is shown. The reason for a withdrawal
 * is read from completeContent, the field that resultRows shows as the note on the repair.
 */
export const endSections: Section<OwnerRepairOrder>[] = [
  {
    title: '关单信息',
    isShown: is('CLOSED'),
    rows: [
      ['审批时间', order => momentOf(order.statusRequest)],
      ['关单原因', order => order.closeReason],
    ],
  },
  { title: '撤单信息', isShown: is('WITHDRAW'), rows: [['撤单原因', order => order.completeContent]] },
]
