import { computed, ref, shallowReactive, shallowRef, toRaw, watch, type Ref } from 'vue'
import { answerOf, type RequestResult } from './http'
import { createLatest } from './latest'

/** What every paged list asks. */
export interface PageQuery {
  /** Page number, from 1. */
  current: number
  size: number
}

export interface PageAnswer<Row> {
  success: boolean
  /** Some services count neither pages nor rows, or say 0; some write the numbers as texts. */
  data?: { records?: Row[]; pages?: number | string; total?: number | string }
}

export type LoadPage<Row, Filter = unknown> = (query: PageQuery & Filter) => Promise<PageAnswer<Row>>

interface WholeList<Row> {
  success: boolean
  errMsg?: string
  data?: Row[]
}

/** A list that comes whole, as the only page of a paged one. */
export async function asOnePage<Row>(list: WholeList<Row> | Promise<WholeList<Row>>) {
  const { success, errMsg = '', data = [] } = await list
  return { success, errMsg, data: { records: data, pages: 1 } }
}

/** The other way round: every page of a list, for who needs all of it. A page that fails is the answer. */
export async function allRows<Row>(
  load: (query: PageQuery) => Promise<PageAnswer<Row> & { errMsg: string }>,
): Promise<RequestResult<Row[]>> {
  const asked: ReturnType<typeof load>[] = []
  let answer = { errMsg: '' }
  const list = createPager<Row>(async query => {
    const page = await (asked[query.current] ??= load(query))
    // Nobody waits for one page after the other if their number is known.
    const pages = Number(page.data?.pages)
    for (let current = 2; current <= pages; current++) asked[current] ??= load({ ...query, current })
    return (answer = page)
  })
  await list.reload()
  while (!list.failure.value && !list.isComplete.value) await list.next()
  const { errMsg } = answer
  return list.failure.value
    ? { success: false, errMsg }
    : { success: true, errMsg, data: toRaw(list.rows.value) }
}

/**
 * A list that arrives page by page: `createPager(getMessages, () => ({ type: type.value }))`. Rows, page number and
 * filter change together and only with a successful answer. `filter` is read at every reload; further pages are asked
 * with the filter of the rows that are shown. A reload during another one takes its place: the older answer counts
 * for nothing.
 *
 * New rows at the top move others to the next page, which then brings them again: they don't stand there twice. Rows
 * are the same if all of their data is. `idOf` is for those with data that changes by itself, such as the time left.
 */
export function createPager<Row, Filter extends object = object>(
  load: LoadPage<Row, Filter>,
  filter: () => Filter = () => ({}) as Filter,
  idOf: (row: Row) => unknown = row => JSON.stringify(row),
) {
  const rows = ref([]) as Ref<Row[]>
  /** The page that is under way, or 0. */
  const loading = ref(0)
  const failure = shallowRef<{ current: number; retry: () => Promise<void> }>()
  const shown = shallowReactive({ filter: {} as Filter, current: 0, isLast: true, total: NaN })
  let isStale = true
  const latest = createLatest()
  let underWay = Promise.resolve()

  /** Ends when the list shows the answer to this question or to the one that has taken its place. */
  const ask = (asked: Filter, current: number) => (underWay = askNow(asked, current))

  async function askNow(asked: Filter, current: number): Promise<void> {
    const isLatest = latest()
    loading.value = current
    failure.value = undefined
    const answer = await answerOf(() => load({ ...asked, current, size: 20 }))
    if (!isLatest()) return underWay
    loading.value = 0
    if (answer.success) take(asked, current, answer.data)
    else failure.value = { current, retry: () => ask(asked, current) }
    if (!answer.success && current === 1) isStale = true
  }

  function take(asked: Filter, current: number, data: PageAnswer<Row>['data'] = {}) {
    const { records = [] } = data
    // NaN where the service doesn't count: no comparison with it below is true.
    const pages = Number(data.pages) || NaN
    const total = Number(data.total) || NaN
    const added = current > 1 ? newAmong(records) : records
    if (current > 1) rows.value.push(...added)
    else rows.value = [...added]
    // A service that doesn't count its pages may repeat the last one for ever.
    const isEnd = !(pages ? records : added).length
    const isLast = isEnd || current >= pages || rows.value.length >= total
    Object.assign(shown, { filter: asked, current, isLast, total })
  }

  function newAmong(records: Row[]) {
    const known = new Set(toRaw(rows.value).map(idOf))
    return records.filter(row => !known.has(idOf(row)))
  }

  function reload() {
    isStale = false
    return ask(filter(), 1)
  }

  /** Every row has come. */
  const isComplete = computed(() => shown.current > 0 && shown.isLast)

  return {
    rows,
    /** What the rows were asked with, as a text. */
    subject: computed(() => JSON.stringify(shown.filter)),
    loading,
    /** The page that could not be loaded, and the way to ask for it again. */
    failure,
    /** False until the first page has come. */
    isLoaded: computed(() => shown.current > 0),
    isComplete,
    /** The number of rows on all pages, as soon as it is known. */
    count: computed(() => (isComplete.value ? rows.value.length : shown.total || undefined)),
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
