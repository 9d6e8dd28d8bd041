/*
 * Turns the node keys of an equipment order into the buttons of its page. The table borrows
 * entries from the usual work orders where they serve and names the others itself.
 * `equipmentButtons` hands it to the shared `buildButtons`, then drops entries without a name and
 * sets the state of the finish button, which it recognises by its name.
 */
import { EquipmentNodeKey as Key } from '@estate/common/api/equipment/flow'
import { WorkOrderNodeKey as Usual } from '@estate/common/api/work-order/work-order'
import { buildButtons, workOrderButtonTable } from '../work-order/buttons'
import type { DetailButtonItem } from '../dv-detail-button/button-places'

const usual = workOrderButtonTable

/** Actions without a name only tell what is pending. */
const table: typeof workOrderButtonTable = {
  [Key.DISPATCH]: usual[Usual.DISPATCH],
  [Key.WITHDRAW]: usual[Usual.WITHDRAW],
  [Key.CLOSE]: usual[Usual.CLOSE],
  [Key.GRAB]: usual[Usual.GRAB],
  [Key.ACCEPT_TRANSFER]: ['接收'],
  [Key.REJECT_TRANSFER]: ['拒绝'],
  [Key.TRANSFER]: usual[Usual.TRANSFER],
  [Key.APPLY_CLOSE]: usual[Usual.APPLY_CLOSE],
  [Key.REJECT_CLOSE]: ['拒绝'],
  [Key.APPROVE_CLOSE]: ['通过'],
  [Key.EXECUTE]: ['执行'],
  [Key.PUT_UP]: usual[Usual.PUT_UP],
  [Key.APPLY_PUT_UP]: usual[Usual.APPLY_PUT_UP],
  [Key.REJECT_PUT_UP]: ['拒绝'],
  [Key.APPROVE_PUT_UP]: ['通过'],
  [Key.URGE]: usual[Usual.URGE],
  [Key.FINISH]: ['完成'],
  [Key.ACTIVATE]: ['激活'],
  [Key.GRAB_OPEN]: usual[Usual.GRAB],
  [Key.REJECT]: ['拒绝'],
  [Key.ASK_ASSISTANCE]: ['申请协助'],
  [Key.WITHDRAW_ASSISTANCE]: ['撤回协助'],
}

/**
 * One of these keys among those of an order disables the other buttons, except activation and
 * finishing. Keys 7, 17 and 20, for example, give a disabled 转单 and a usable 激活.
 */
const blocking = [Key.TRANSFER_PENDING, Key.CLOSE_PENDING, Key.PUT_UP_PENDING, Key.ACTIVATE]

/** Finishing depends on the work alone, even while an application is pending. */
export const equipmentButtons = (
  keys: (number | string)[] | undefined,
  handlerOf: (key: number) => (() => void) | undefined,
  { finishName, isWorkDone }: { finishName: string; isWorkDone: boolean },
): DetailButtonItem[] =>
  buildButtons({ table, blocking, activation: Key.ACTIVATE }, keys, handlerOf, { [Key.FINISH]: finishName })
    .filter(({ name }) => name)
    .map(button => (button.name === finishName ? { ...button, disabled: !isWorkDone } : button))
