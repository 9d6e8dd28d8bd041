/*
 * Checks how paged lists load, fail, retry and end, and also how rows are grouped by day and
 * marked. Where timing matters, the tests drive a list through a hand-worked service: `reload` or
 * `next` puts a question in its queue, `take` empties that queue, and `answer` settles one
 * question. Those calls aren't awaited there, because the answer comes only from a later line of
 * the test. Where timing plays no part, mocks answer at once from a prepared series.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { byDay } from './dates'
import { allRows, createPager, createTabs, type LoadPage, type PageAnswer, type PageQuery } from './pager'
import { createSelection } from './selection'

type Query = PageQuery & { text?: string }

/** A service whose answers come when the test says so. */
function service() {
  const open: { query: Query; answer: (data: PageAnswer<string>['data'] | 'failure') => Promise<void> }[] = []
  const load: LoadPage<string, { text?: string }> = query =>
    new Promise(resolve =>
      open.push({
        query,
        async answer(data) {
          resolve(data === 'failure' ? { success: false } : { success: true, data })
          // A timer fires only after the pending promise callbacks, so the list has taken in the
          // answer before the test looks at it.
          await new Promise(done => setTimeout(done))
        },
      }),
    )
  // Taking also removes, so a test sees just the questions asked since the last `take`; an empty
  // array proves that nothing was asked.
  return { load, take: () => open.splice(0) }
}

const page = (...records: string[]) => ({ records, pages: 3 })

afterEach(() => vi.restoreAllMocks())

test('pages are appended one at a time up to the last, and a failed one is asked again', async () => {
  const { load, take } = service()
  const list = createPager(load)
  // Before the first `reload`, `next` asks nothing.
  list.next()
  expect([take(), list.isLoaded.value]).toEqual([[], false])

  list.reload()
  await take()[0]!.answer(page('a'))
  // The second call comes while page 2 is still under way and must not ask again, so `more` stays
  // empty.
  list.next()
  list.next()
  const [second, ...more] = take()
  expect([second!.query, more]).toEqual([{ current: 2, size: 20 }, []])
  await second!.answer('failure')
  expect([list.rows.value, list.loading.value]).toEqual([['a'], 0])
  // The retry fails as well, which leaves the list at page 2 for the loop below.
  list.failure.value!.retry()
  await take()[0]!.answer('failure')

  for (const [current, record] of [
    [2, 'b'],
    [3, 'c'],
  ] as const) {
    // Asking again clears the old failure at once, before any answer is there.
    list.next()
    expect(list.failure.value).toBe(undefined)
    const [question] = take()
    expect(question!.query.current).toBe(current)
    await question!.answer(page(record))
  }
  expect([list.rows.value, list.isComplete.value]).toEqual([['a', 'b', 'c'], true])
  // Page 3 of 3 has come, so there is nothing left to ask.
  list.next()
  expect(take()).toEqual([])
})

type Pages = PageAnswer<string>['data'][]

// Each case gives the answers in order and the rows expected at the end. The number of answers is
// also the number of calls allowed: with pages 'a', 'b', 'b' the third call is made, but its
// repeated row is not added.
test.each<[string, Pages, string]>([
  ['a page without rows', [{ records: ['a'] }, { records: ['b'] }, {}], 'ab'],
  ['the last page once more', [{ records: ['a'] }, { records: ['b'] }, { records: ['b'] }], 'ab'],
  ['the counted rows', [{ records: ['a'], total: 2 }, { records: ['b'] }, { records: [] }], 'ab'],
  ['counts of 0', [{ records: ['a'], pages: 0, total: 0 }, { records: ['b'], pages: 0 }, {}], 'ab'],
  [
    'counts as texts',
    [
      { records: ['a'], pages: '2', total: '9' },
      { records: ['b'], pages: '2' },
    ],
    'ab',
  ],
  ['an answer without data', [undefined], ''],
])('%s ends a list', async (_name, answers, rows) => {
  const load = vi.fn<LoadPage<string>>()
  for (const data of answers) load.mockResolvedValueOnce({ success: true, data })
  const list = createPager(load)
  await list.reload()
  // Five turns are more than any case needs, so a list that doesn't stop would exceed the expected
  // number of calls.
  for (let turn = 0; turn < 5; turn++) await list.next()
  expect(load).toHaveBeenCalledTimes(answers.length)
  // Once complete, the count is that of the rows held: 2 for the texts case, although its answer
  // gave a total of '9'.
  expect([list.rows.value.join(''), list.isComplete.value, list.count.value]).toEqual([
    rows,
    true,
    rows.length,
  ])
})

test('who needs a whole list gets every page of it, or none', async () => {
  const failed = { success: false, errMsg: 'busy' }
  const load = (last: object) =>
    vi
      .fn<(query: PageQuery) => Promise<PageAnswer<string> & { errMsg: string }>>()
      .mockResolvedValueOnce({ success: true, errMsg: '', data: { records: ['a'] } })
      .mockResolvedValueOnce({ success: true, errMsg: '', data: { records: ['b'] } })
      .mockResolvedValueOnce({ success: true, errMsg: '', ...last })
  expect(await allRows(load({}))).toEqual({ success: true, errMsg: '', data: ['a', 'b'] })
  // The failed answer comes back as it is, and the rows 'a' and 'b' fetched before it are dropped.
  expect(await allRows(load(failed))).toEqual(failed)
})

