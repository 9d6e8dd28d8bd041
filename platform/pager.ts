import { computed, ref, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import type { RequestResult } from './http'
import { logError } from './log'

/** What every paged list asks. */
export interface PageQuery {
  /** Page number, from 1. */
  current: number
  size: number
}

export interface PageAnswer<Row> {
  success: boolean
  /** A service that counts neither pages nor rows ends with a page without any. */
  data?: { records?: Row[]; pages?: number; total?: number }
}

/** A list that comes whole, as the only page of a paged one. */
export async function asOnePage<Row>(list: Promise<RequestResult<Row[] | undefined>>) {
  const { success, data } = await list
  return { success, data: { records: data ?? [], pages: 1 } }
}

export type LoadPage<Row, Filter = unknown> = (query: PageQuery & Filter) => Promise<PageAnswer<Row>>

/**
 * A list that arrives page by page: `createPager(getMessages, () => ({ type: type.value }))`. Rows, page number and
 * filter change together and only with a successful answer. `filter` is read at every reload; further pages are asked
 * with the filter of the rows that are shown. A reload during another one takes its place: the older answer counts
 * for nothing.
 */
export function createPager<Row, Filter extends object = object>(
  load: LoadPage<Row, Filter>,
  filter: () => Filter = () => ({}) as Filter,
) {
  const rows = ref([]) as Ref<Row[]>
  /** The page that is under way, or 0. */
  const loading = ref(0)
  const failure = shallowRef<{ current: number; retry: () => Promise<void> }>()
  const shown = shallowReactive({ filter: {} as Filter, current: 0, isLast: true })
  let isStale = true
  let newest = 0
  let underWay = Promise.resolve()

  /** Ends when the list shows the answer to this question or to the one that has taken its place. */
  const ask = (asked: Filter, current: number) => (underWay = askNow(asked, current))

  async function askNow(asked: Filter, current: number): Promise<void> {
    const question = ++newest
    loading.value = current
    failure.value = undefined
    const answer = await answerOf({ ...asked, current, size: 20 })
    if (question !== newest) return underWay
    loading.value = 0
    if (answer.success) take(asked, current, answer.data)
    else failure.value = { current, retry: () => ask(asked, current) }
    if (!answer.success && current === 1) isStale = true
  }

  async function answerOf(query: PageQuery & Filter): Promise<PageAnswer<Row>> {
    try {
      return await load(query)
    } catch (error) {
      logError('A page of a list could not be loaded', error)
      return { success: false }
    }
  }

  function take(asked: Filter, current: number, data: PageAnswer<Row>['data']) {
    const records = data?.records ?? []
    if (current > 1) rows.value.push(...records)
    else if (data) rows.value = [...records]
    const { pages = Infinity, total = Infinity } = data ?? {}
    const isLast = !records.length || current >= pages || rows.value.length >= total
    Object.assign(shown, { filter: asked, current, isLast })
  }

  function reload() {
    isStale = false
    return ask(filter(), 1)
  }

  return {
    rows,
    loading,
    /** The page that could not be loaded, and the way to ask for it again. */
    failure,
    /** False until the first page has come. */
    isLoaded: computed(() => shown.current > 0),
    /** Every row has come. */
    isComplete: computed(() => shown.current > 0 && shown.isLast),
    reload,
    /** Loads the next page, unless there is none or an answer is still due. */
    async next() {
      if (!loading.value && !shown.isLast) await ask(shown.filter, shown.current + 1)
    },
    /** Loads the list if it never came, or is stale. */
    async show() {
      if (isStale) await reload()
    },
    /** The next `show` loads the list again. */
    markStale() {
      isStale = true
    },
  }
}

export type Pager<Row = any> = ReturnType<typeof createPager<Row>>

/**
 * The lists behind the tabs of a page. Each loads when its tab is first shown; `reload` renews the shown one now
 * and the others when they are shown again. `selected` is the position of the shown tab.
 */
export function createTabs<Row>(lists: Pager<Row>[], first = 0) {
  const selected = ref(first)
  const show = () => lists[selected.value]?.show()
  watch(selected, show, { immediate: true })

  return {
    lists,
    selected,
    reload() {
      lists.forEach(list => list.markStale())
      return show()
    },
  }
}
