// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, nextTick, type App } from 'vue'
import * as navigation from './navigation'
import { useRecord } from './record'
import { hideToast, shownToast } from './toast'
import AppView from './ui/app-view.vue'

let app: App
// The shown toast is kept by its module, not by the app, so unmounting alone would leave it in the
// next test's `state()`.
afterEach(() => {
  app.unmount()
  hideToast()
})

/** A page with a record whose answers come when the test says so. */
async function open(options?: Parameters<typeof useRecord<string, { month?: string }>>[1]) {
  // The calls of `ask` that wait for an answer. Calling an entry settles its question: without a
  // text it fails with 断网, with 'unreadable' it rejects, and with another text it succeeds.
  const questions: ((data?: string) => Promise<void>)[] = []
  const ask = () =>
    new Promise<{ success: boolean; data?: string; errMsg: string }>((resolve, reject) =>
      questions.push(async data => {
        if (data === 'unreadable') reject(new Error(data))
        else resolve({ success: data !== undefined, data, errMsg: data === undefined ? '断网' : '' })
        // A timer runs after the promise callbacks that are waiting, so whoever awaits the entry
        // finds the answer already worked into the record.
        await new Promise(done => setTimeout(done))
      }),
    )
  let bill!: ReturnType<typeof useRecord<string, { month?: string }>>
  const component = defineComponent({
    setup() {
      bill = useRecord(ask, options)
      return () => bill.record.value
    },
  })
  navigation.setPageTable({
    pages: [{ path: 'bill' }, { path: 'refusal' }],
    tabs: [],
    component: () => component,
  })
  navigation.start('bill')
  app = createApp(AppView, { tabs: [] })
  app.mount(document.body.appendChild(document.createElement('div')))
  await nextTick()
  const state = () => [bill.record.value, !!bill.retry.value, shownToast.value?.text]
  return {
    bill,
    state,
    isWaiting: () => !!document.querySelector('.loading'),
    // Hands over the open questions and empties the list, so each `take()` holds just what was
    // asked since the one before.
    take: () => questions.splice(0),
  }
}

test('a failure is told and can be tried again', async () => {
  const { bill, state, isWaiting, take } = await open()
  expect([state(), isWaiting()]).toEqual([[undefined, false, undefined], true])
  await take()[0]!()
  expect([state(), isWaiting()]).toEqual([[undefined, true, '断网'], false])
  // Not awaited, as this promise ends with the answer, which the test itself gives on the next
  // line.
  void bill.retry.value!()
  await take()[0]!('first')
  // The toast is left out of the comparison: that of the first failure may still be on screen.
  expect(state().slice(0, 2)).toEqual(['first', false])
})

test('what is shown stays when it can’t be had again, and the next show asks for it', async () => {
  const { bill, state, take } = await open()
  await take()[0]!('first')
  // The record has come and `renews` is off, so a further show asks nothing.
  navigation.showAgain()
  expect(take()).toEqual([])
  void bill.refresh()
  await take()[0]!()
  // The record is kept, so there is no `retry`, but the failure makes it due again. That is why
  // the next show asks.
  expect(state()).toEqual(['first', false, '断网'])
  navigation.showAgain()
  await take()[0]!('second')
  expect(state()[0]).toBe('second')
})

test('only the newest question counts, also when it fails', async () => {
  const { bill, state, take } = await open()
  void bill.reload()
  // The first question comes from the page's first show, the second from `reload`. They are
  // answered in reverse order, so 'old' arrives last and must be dropped.
  const [first, second] = take()
  await second!('new')
  await first!('old')
  expect(state()).toEqual(['new', false, undefined])
})

test('beneath another page it isn’t asked for; once it shows again, a single time', async () => {
  const { bill, state, take } = await open()
  await take()[0]!('first')
  navigation.open('refusal')
  void bill.reload()
  void bill.reload()
  expect(take()).toEqual([])
  // Both reloads were held back while the other page was on top; the return lets them through as
  // one question.
  void navigation.back()
  const questions = take()
  expect(questions).toHaveLength(1)
  await questions[0]!('second')
  expect(state()[0]).toBe('second')
})

test('what was saved shows, also when it can’t be had again', async () => {
  const { bill, take } = await open()
  await take()[0]!('first')
  // The record is the text 'first' here, and `saved` spreads it into an object of its characters
  // with `paid` added. Hence the cast, and a check for that one property.
  void bill.saved({ paid: true } as never)
  await take()[0]!()
  expect([bill.record.value, shownToast.value]).toEqual([expect.objectContaining({ paid: true }), undefined])
})

test('what can’t be read is a failure like others', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { state, isWaiting, take } = await open()
  await take()[0]!('unreadable')
  expect([state().slice(0, 2), isWaiting()]).toEqual([[undefined, true], false])
})

test('the filter changes with what is shown, or stays with it', async () => {
  const { bill, take } = await open({ filter: { month: '2026-01' } })
  const shown = () => [bill.record.value, bill.filter.value.month]
  await take()[0]!('January')
  // This question fails, so the filter stays at January together with the record. The one for
  // March changes neither until its answer is there.
  void bill.choose({ month: '2026-02' })
  await take()[0]!()
  expect(shown()).toEqual(['January', '2026-01'])
  void bill.choose({ month: '2026-03' })
  expect(shown()).toEqual(['January', '2026-01'])
  await take()[0]!('March')
  expect(shown()).toEqual(['March', '2026-03'])
})

test('what others change is asked for at every show, a single time', async () => {
  const { bill, state, take } = await open({ renews: true })
  // At the first show the record is both due and one that renews, yet this must lead to one
  // question, not two.
  const first = take()
  expect(first).toHaveLength(1)
  await first[0]!('first')
  navigation.showAgain()
  const next = take()
  expect(next).toHaveLength(1)
  await next[0]!('second')
  expect(state()[0]).toBe('second')

  navigation.open('refusal')
  void bill.refresh()
  void navigation.back()
  // The held-back `refresh` and the show on return both want the record, and they have to end in
  // the same question.
  expect(take()).toHaveLength(1)
})

test('what changes while the first answer is on its way is asked for again', async () => {
  const { state, isWaiting, take } = await open({ renews: true })
  const [first] = take()
  // With no record yet, this show asks anew instead of relying on the answer under way. 'old' is
  // then dropped, and the loading sign stays until 'new' has come.
  navigation.showAgain()
  const [second] = take()
  await first!('old')
  expect([state()[0], isWaiting()]).toEqual([undefined, true])
  await second!('new')
  expect([state()[0], isWaiting()]).toEqual(['new', false])
})
