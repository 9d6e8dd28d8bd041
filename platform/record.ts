import { shallowRef } from 'vue'
import { answerOf, failureText } from './http'
import { usePage } from './page'
import { toast } from './toast'

interface RecordOptions<Filter> {
  /** What is asked with at first; `choose` changes it. */
  filter?: Filter
  /** Asked for at every show, as other pages or phones change it. */
  renews?: boolean
}

/**
 * The one thing that a page shows, or a part of it: `const { record, retry } = useRecord(() => getBill({ id }))`. It is
 * asked for when the page shows, until it has come, and only then. The newest question counts, and what is shown stays
 * when it can't be had again. `retry` is there while a failure has left nothing to show.
 */
export function useRecord<Data, Filter extends object = object>(
  ask: (filter: Filter) => Promise<{ success: boolean; data?: Data; errMsg: string }>,
  { filter: first = {} as Filter, renews = false }: RecordOptions<Filter> = {},
) {
  const record = shallowRef<Data>()
  const filter = shallowRef(first)
  const retry = shallowRef<() => Promise<void>>()
  let isDue = true
  const page = usePage({
    show() {
      if (isDue) void reload()
      else if (renews) void refresh()
    },
  })
  const latest = page.latest()

  async function load({ wanted = filter.value, isQuiet = false } = {}) {
    isDue = false
    if (!record.value) filter.value = wanted
    const isLatest = latest()
    const answer = await answerOf(() => ask(wanted))
    if (!isLatest()) return
    if (answer.success && answer.data) {
      record.value = answer.data
      filter.value = wanted
    } else {
      isDue = true
      if (!isQuiet) toast(failureText(answer))
    }
    retry.value = record.value ? undefined : reload
  }

  /** Asks again, and the user waits for it. */
  const reload = page.whenShown(() => page.loading(() => load()))
  const renew = page.whenShown(() => load({ isQuiet: true }))
  const refresh = page.whenShown(() => {
    if (record.value) return load()
    // The first answer is on its way, and may not know of what has changed.
    if (!isDue) return reload()
  })

  return {
    record,
    /** That of the record on screen: another one may not be had. */
    filter,
    retry,
    reload,
    /** Renews what is shown, while the user goes on with it. */
    refresh,
    /** Asks with other values in the filter, and the user waits for it. */
    choose: (change: Partial<Filter>) => page.loading(() => load({ wanted: { ...filter.value, ...change } })),
    /** Shows what the user has saved, also when the record can't be had again. */
    saved(change: Partial<Data>) {
      if (record.value) record.value = { ...record.value, ...change }
      // An answer that is on its way may be older than the change.
      latest.forget()
      return renew()
    },
  }
}
