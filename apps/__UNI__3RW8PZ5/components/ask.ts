import { placePopup } from '@platform/ask'
import { topPage } from '@platform/navigation'
import type { Component } from 'vue'

interface Dialog {
  ask(options?: any): Promise<unknown>
}

/**
 * Asks with one of the dialogs on the page on top; the page's template needs no place for it.
 *
 *     const isConfirmed = await ask(DvConfirmDialog, { title: '是否确认删除' })
 */
export function ask<D extends Dialog>(
  dialog: new (...args: any) => D,
  options?: Parameters<D['ask']>[0],
): ReturnType<D['ask']> {
  const answer = new Promise(resolve => {
    if (!topPage()) return resolve(undefined)
    placePopup(dialog as Component, (exposed: Dialog) => resolve(exposed.ask(options)))
  })
  return answer as ReturnType<D['ask']>
}
