import { askWith } from '@platform/ask'
import type { PageEntry } from '@platform/navigation'
import CusPopupDialog, { type DialogProps } from './cus-popup-dialog.vue'

/**
 * Asks the user on the page on top; needs no dialog in the page's template. With `isInput` the answer is the text,
 * otherwise true; it is nothing when the user didn't confirm.
 *
 *     const name = await ask({ title: '重命名', isInput: true, inputValue: device.name, maxlength: 20 })
 *     if (await ask({ desc: '是否删除' })) remove()
 */
export function ask(question: DialogProps & { isInput: true }): Promise<string | undefined>
export function ask(question: DialogProps, page?: PageEntry): Promise<true | undefined>
export async function ask(question: DialogProps, page?: PageEntry) {
  const text = await askWith<string>(CusPopupDialog, 'onDialogComfirm', question, page)
  return question.isInput || text === undefined ? text : true
}

/** Asks for a new name, beginning with the present one. */
export const askName = (
  inputValue?: string,
  { title = '重命名', maxlength = 50, comfirmBtnText = '确定' }: DialogProps = {},
) => ask({ title, isInput: true, inputValue, maxlength, comfirmBtnText, isMaskClick: false })
