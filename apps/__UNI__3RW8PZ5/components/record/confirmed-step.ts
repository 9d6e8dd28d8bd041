/*
 * Makes a step for record pages that asks in a confirm dialog before it sends anything.
 */
import type { RequestResult } from '@platform/http'
import { ask } from '../ask'
import DvConfirmDialog, { type ConfirmDialogOptions } from '../dv-confirm-dialog/dv-confirm-dialog.vue'
import type { Send, Step } from './record-pages'

/** A step that is sent once the user has agreed. */
export const confirmedStep = <Item>(
  name: string,
  question: string | Partial<ConfirmDialogOptions>,
  request: (item: Item) => Promise<RequestResult>,
  options?: Parameters<Send>[1],
): Step<Item> => ({
  name,
  async run(item, send) {
    const isConfirmed = await ask(
      DvConfirmDialog,
      typeof question === 'string' ? { title: question } : question,
    )
    // `request` is called only here, after consent, because calling it already starts the work
    // that `send` receives as a promise.
    if (isConfirmed) await send(request(item), options)
  },
})
