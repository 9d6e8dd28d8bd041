import { shallowRef } from 'vue'
import { failureText } from './http'
import { usePage } from './page'
import { toast } from './toast'

/**
 * The one thing that a page shows, or a part of it: `const { record, retry } = useRecord(() => getBill({ id }))`. It is
 * asked for when the page shows, until it has come, and only then. The newest question counts, and what is shown stays
 * when it can't be had again. `retry` is there while a failure has left nothing to show.
 */
export function useRecord<Data>(ask: () => Promise<{ success: boolean; data?: Data; errMsg: string }>) {
  const record = shallowRef<Data>()
  const retry = shallowRef<() => Promise<void>>()
  let isDue = true
  const page = usePage({ show: () => void (isDue && reload()) })
  const latest = page.latest()

  async function load(isQuiet = false) {
    isDue = false
    const isLatest = latest()
    const answer = await ask()
    if (!isLatest()) return
    if (answer.success && answer.data) record.value = answer.data
    else {
      isDue = true
      if (!isQuiet) toast(failureText(answer))
    }
    retry.value = record.value ? undefined : reload
  }

  /** Asks again, and the user waits for it. */
  const reload = page.whenShown(() => page.loading(() => load()))
  const renew = page.whenShown(() => load(true))

  return {
    record,
    retry,
    reload,
    /** Renews what is shown, while the user goes on with it. */
    refresh: page.whenShown(() => record.value && load()),
    /** Shows what the user has saved, also when the record can't be had again. */
    saved(change: Partial<Data>) {
      if (record.value) record.value = { ...record.value, ...change }
      // What is under way doesn't know of it.
      latest()
      return renew()
    },
  }
}
