import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { ref, shallowRef, watch } from 'vue'
import {
  getWorkbenchPage,
  getWorkbenchTabs,
  type WorkOrder,
  type WorkOrderTab,
} from '@estate/common/api/work-order/work-order'
import { asOnePage, createPager, createTabs } from '@platform/pager'
import { pause } from '@estate/components/work-order/action-runner'
import { keepWorkbench, keptOrders, keptTabs, readOrders } from './kept-workbench'

/** The server needs this long until the tabs count a changed order. */
const reloadDelay = 500
/** Of the tabs that were left with many rows, only a few keep them: a phone has little memory. */
const manyRows = 100
const fewTabs = 3
/** What the screen is to show comes before what the next start needs. */
const drawingTime = 300

/** The orders of the workbench: a list behind each tab that the server defines, or the results of a search. */
export function useWorkbench() {
  const page = usePage()
  const latest = page.latest()
  const type = ref('')
  let counter = 0

  const createList = (status: string, text = '') => ({
    id: ++counter,
    ...createPager<WorkOrder, { type: string }>(
      ({ type, ...paging }) => getWorkbenchPage({ text, type, ...paging, status }),
      () => ({ type: type.value }),
      ({ workOrderNo }) => workOrderNo,
    ),
  })
  type List = ReturnType<typeof createList>
  interface Tab {
    name: string
    status: string
    list: List
  }

  const tabs = shallowRef<Tab[]>([])
  const search = shallowRef<List>()
  const { lists, selected, reload } = createTabs<WorkOrder>([])

  function setTabs(next: Tab[]) {
    tabs.value = next
    lists.splice(0, lists.length, ...next.map(({ list }) => list))
  }

  /** Tabs that are still there keep their lists. */
  function takeTabs(answer: WorkOrderTab[], first?: string) {
    const position =
      first === undefined ? selected.value : answer.findLastIndex(({ status }) => String(status) === first)
    selected.value = Math.max(0, Math.min(position, answer.length - 1))
    setTabs(
      answer.map(({ tabName, count, status }) => ({
        name: `${tabName} ${count}`,
        status,
        list: tabs.value.find(tab => tab.status === status)?.list ?? createList(status),
      })),
    )
  }

  async function updateTabs(first?: string) {
    const isLatest = latest()
    const answer = await getWorkbenchTabs()
    if (!isLatest() || !answer.success) return answer
    takeTabs(answer.data, first)
    const shown = lists[selected.value]
    if (!shown?.failure.value) shown?.show()
    return answer
  }

  /** Stands where the tabs are missing: an empty list that asks for them when it is loaded. */
  const noTabs = createPager<WorkOrder>(async () => {
    const { success, errMsg } = await page.loading(updateTabs(page.query.type))
    if (!success) toast(errMsg)
    return asOnePage({ success })
  })
  noTabs.reload()

  /** What the last start has left stands in until the services answer; the list doesn't wait for the tabs then. */
  async function showKept() {
    setTabs(keptTabs().map(({ name, status }) => ({ name, status, list: createList(status) })))
    const [first] = lists
    if (!first) return
    void first.reload()
    if (!keptOrders()) await readOrders()
    const orders = keptOrders()
    if (orders && !first.isLoaded.value) first.rows.value = orders
  }
  if (!page.query.type) void showKept()

  watch([tabs, () => lists[0]?.rows.value], ([tabs, orders]) => {
    if (!orders || !lists[0]!.isLoaded.value || type.value) return
    const kept = tabs.map(({ name, status }) => ({ name, status }))
    page.after(drawingTime, () => keepWorkbench(kept, orders))
  })

  let full: List[] = []
  watch(selected, (now, before) => {
    const shown = tabs.value[now]?.list
    if (shown && !shown.rows.value.length && !shown.loading.value) shown.reload()
    const left = tabs.value[before]?.list
    if (left && left.rows.value.length > manyRows && !full.includes(left)) full.push(left)
    if (full.length <= fewTabs) return
    const dropped = full.find(list => list !== shown)
    full = full.filter(list => list !== dropped)
    setTabs(tabs.value.map(tab => (tab.list === dropped ? { ...tab, list: createList(tab.status) } : tab)))
  })

  const reloadShown = () => (search.value ?? { reload }).reload()

  /** Loads the tabs and the shown one afresh. */
  const refresh = () => Promise.all([reload(), updateTabs()])

  return {
    tabs,
    selected,
    search,
    noTabs,
    refresh,
    /** A pulled list loads itself; the others follow when they are shown. */
    async pulled() {
      lists.forEach((list, index) => index === selected.value || list.markStale())
      await updateTabs()
    },
    async orderChanged() {
      search.value?.reload()
      await pause(page, reloadDelay)
      await refresh()
    },
    /** Searches within the shown tab; an empty text leads back to it. */
    async searchFor(text: string) {
      if (!tabs.value.length) await noTabs.reload()
      const tab = tabs.value[selected.value]
      search.value = text && tab ? createList(tab.status, text) : undefined
      await reloadShown()
    },
    async filterBy(value: string) {
      type.value = value
      await (tabs.value.length ? reloadShown() : noTabs.reload())
    },
  }
}
