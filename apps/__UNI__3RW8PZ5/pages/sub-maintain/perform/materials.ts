import { toast } from '@platform/toast'
import type { MaintainMaterial } from '@estate/common/api/equipment/maintenance'
import { checkForm, isFilled } from '@estate/components/form/checks'

const isAmount = (text: string) => /^(\d+\.?\d*|\.\d+)?$/.test(text)

/** In yuan; what is no amount counts nothing. */
export const totalOf = (materials: Partial<MaintainMaterial>[]) =>
  materials.reduce((sum, { amount = '' }) => sum + (isAmount(amount) ? Number(amount) : 0), 0).toFixed(2)

/** All have a description, and no amount is wrong; else the user reads why not. */
export function checkMaterials(materials: MaintainMaterial[]): boolean {
  if (!materials.every(material => checkForm(material, [['desc', isFilled, '物料说明不能为空']])))
    return false
  const isRight = materials.every(({ amount }) => isAmount(amount))
  if (!isRight) toast('物料金额只能输入数字，且不能是负数！')
  return isRight
}
