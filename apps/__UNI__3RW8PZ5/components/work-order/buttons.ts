import { WorkOrderNodeKey as Key } from '@estate/common/api/work-order/work-order'
import type { DetailButtonItem } from '../dv-detail-button/button-places'

const grab = 'common/icon_order_grabbing.png'
const dispatch = 'common/icon_dispatch.png'
const close = 'common/icon_order_close.png'
const recall = 'common/icon_recall.png'
const transfer = 'common/icon_order_transfer.png'
const putUp = 'common/icon_put_up.png'
const urge = 'common/icon_urge.png'

/** Name and picture of each action's button. */
export const workOrderButtonTable: Readonly<
  Record<number, readonly [name: string, icon?: string] | undefined>
> = {
  [Key.GRAB]: ['抢单', grab],
  [Key.ACCEPT]: ['接收'],
  [Key.DISPATCH]: ['派单', dispatch],
  [Key.EXECUTE]: ['执行'],
  [Key.CLOSE]: ['关单', close],
  [Key.WITHDRAW]: ['撤回', recall],
  [Key.TRANSFER]: ['转单', transfer],
  [Key.APPLY_CLOSE]: ['申请关单', close],
  [Key.APPLY_PUT_UP]: ['申请挂起', putUp],
  [Key.PUT_UP]: ['挂起', putUp],
  [Key.REJECT]: ['拒绝'],
  [Key.URGE]: ['催办', urge],
  [Key.REJECT_CLOSE]: ['拒绝'],
  [Key.REDISPATCH]: ['派单', dispatch],
  [Key.APPROVE_CLOSE]: ['通过'],
  [Key.ACTIVATE]: ['激活'],
  [Key.APPROVE_PUT_UP]: ['通过'],
  [Key.REJECT_PUT_UP]: ['拒绝'],
  [Key.FINISH]: ['完工反馈'],
  [Key.REJECT_TRANSFER]: ['拒绝'],
  [Key.ACCEPT_TRANSFER]: ['接收'],
  [Key.COLLECT]: ['收款'],
  [Key.APPRAISE]: ['评价'],
  [Key.TRANSFER_PENDING]: ['转单申请中'],
  [Key.CLOSE_PENDING]: ['关单申请中'],
  [Key.PUT_UP_PENDING]: ['挂起申请中'],
  [Key.EXPLAIN_OMISSION]: ['漏巡原因'],
}

/** Names that a feature shows in place of the usual ones. */
export type WorkOrderButtonOverride = Readonly<Record<number, string | undefined>>

/** How a workflow shows its actions. */
interface ButtonRules {
  table: typeof workOrderButtonTable
  /** While one of these is offered, an application is pending or the order is suspended. */
  blocking: number[]
  /** Ends the suspension, so nothing blocks it. */
  activation: number
}

/**
 * The buttons for the actions that the server offers: those with a picture first. A pending application blocks all
 * but the activation.
 */
export function buildButtons(
  { table, blocking, activation }: ButtonRules,
  keys: (number | string)[] = [],
  handlerOf: (key: number) => (() => void) | undefined,
  names: WorkOrderButtonOverride = {},
): DetailButtonItem[] {
  const offered = keys.map(Number)
  const isBlocked = offered.some(key => blocking.includes(key))
  return offered
    .map(key => {
      const [name = '', icon = ''] = table[key] ?? []
      return {
        name: names[key] ?? name,
        icon,
        disabled: isBlocked && key !== activation,
        event: handlerOf(key),
      }
    })
    .sort((a, b) => (a.icon === b.icon ? 0 : a.icon < b.icon ? 1 : -1))
}

const blocking = [Key.ACTIVATE, Key.TRANSFER_PENDING, Key.CLOSE_PENDING, Key.PUT_UP_PENDING]

export const buildWorkOrderButtons = (
  keys: (number | string)[] | undefined,
  handlerOf: (key: number) => (() => void) | undefined,
  names?: WorkOrderButtonOverride,
) => buildButtons({ table: workOrderButtonTable, blocking, activation: Key.ACTIVATE }, keys, handlerOf, names)
