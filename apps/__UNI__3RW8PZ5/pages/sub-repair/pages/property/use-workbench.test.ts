// @vitest-environment happy-dom
import { setPageTable, start } from '@platform/navigation'
import AppView from '@platform/ui/app-view.vue'
import { secrets } from '@platform/secrets'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, type App } from 'vue'
import * as services from '@estate/common/api/work-order/work-order'
import { useMainStore } from '@estate/store/main'
import { makeEstateResult } from '@estate/common/api/request'
import { readOrders } from './kept-workbench'
import { useWorkbench } from './use-workbench'

// Without a factory the functions of the module become mocks that return undefined, so answers
// must be set before the workbench is opened.
vi.mock('@estate/common/api/work-order/work-order')

const getTabs = vi.mocked(services.getWorkbenchTabs)
const getPage = vi.mocked(services.getWorkbenchPage)

let app: App
let workbench: ReturnType<typeof useWorkbench>
/**
 * A timer runs after the promise callbacks that are already waiting, so mocked answers have been
 * taken in by then.
 */
const settle = () => new Promise(resolve => setTimeout(resolve))

const answerTabs = (...names: string[]) =>
  getTabs.mockResolvedValue(
    makeEstateResult(
      '',
      names.map(status => ({ tabName: status, count: 1, status })),
      true,
    ),
  )

/** Shows the workbench until it has kept what the next start needs. */
async function leaveWorkbench() {
  await openWorkbench({}, '7')
  // The workbench stores its orders only 300 ms after they are there, so the write has to be
  // awaited before the app goes.
  await vi.waitFor(() => expect(secrets.set).toHaveBeenCalled())
  app.unmount()
  await readOrders()
}

/** What was asked since the last look, as "tab: text page". */
function asked() {
  // Empty parts drop out: "a: 1" is page 1 of tab a without search or filter, "a: 林 2 1" is page 1
  // for the text 林 and type 2.
  const questions = getPage.mock.calls.map(([{ status, text, type, current }]) =>
    [`${status}:`, text, type, current].filter(Boolean).join(' '),
  )
  // Clears the recorded calls but leaves the mocked answers in place.
  getPage.mockClear()
  return questions
}

async function openWorkbench(query = {}, personId = '', grade = '1') {
  // The query has to be set before mounting, because the workbench reads the type from it during
  // setup.
  start('work', { query })
  app = createApp(AppView, { tabs: [] }).use(createPinia())
  // The store can be used outside a component here because the line above has made its Pinia
  // active. Person and role must be known before mounting, as setup looks for kept tabs at once.
  useMainStore().updatePersonId(personId)
  useMainStore().updateGrade(grade)
  app.mount(document.body.appendChild(document.createElement('div')))
  await settle()
}

beforeEach(() => {
  // A new map for each test stands in for the secret store, so orders kept by one test don't reach
  // the next through it.
  const kept = new Map<string, string>()
  vi.spyOn(secrets, 'set').mockImplementation(async (name, value) => void kept.set(name, value))
  vi.spyOn(secrets, 'get').mockImplementation(async name => kept.get(name))
  // One row more than the limit of 100, so a loaded tab counts as one with many rows; the two
  // pages leave something for next().
  const records = Array.from({ length: 101 }, () => ({ workOrderNo: 'R1' }) as services.WorkOrder)
  getPage.mockImplementation(async () => makeEstateResult('', { records, pages: 2 }, true))
  const component = {
    setup() {
      workbench = useWorkbench()
      return () => h('p')
    },
  }
  setPageTable({ pages: [{ path: 'work' }], tabs: [], component: () => component })
})
afterEach(() => {
  app.unmount()
  asked()
})

// A type that no tab has gives position -1, which is raised to 0, so the first tab opens.
test.each([
  [{ type: 'c' }, 'c: 1'],
  [{ type: 'gone' }, 'a: 1'],
  [{}, 'a: 1'],
])('opened with %j', async (query, question) => {
  answerTabs('a', 'b', 'c')
  await openWorkbench(query)
  expect(asked()).toEqual([question])
})

