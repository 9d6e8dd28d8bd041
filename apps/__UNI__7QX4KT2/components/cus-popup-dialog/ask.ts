import { askWith } from '@platform/ask'
import { workPage, type PageEntry } from '@platform/navigation'
import CusPopupDialog, { type DialogProps } from './cus-popup-dialog.vue'

/**
 * Asks the user on the page on top; needs no dialog in the page's template. With `isInput` the answer is the text,
 * otherwise true; it is nothing when the user didn't confirm.
 *
 *     const name = await ask({ title: '重命名', isInput: true, inputValue: device.name, maxlength: 20 })
 *     if (await ask({ desc: '是否删除' })) remove()
 */
export function ask(question: DialogProps & { isInput: true }, page?: PageEntry): Promise<string | undefined>
export function ask(question: DialogProps, page?: PageEntry): Promise<true | undefined>
export async function ask(question: DialogProps, page?: PageEntry) {
  const text = await askWith<string>(CusPopupDialog, 'onDialogComfirm', question, page)
  return question.isInput || text === undefined ? text : true
}

/** Asks for a new name, beginning with the present one. */
export const askName = (
  inputValue?: string,
  { title = '重命名', maxlength = 50, comfirmBtnText = '确定' }: DialogProps = {},
  page?: PageEntry,
) => ask({ title, isInput: true, inputValue, maxlength, comfirmBtnText, isMaskClick: false }, page)

/**
 * Asks for a name and saves it. When `save` says false, the dialog is there again with the name as it was typed, until
 * the user gives up. True: it is saved.
 */
export async function saveName(
  present: string | undefined,
  save: (name: string) => Promise<boolean>,
  options?: DialogProps,
): Promise<boolean> {
  const page = workPage()
  let name = await askName(present, options, page)
  while (name && !(await save(name))) name = page?.isClosed ? undefined : await askName(name, options, page)
  return !!name
}
