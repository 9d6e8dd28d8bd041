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
  1: ['抢单', grab],
  2: ['接收'],
  3: ['派单', dispatch],
  4: ['执行'],
  5: ['关单', close],
  6: ['撤回', recall],
  7: ['转单', transfer],
  8: ['申请关单', close],
  9: ['申请挂起', putUp],
  10: ['挂起', putUp],
  11: ['拒绝'],
  12: ['催办', urge],
  13: ['拒绝'],
  14: ['派单', dispatch],
  15: ['通过'],
  16: ['激活'],
  17: ['通过'],
  18: ['拒绝'],
  19: ['完工反馈'],
  20: ['拒绝'],
  21: ['接收'],
  22: ['收款'],
  23: ['评价'],
  24: ['转单申请中'],
  25: ['关单申请中'],
  26: ['挂起申请中'],
  27: ['漏巡原因'],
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

export const buildWorkOrderButtons = (
  keys: (number | string)[] | undefined,
  handlerOf: (key: number) => (() => void) | undefined,
  names?: WorkOrderButtonOverride,
) =>
  buildButtons(
    { table: workOrderButtonTable, blocking: [16, 24, 25, 26], activation: 16 },
    keys,
    handlerOf,
    names,
  )