test('fewer tabs than before, then none, then some again', async () => {
  answerTabs('a', 'b', 'c')
  await openWorkbench({ type: 'c' })
  answerTabs('a')
  await workbench.refresh()
  // The third tab was selected; with one tab left, position 2 is lowered to 0.
  expect([workbench.tabs.value.length, workbench.selected.value]).toEqual([1, 0])
  answerTabs()
  await workbench.refresh()
  expect(workbench.tabs.value).toEqual([])
  asked()
  answerTabs('a', 'b')
  // Without tabs a search first asks for them again, and only then has a tab to search in.
  await workbench.searchFor('林')
  expect(asked()).toContain('a: 林 1')
})

test('a search has pages of its own and ends with an empty text', async () => {
  answerTabs('a', 'b')
  await openWorkbench()
  await workbench.tabs.value[0]!.list.next()
  asked()
  await workbench.searchFor('林')
  await workbench.search.value!.next()
  await workbench.filterBy('2')
  await workbench.searchFor('')
  // The search starts at page 1 although the tab had reached page 2. The filter reloads the search
  // while it is shown, and the empty text then reloads the tab itself, still filtered.
  expect(asked()).toEqual(['a: 林 1', 'a: 林 2', 'a: 林 2 1', 'a: 2 1'])
  workbench.selected.value = 1
  await settle()
  // The filter belongs to the whole workbench, so a tab first shown later uses it too.
  expect(asked()).toEqual(['b: 2 1'])
})

test('a tab whose orders did not come asks for them again when it is shown', async () => {
  answerTabs('a', 'b')
  // Only the first question fails; later ones get the usual 101 rows. Tab a is therefore asked
  // again on return, while b already has rows.
  getPage.mockResolvedValueOnce(makeEstateResult<never>(''))
  await openWorkbench()
  for (const position of [1, 0, 1]) {
    workbench.selected.value = position
    await settle()
  }
  expect(asked()).toEqual(['a: 1', 'b: 1', 'a: 1'])
})

test('only the last three tabs keep many rows', async () => {
  answerTabs('a', 'b', 'c', 'd', 'e')
  await openWorkbench()
  for (const position of [1, 2, 3, 4]) {
    workbench.selected.value = position
    await settle()
  }
  asked()
  for (const position of [1, 0]) {
    workbench.selected.value = position
    await settle()
  }
  // Leaving a, b, c and d makes four full lists, so a is emptied. Going from e to b makes four
  // again; b is shown and is passed over, so c is emptied. Only the return to a needs a request.
  expect(asked()).toEqual(['a: 1'])
})

test('the next start of the same person in the same role begins with what this one showed', async () => {
  answerTabs('a', 'b')
  await leaveWorkbench()
  expect(JSON.stringify(localStorage)).not.toContain('R1')

  // Answers that never come make sure that whatever is shown was kept.
  getTabs.mockReturnValue(new Promise(() => {}))
  getPage.mockImplementation(() => new Promise(() => {}))
  const shown = async (personId: string, query = {}, grade = '1') => {
    asked()
    await openWorkbench(query, personId, grade)
    const { tabs } = workbench
    const found = [tabs.value.map(({ name }) => name), tabs.value[0]?.list.rows.value.length, asked()]
    app.unmount()
    return found
  }
  // Only 5 of the 101 rows are kept, and the first tab is asked for without waiting for the tabs.
  expect(await shown('7')).toEqual([['a 1', 'b 1'], 5, ['a: 1']])
  const nothing = [[], undefined, []]
  expect(await shown('8')).toEqual(nothing)
  expect(await shown('7', {}, '2')).toEqual(nothing)
  expect(await shown('')).toEqual(nothing)
  // An address that names a tab skips what was kept, even for the same person and role.
  expect(await shown('7', { type: 'b' })).toEqual(nothing)
})

test('what was kept gives way to the answers', async () => {
  answerTabs('a', 'b')
  await leaveWorkbench()
  asked()
  answerTabs('b', 'c')
  await openWorkbench({}, '7')
  expect(workbench.tabs.value.map(({ name }) => name)).toEqual(['b 1', 'c 1'])
  expect(workbench.tabs.value[0]!.list.rows.value).toHaveLength(101)
  // The request for a went out before the tabs came. Tab b keeps the list it had and is loaded
  // once it is the first; c waits until it is shown.
  expect(asked()).toEqual(['a: 1', 'b: 1'])
})
