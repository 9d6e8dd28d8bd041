import type { RepairFeeItem } from '@estate/common/api/work-order/work-order'

/** Largest amount of one fee, and of all fees together. */
export const maxRepairFee = 999999.99

/** Something that the owner may be charged for. */
export interface Fee extends RepairFeeItem {
  /** As it was typed. */
  price: string
  checked: boolean
}

/** What may stay of a typed amount: whole yuan, which may be left out, and two decimals. */
export const cleanPrice = (text: string) => /^\d+(\.\d{0,2})?/.exec(text.replace(/^\./, '0.'))?.[0] ?? ''

export const isTooMuch = (amount: string) => Number(amount) > maxRepairFee

const charged = (fees: Fee[]) => fees.filter(({ checked }) => checked)

/** In yuan and cents. */
export const totalOf = (fees: Fee[]) =>
  (charged(fees).reduce((cents, { price }) => cents + Math.round(Number(price) * 100), 0) / 100).toFixed(2)

/** Why these fees can't be charged. */
export function feeProblem(fees: Fee[]): string | undefined {
  if (isTooMuch(totalOf(fees))) return '金额超过最大限制，请确认'
  const isComplete = charged(fees).every(({ price }) => price) && Number(totalOf(fees)) > 0
  return isComplete ? undefined : '请完善维修费用后再提交'
}

export const feeRecord = (fees: Fee[]) => ({
  feeList: charged(fees).map(({ projectId: _, ...fee }) => fee),
  totalPrice: totalOf(fees),
})
