import { ref, shallowRef, watch, type Ref } from 'vue'
import type { PageQuery } from '../../config/environment'
import type { EstateResult, PageData } from '../../utils/request'

export type LoadPage<Row, Filter = unknown> = (
  query: PageQuery & Filter,
) => Promise<EstateResult<PageData<Row>>>

/**
 * A list that arrives page by page. Rows, page number and filter change together and only with a successful
 * answer. `filter` is read at every reload; further pages are asked with the filter of the rows that are shown.
 */
export function createPager<Row, Filter extends object = object>(
  load: LoadPage<Row, Filter>,
  filter: () => Filter = () => ({}) as Filter,
) {
  const rows = ref([]) as Ref<Row[]>
  const isLoading = ref(false)
  const retry = shallowRef<() => Promise<void>>()
  let shown = { filter: {} as Filter, current: 0, pages: 0 }
  let isStale = true
  let newest = 0

  /** An answer that a newer question has overtaken changes nothing. */
  async function ask(asked: Filter, current: number) {
    const question = ++newest
    isLoading.value = true
    retry.value = undefined
    const { success, data } = await load({ ...asked, current, size: 20 })
    if (question !== newest) return
    isLoading.value = false
    if (!success) retry.value = () => ask(asked, current)
    if (!success || !data) return
    shown = { filter: asked, current, pages: data.pages }
    if (current === 1) rows.value = [...data.records]
    else rows.value.push(...data.records)
  }

  function reload() {
    isStale = false
    return ask(filter(), 1)
  }

  return {
    rows,
    isLoading,
    /** Asks again what was asked last; there only after a failure. */
    retry,
    reload,
    /** Loads the next page, unless there is none or an answer is still due. */
    async next() {
      if (!isLoading.value && shown.current < shown.pages) await ask(shown.filter, shown.current + 1)
    },
    /** Loads the list if it never was, or is stale. */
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
 * and the others when they are shown again. `selected` goes to the tab menu as `v-model:select-index`.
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