test('a list that is empty now shows nothing', async () => {
  const { load, take } = service()
  const list = createPager(load)
  list.reload()
  await take()[0]!.answer(page('deleted'))
  list.reload()
  await take()[0]!.answer(undefined)
  expect(list.rows.value).toEqual([])
})

test('a row that a new one has moved to the next page stands there once', async () => {
  const order = (id: number, timeLeft: number) => ({ id, timeLeft })
  const load = vi
    .fn<LoadPage<ReturnType<typeof order>>>()
    .mockResolvedValueOnce({ success: true, data: { records: [order(3, 20), order(2, 10)], total: 3 } })
    .mockResolvedValueOnce({ success: true, data: { records: [order(2, 9), order(1, 5)], total: 4 } })
  // The third argument gives the key that tells rows apart. Order 2 comes on both pages with a
  // different `timeLeft`, so comparing whole rows would not find the repeat.
  const list = createPager(load, undefined, ({ id }) => id)
  await list.reload()
  await list.next()
  expect(list.rows.value.map(({ id }) => id)).toEqual([3, 2, 1])
})

test('a loader that throws has failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const list = createPager(() => Promise.reject(new Error('broken')))
  await list.reload()
  expect([list.loading.value, list.failure.value?.current]).toEqual([0, 1])
})

test('rows of two searches never mix', async () => {
  const { load, take } = service()
  let text = 'old'
  const list = createPager(load, () => ({ text }))
  list.reload()
  await take()[0]!.answer(page('old 1'))

  text = 'new'
  list.reload()
  await take()[0]!.answer('failure')
  list.next()
  const [next] = take()
  // The failed reload left the old rows standing, so their next page is asked with the old text,
  // although `text` is 'new' by now.
  expect(next!.query).toEqual({ text: 'old', current: 2, size: 20 })

  // The search is tried again before the page of the old one has come.
  list.reload()
  await take()[0]!.answer(page('new 1'))
  // This answer belongs to the old search and arrives after the new rows, so it must be ignored.
  await next!.answer(page('old 2'))
  expect(list.rows.value).toEqual(['new 1'])
  list.next()
  expect(take()[0]!.query).toEqual({ text: 'new', current: 2, size: 20 })
})

test('a tab loads when it is first shown, and again after a reload or a failure', async () => {
  const { load, take } = service()
  const tabs = createTabs(['0', '1', '2'].map(text => createPager(load, () => ({ text }))))
  const asked = async (answer: PageAnswer<string>['data'] | 'failure' = page()) => {
    // The question may be asked only after Vue has reacted to the change of tab, hence the wait
    // before taking.
    await nextTick()
    const questions = take()
    await Promise.all(questions.map(question => question.answer(answer)))
    return questions.map(({ query }) => query.text).join()
  }
  expect(await asked()).toBe('0')
  tabs.selected.value = 1
  expect(await asked('failure')).toBe('1')
  tabs.selected.value = 0
  // Tab 0 has loaded, even if without rows, so coming back to it asks nothing.
  expect(await asked()).toBe('')
  tabs.reload()
  // A reload asks at once just for the tab on show; tab 1, whose load failed, asks when it is
  // selected again.
  expect(await asked()).toBe('0')
  tabs.selected.value = 1
  expect(await asked()).toBe('1')
})

test('a day that two pages share stands once', () => {
  const rows = ['2024-05-23 23:59:59', '2024-05-22 08:00:00', '2024-05-22 07:00:00']
  const at = (row: string) => row
  expect(byDay(rows, at).map(({ day, rows }) => [day, rows.length])).toEqual([
    ['2024-05-23', 1],
    ['2024-05-22', 2],
  ])
  // Midnight in local time must give the local day; read as UTC, it would fall on 2024-01-01 in
  // zones east of Greenwich.
  expect(byDay([new Date(2024, 0, 2, 0, 0).getTime()], time => time)[0]!.day).toBe('2024-01-02')
})

test('rows that arrive while all are marked are marked too; a reload leaves no others', () => {
  const rows = ref([1, 2])
  const selection = createSelection(
    () => rows.value,
    row => row,
  )
  selection.toggle(2)
  expect(selection.marked.value).toEqual([2])
  selection.markAll(true)
  // Unmarking one row doesn't end the marking of all: 3, added to the same array, is marked while
  // 1 stays out.
  selection.toggle(1)
  rows.value.push(3)
  expect(selection.marked.value).toEqual([2, 3])
  // A new array stands for a reload: 2 and 3 are gone, 4 is marked on arrival, and 1 is marked
  // again despite having been unmarked before.
  rows.value = [1, 4]
  expect(selection.marked.value).toEqual([1, 4])
  selection.markAll(false)
  expect(selection.marked.value).toEqual([])
})
