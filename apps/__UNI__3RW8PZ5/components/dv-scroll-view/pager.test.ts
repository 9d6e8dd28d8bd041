/*
 * Drives the pager and the tabs against a fake service that keeps each question open until the
 * test answers it. A test can so count the questions, answer them out of order and look at the
 * list while an answer is due. `take` empties the queue, so it returns just what was asked since
 * the last call.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { PageQuery } from '../../config/environment'
import { createPager, createTabs, type LoadPage } from './pager'

type Query = PageQuery & { text?: string }

/** A service whose answers come when the test says so. */
function service() {
  const open: { query: Query; answer: (records: string[] | 'failure', pages?: number) => Promise<void> }[] =
    []
  const load: LoadPage<string, { text?: string }> = query =>
    new Promise(resolve =>
      open.push({
        query,
        async answer(records, pages = 3) {
          const isFailure = records === 'failure'
          resolve(
            isFailure
              ? { success: false, errMsg: '' }
              : { success: true, errMsg: '', data: { records, pages } },
          )
          // Waits one timer turn, so that the pager has dealt with the answer before the test
          // looks at it.
          await new Promise(done => setTimeout(done))
        },
      }),
    )
  return { load, open, take: () => open.splice(0) }
}

test('pages are appended one at a time up to the last, and a failed one is asked again', async () => {
  const { load, take } = service()
  const list = createPager(load)
  list.next()
  // Before the first load the current page and the page count are both 0, so there is no next page
  // to ask for.
  expect(take()).toEqual([])

  list.reload()
  await take()[0]!.answer(['a'])
  list.next()
  // The first call has set `isLoading` at once, so this one asks nothing.
  list.next()
  const [second, ...more] = take()
  expect([second!.query, more]).toEqual([{ current: 2, size: 20 }, []])
  await second!.answer('failure')
  expect([list.rows.value, list.isLoading.value]).toEqual([['a'], false])
  list.retry.value!()
  await take()[0]!.answer('failure')

  // Two failures have left the shown page at 1, so `next` asks for page 2 again, just as `retry`
  // did.
  for (const [current, record] of [
    [2, 'b'],
    [3, 'c'],
  ] as const) {
    list.next()
    expect(list.retry.value).toBe(undefined)
    const [question] = take()
    expect(question!.query.current).toBe(current)
    await question!.answer([record])
  }
  expect(list.rows.value).toEqual(['a', 'b', 'c'])
  list.next()
  expect(take()).toEqual([])
})

test('rows of two searches never mix', async () => {
  const { load, take } = service()
  let text = 'old'
  const list = createPager(load, () => ({ text }))
  list.reload()
  await take()[0]!.answer(['old 1'])

  text = 'new'
  list.reload()
  await take()[0]!.answer('failure')
  list.next()
  const [next] = take()
  // The failed reload didn't replace the filter of the shown rows, which are page 1 of 3 of the
  // old search.
  expect(next!.query).toEqual({ text: 'old', current: 2, size: 20 })

  // The search is tried again before the page of the old one has come.
  list.reload()
  await take()[0]!.answer(['new 1'])
  // A newer question has overtaken this one. If its answer counted, "old 2" would be appended to
  // the new rows.
  await next!.answer(['old 2'])
  expect(list.rows.value).toEqual(['new 1'])
  list.next()
  expect(take()[0]!.query).toEqual({ text: 'new', current: 2, size: 20 })
})

test('a tab loads when it is first shown, and again after a reload', async () => {
  const { load, take } = service()
  const tabs = createTabs(['0', '1', '2'].map(text => createPager(load, () => ({ text }))))
  const asked = async () => {
    // The watcher on `selected` runs only in the next flush, so a tab's question isn't there
    // earlier.
    await nextTick()
    const questions = take()
    await Promise.all(questions.map(({ answer }) => answer([])))
    return questions.map(({ query }) => query.text).join()
  }
  expect(await asked()).toBe('0')
  tabs.selected.value = 1
  expect(await asked()).toBe('1')
  tabs.selected.value = 0
  expect(await asked()).toBe('')
  tabs.reload()
  // Tab 0 is asked at once because it is selected; tab 1 is merely stale and asks when it is
  // selected again.
  expect(await asked()).toBe('0')
  tabs.selected.value = 1
  expect(await asked()).toBe('1')
})
