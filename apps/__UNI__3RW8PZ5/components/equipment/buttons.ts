import { buildButtons, workOrderButtonTable } from '../work-order/buttons'
import type { DetailButtonItem } from '../dv-detail-button/button-places'

const usual = workOrderButtonTable

/** These orders number their actions in their own way. Keys without a name only tell what is pending. */
const table: typeof workOrderButtonTable = {
  0: usual[3],
  1: usual[6],
  2: usual[5],
  3: usual[1],
  4: ['接收'],
  5: ['拒绝'],
  7: usual[7],
  8: usual[8],
  10: ['拒绝'],
  11: ['通过'],
  12: ['执行'],
  13: usual[10],
  14: usual[9],
  15: ['拒绝'],
  16: ['通过'],
  18: usual[12],
  19: ['完成'],
  20: ['激活'],
  22: usual[1],
  23: ['拒绝'],
  26: ['申请协助'],
  27: ['撤回协助'],
}

/** Finishing depends on the work alone, even while an application is pending. */
export const equipmentButtons = (
  keys: (number | string)[] | undefined,
  handlerOf: (key: number) => (() => void) | undefined,
  { finishName, isWorkDone }: { finishName: string; isWorkDone: boolean },
): DetailButtonItem[] =>
  buildButtons({ table, blocking: [6, 9, 17, 20], activation: 20 }, keys, handlerOf, { 19: finishName })
    .filter(({ name }) => name)
    .map(button => (button.name === finishName ? { ...button, disabled: !isWorkDone } : button))
