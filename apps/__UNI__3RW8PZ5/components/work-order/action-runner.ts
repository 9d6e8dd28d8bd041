import type { Listener } from '@platform/bus'
import { failureText, type RequestResult } from '@platform/http'
import { whileLoading } from '@platform/loading'
import { topPage } from '@platform/navigation'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import { navigateToPage } from '@estate/router/router'
import { ask } from '../ask'
import DvInputDialog, { type InputDialogOptions } from '../dv-input-dialog/dv-input-dialog.vue'
import type { Steps } from './steps'

/** One action under way, with all that its step may use. */
export interface Action {
  /** The record that the user sees; every field of a request comes from it. */
  order: WorkOrder
  key: number
  /** Waits for a request and has the page follow its success. */
  send(request: Promise<RequestResult>, success?: string): Promise<void>
  /** The same for a request with a text of the user, which stays in its dialog until the request has succeeded. */
  sendText(
    options: Partial<InputDialogOptions>,
    request: (text: string) => Promise<RequestResult>,
  ): Promise<void>
  /** Waits for the request that ends the work on the order; the page leaves after its success. */
  finish(request: Promise<RequestResult>): Promise<void>
  openPage(page: string, query: Record<string, unknown>, event: string): void
  /** Has the page show a change that came about otherwise. */
  follow(delay: number): void
}

/** What a page does about orders that have changed. */
export interface Surface {
  /** An action has succeeded; after a payment the server needs a moment more. Ends when the page shows the change. */
  changed(delay: number): unknown
  /** An action has failed. The order may have changed before, or all the same if only the answer was lost. */
  failed(): unknown
  /** Another page has changed the order; it is still shown. */
  reported(report: { newOrderId?: string }): void
  /** The work on the order is done, and with it this page. */
  finished?(): void
}

export const pause = (page: Page, milliseconds: number) =>
  new Promise<void>(resolve => page.after(milliseconds, resolve))

/** Runs a page's actions, one at a time, and none on an order whose last change the page doesn't show yet. */
export function createActionRunner(steps: Steps, surface: Surface) {
  let isRunning = false
  const changing = new Set<string>()

  async function succeeds(request: Promise<RequestResult>, message?: string) {
    const page = topPage()
    const answer = await whileLoading(request, '', page)
    const { success } = answer
    // Who has left meanwhile only needs to hear of a failure.
    if (!success || !page?.isClosed) toast(success ? message : failureText(answer))
    if (!success) void surface.failed()
    return success
  }

  async function follow({ workOrderNo }: WorkOrder, delay: number) {
    changing.add(workOrderNo)
    try {
      await surface.changed(delay)
    } finally {
      changing.delete(workOrderNo)
    }
  }

  return async function run(order: WorkOrder, key: number | string) {
    const step = steps[Number(key)]
    if (!step || isRunning || changing.has(order.workOrderNo)) return
    isRunning = true
    try {
      await step({
        order,
        key: Number(key),
        async send(request, success) {
          if (await succeeds(request, success)) void follow(order, 0)
        },
        async sendText(options, request) {
          let isDone: Promise<boolean> | undefined
          await ask(DvInputDialog, { ...options, accept: text => (isDone = succeeds(request(text))) })
          if (await isDone) void follow(order, 0)
        },
        async finish(request) {
          if (await succeeds(request)) surface.finished?.()
        },
        openPage: (page, query, event) =>
          navigateToPage(page, query, {
            [event]: (report => surface.reported(report ?? {})) satisfies Listener,
          }),
        follow: delay => void follow(order, delay),
      })
    } finally {
      isRunning = false
    }
  }
}
