import { usePage } from '@platform/page'
import { decide } from './decide'
import type { Send, Step } from './record-pages'

/** Runs the steps of a page's records, one at a time. `isDetail`: the page may end with a decision. */
export function useSteps<Item>(isDetail = false) {
  const page = usePage()
  let isRunning = false

  const send: Send = async (request, { done, leaves } = {}) => {
    const delay = await decide(page, request, done, time => {
      if (leaves && isDetail) page.close(time)
    })
    return delay !== undefined
  }

  return async function run(step: Step<Item>, item: Item) {
    if (isRunning) return
    isRunning = true
    try {
      await step.run(item, send, page)
    } finally {
      isRunning = false
    }
  }
}
