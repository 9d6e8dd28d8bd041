// @vitest-environment happy-dom
import { createApp, defineComponent, h, nextTick, onMounted, ref, type App } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { bus } from './bus'
import { host } from './host'
import * as navigation from './navigation'
import { usePage, type Page } from './page'
import { lazy } from './lazy'
import { showLoading } from './loading'
import AppView from './ui/app-view.vue'
import Popup from './ui/popup.vue'

/**
 * What the recorder pages have been told, in order. Tests compare it as a whole or filter it, so
 * it starts empty for each of them.
 */
let steps: string[] = []
/**
 * The newest page made under each name. Opening a route again overwrites its entry, so a test that
 * needs the earlier page has to keep it first.
 */
let pages: Record<string, Page> = {}
/**
 * What the `back` hook of a recorder page answers; true means that the page has handled the back
 * key and stays.
 */
let backAnswer = false
let app: App
/**
 * Called when a recorder page is mounted, so its calls count the pages that were really built and
 * not those that were only on the stack for a moment.
 */
const loadChunk = vi.fn()

/** A page that writes down its life. */
const recorder = (name: string) =>
  defineComponent({
    setup() {
      const step = (text: string) => () => void steps.push(`${name} ${text}`)
      pages[name] = usePage({
        load: query => void steps.push(`${name} load ${JSON.stringify(query)}`),
        show: step('show'),
        hide: step('hide'),
        unload: step('unload'),
        back: source => {
          steps.push(`${name} back ${source}`)
          return backAnswer
        },
      })
      onMounted(loadChunk)
      return () => h('p', name)
    },
  })

/**
 * The stack changes within the call, but Vue mounts pages in a later tick. Tests wait here before
 * they read `pages` or the steps of a page just opened.
 */
const settle = async () => {
  await nextTick()
  await nextTick()
}
const routes = () => navigation.pageStack().map(page => page.route)

// The navigation module keeps its state from test to test, so the guard, the table and the stack
// are all set anew. The table has to be there before `start` looks for its page. After the wait
// `steps` already holds the load and show of tab-1.
beforeEach(async () => {
  steps = []
  pages = {}
  backAnswer = false
  loadChunk.mockClear()
  navigation.guardTabs(() => true)
  navigation.setPageTable({
    pages: ['tab-1', 'tab-2', 'a', 'b', 'call', 'late'].map(path => ({
      path,
      ownBar: true,
      staysOnTop: path === 'call',
    })),
    tabs: ['tab-1', 'tab-2'],
    // The promise never settles, so the page "late" stays one whose script is still on its way.
    component: path => (path === 'late' ? lazy(() => new Promise(() => {})) : recorder(path)),
  })
  navigation.start('tab-1')
  app = createApp(AppView, { tabs: [] })
  app.mount(document.body.appendChild(document.createElement('div')))
  await settle()
})
afterEach(() => app.unmount())

describe('page stack', () => {
  it('tells pages of their life in order', async () => {
    navigation.open('/a?x=1')
    await settle()
    // Query values reach `load` as texts: 3 becomes "3" and null the empty text, while the & and =
    // inside a value must not split it.
    navigation.replace('/b', { query: { text: 'A&B=2', none: null, count: 3 } })
    await settle()
    await navigation.back()
    // A page that is replaced gets `unload` without a `hide` before it, and tab-1 isn't shown in
    // between, as b takes the place of a directly.
    expect(steps).toEqual([
      'tab-1 load {}',
      'tab-1 show',
      'tab-1 hide',
      'a load {"x":"1"}',
      'a show',
      'a unload',
      'b load {"text":"A&B=2","none":"","count":"3"}',
      'b show',
      'b back program',
      'b unload',
      'tab-1 show',
    ])
  })

  it('changes at the call, so that a page opened and replaced at once never loads', async () => {
    // Forgets the mounting of tab-1 during the set-up, so that the single call expected below is
    // that of b.
    loadChunk.mockClear()
    navigation.open('/a')
    expect(routes()).toEqual(['tab-1', 'a'])
    navigation.replace('/b')
    await settle()
    expect(routes()).toEqual(['tab-1', 'b'])
    expect(loadChunk).toHaveBeenCalledTimes(1)
  })

  it('opens a page once when two taps ask for it', () => {
    navigation.open('/a?x=1')
    // The number 1 and the text "1" make the same address, so the second call opens nothing and
    // still answers true. With x=2 it is another page, though the route is the same.
    expect(navigation.open('/a', { query: { x: 1 } })).toBe(true)
    expect(routes()).toEqual(['tab-1', 'a'])
    navigation.open('/a?x=2')
    expect(routes()).toEqual(['tab-1', 'a', 'a'])
  })

  it('leaves a call on top of what is opened and loading beneath it', async () => {
    navigation.open('/call')
    navigation.open('/a')
    navigation.open('/a')
    showLoading()
    await settle()
    expect(routes()).toEqual(['tab-1', 'a', 'call'])
    // The call is on top, and its list is empty: the indicator went to the page beneath it, which
    // is the one being worked on.
    expect(navigation.topPage()!.loading.value).toEqual([])
    await navigation.back()
    expect(steps.filter(step => /^a (load|show)/.test(step))).toEqual(['a load {}', 'a show'])
  })

  it('makes a fresh page when a page is replaced by itself', async () => {
    navigation.open('/a')
    await settle()
    const first = pages.a
    navigation.replace('/a')
    await settle()
    expect(pages.a).not.toBe(first)
    expect(first!.isGone).toBe(true)
  })

  it('refuses unknown pages, names of built-in properties and tab pages', () => {
    // Every plain object has a `constructor`, so a careless lookup in a table would find a page of
    // that name. "tab-2" does exist, but tab pages are reached by `switchTab`.
    expect(['/none', '/constructor', '/tab-2', '/undefined?'].map(path => navigation.open(path))).toEqual(
      Array(4).fill(false),
    )
    expect(routes()).toEqual(['tab-1'])
  })

  it('keeps tab pages alive and closes all others on a switch', async () => {
    navigation.open('/a')
    await settle()
    navigation.switchTab('/tab-2')
    await settle()
    navigation.switchTab('/tab-1')
    await settle()
    // The filter catches "unload" too. tab-1 loads once although it is left and shown again,
    // whereas a is unloaded by the switch.
    expect(steps.filter(step => step.includes('load'))).toEqual([
      'tab-1 load {}',
      'a load {}',
      'a unload',
      'tab-2 load {}',
    ])
    expect(steps.at(-1)).toBe('tab-1 show')
    navigation.guardTabs(path => path !== 'tab-2')
    expect(navigation.switchTab('/tab-2')).toBe(false)
    expect(routes()).toEqual(['tab-1'])
  })

  it('switches to a tab beneath what has come to lie over a page, and not for a page that was left', async () => {
    navigation.open('/a')
    const a = navigation.topPage()
    navigation.open('/b')
    // The second argument is the page that asks for the switch. It is closed along with the tab
    // beneath it, and b, which lies over it, stays.
    navigation.switchTab('/tab-2', a)
    expect(routes()).toEqual(['tab-2', 'b'])
    // By now a is off the stack, so its request changes nothing.
    navigation.switchTab('/tab-1', a)
    expect(routes()).toEqual(['tab-2', 'b'])
  })

  it('goes back several pages, and leaves the application from the bottom one', async () => {
    const quit = vi.spyOn(host, 'quit').mockImplementation(() => {})
    navigation.open('/a')
    navigation.open('/b')
    // Five steps are more than the two pages above the tab: going back by program stops at the
    // bottom page, and only the back key there asks the host to quit.
    await navigation.back(5)
    expect(routes()).toEqual(['tab-1'])
    expect(quit).not.toHaveBeenCalled()
    navigation.pressBack()
    expect(quit).toHaveBeenCalledOnce()
  })

  it('leads to the first tab from a page whose script is still on its way', async () => {
    // Starts the count from zero, whatever calls an earlier test has made.
    const quit = vi.spyOn(host, 'quit').mockReset()
    // Now "late" is the bottom page and no tab. The back key would quit from a loaded bottom page,
    // but here it leads to the first tab.
    navigation.replace('/late')
    await settle()
    navigation.pressBack()
    expect(routes()).toEqual(['tab-1'])
    expect(quit).not.toHaveBeenCalled()
  })

  it('lets a page handle the back key', async () => {
    navigation.open('/a')
    await settle()
    backAnswer = true
    navigation.pressBack()
    expect(routes()).toEqual(['tab-1', 'a'])
    backAnswer = false
    navigation.pressBack()
    expect(routes()).toEqual(['tab-1'])
  })

  it('shows no page that a show hook has already left', async () => {
    navigation.setPageTable({
      pages: ['tab-1', 'a', 'b'].map(path => ({ path, ownBar: true })),
      tabs: ['tab-1'],
      component: path =>
        path === 'a'
          ? {
              setup() {
                // Leaves the page in the middle of its show hooks. The second hook, registered
                // after this one, must then not run, or it would start work for a page that is
                // gone.
                usePage({ show: () => void navigation.replace('/b') })
                usePage({ show: () => void steps.push('a show') })
                return () => null
              },
            }
          : recorder(path),
    })
    navigation.start('tab-1')
    navigation.open('/a')
    await settle()
    expect(routes()).toEqual(['tab-1', 'b'])
    expect(steps).not.toContain('a show')
    expect(steps.at(-1)).toBe('b show')
  })

  // There is no wait here: both hooks run within the call of `setForeground`.
  it('hides and shows the page with the application', () => {
    navigation.setForeground(false)
    navigation.setForeground(true)
    expect(steps.slice(-2)).toEqual(['tab-1 hide', 'tab-1 show'])
  })
})

describe('a page', () => {
  it('ends its timers and listeners when it is left, but hears events while it is covered', async () => {
    vi.useFakeTimers()
    const heard = vi.fn()
    navigation.open('/a')
    await settle()
    pages.a!.on(bus, 'news', heard)
    pages.a!.after(1000, heard)
    pages.a!.every(100, heard)
    navigation.open('/b')
    await settle()
    bus.emit('news')
    // Only the event is counted, as the faked clock hasn't moved yet. Both timers are still
    // pending when the page is left, so the 5000 ms below would show any that survived.
    expect(heard).toHaveBeenCalledTimes(1)
    await navigation.back(2)
    bus.emit('news')
    vi.advanceTimersByTime(5000)
    expect(heard).toHaveBeenCalledTimes(1)
    vi.useRealTimers()
  })

  it('accepts only the newest answer, and none once it is gone', async () => {
    navigation.open('/a')
    await settle()
    const latest = pages.a!.latest()
    const [first, second] = [latest(), latest()]
    // Beginning a second question makes the first one outdated at once, before either has an
    // answer.
    expect([first(), second()]).toEqual([false, true])
    await navigation.back()
    expect(second()).toBe(false)
  })

  it('reports to its opener also after it has closed', async () => {
    const selectStaff = vi.fn()
    navigation.open('/a', { events: { selectStaff } })
    await settle()
    const page = pages.a!
    await navigation.back()
    page.opener.emit('selectStaff', [1])
    // The opener gave no handler for this event; emitting it must not throw.
    page.opener.emit('unknown')
    expect(selectStaff).toHaveBeenCalledExactlyOnceWith([1])
  })

  it('takes its loading mask with it, and asks for none once it has gone', async () => {
    navigation.open('/a')
    await settle()
    const top = navigation.topPage()!
    const done = showLoading()
    const work = pages.a!.loading(new Promise(() => {}))
    done()
    // Taking the indicator away twice must not remove that of `work`, which is still running, so
    // one is left.
    done()
    expect(top.loading.value).toHaveLength(1)
    await navigation.back()
    expect(top.loading.value).toHaveLength(0)

    const late = vi.fn()
    pages.a!.after(0, late)
    // The work of a page that is gone still runs and gives its result, but the tab now on top gets
    // no indicator from it.
    expect(await pages.a!.loading(async () => navigation.topPage()!.loading.value)).toEqual([])
    await new Promise(resolve => setTimeout(resolve, 5))
    expect(late).not.toHaveBeenCalled()
    void work
  })

  it('leaves itself once, and takes no input before', async () => {
    vi.useFakeTimers()
    navigation.open('/a')
    navigation.open('/b')
    await settle()
    pages.b!.close(1000)
    // The first call counts. If the shorter delay replaced it, the page would be gone at 500 ms
    // and not still there at 999.
    pages.b!.close(500)
    await settle()
    expect(document.querySelector<HTMLElement>('[data-route=b]')!.inert).toBe(true)
    vi.advanceTimersByTime(999)
    expect(routes()).toEqual(['tab-1', 'a', 'b'])
    vi.advanceTimersByTime(1)
    // Closing b again must not take a, which is now on top, off the stack.
    pages.b!.close()
    expect(routes()).toEqual(['tab-1', 'a'])

    pages.a!.close(1000)
    navigation.open('/b')
    // The delay of a ends while b lies over it: a is taken out from beneath and b stays.
    vi.advanceTimersByTime(1000)
    expect(routes()).toEqual(['tab-1', 'b'])
    vi.useRealTimers()
  })

  it('takes no input while the host closes the application, and goes from beneath a call', async () => {
    const quit = vi.spyOn(host, 'quit').mockImplementation(() => {})
    navigation.start('/a')
    await settle()
    pages.a!.close()
    pages.a!.close()
    await settle()
    expect(quit).toHaveBeenCalledOnce()
    expect(document.querySelector<HTMLElement>('[data-route=a]')!.inert).toBe(true)
    // The page takes no touch any more, but the back key still asks the host again, so a user
    // isn't stuck if the host did nothing.
    navigation.pressBack()
    expect(quit).toHaveBeenCalledTimes(2)

    // A host may keep the application and show it again. What was done isn't there to be done twice.
    const sent = pages.a
    navigation.setForeground(false)
    navigation.setForeground(true)
    await settle()
    expect(document.querySelector<HTMLElement>('[data-route=a]')!.inert).toBe(false)
    expect([sent!.isGone, pages.a!.isGone]).toEqual([true, false])

    navigation.open('/b')
    await settle()
    pages.b!.close(0, () => {})
    navigation.setForeground(true)
    // The function given to `close` does nothing, and yet b is off the stack once the application
    // is shown again.
    expect(routes()).toEqual(['a'])

    navigation.start('/b')
    await settle()
    navigation.open('/call')
    pages.b!.close()
    expect(routes()).toEqual(['call'])
  })

  it('polls in one chain until the step is done or the page is hidden', async () => {
    vi.useFakeTimers()
    navigation.open('/a')
    await settle()
    const counted: string[] = []
    // One resolver for each question still without an answer. The test thus decides when an answer
    // comes, and the length tells how many questions are open.
    const answers: ((isDone: boolean) => void)[] = []
    const poll = pages.a!.poll(async isLatest => {
      const isDone = await new Promise<boolean>(resolve => answers.push(resolve))
      if (isLatest()) counted.push(isDone ? 'done' : 'waiting')
      return isDone
    }, 1000)
    // Answers the oldest question and then lets one interval pass, so that a chain that goes on
    // has asked its next question by the end.
    const answer = async (isDone: boolean) => {
      answers.shift()!(isDone)
      await vi.advanceTimersByTimeAsync(1000)
    }
    poll.start()
    poll.start()
    await answer(false)
    // Both starts have asked, but the second made the first outdated: its answer isn't counted and
    // asks nothing further, so only the second question is open.
    expect([counted, answers.length]).toEqual([[], 1])
    await answer(false)
    expect([counted, answers.length]).toEqual([['waiting'], 1])

    navigation.setForeground(false)
    await answer(true)
    poll.start()
    // The answer came while the page was hidden and isn't counted, and `start` asks nothing until
    // the page is shown.
    expect([counted, answers.length]).toEqual([['waiting'], 0])

    navigation.setForeground(true)
    poll.start()
    await answer(true)
    expect([counted, answers.length]).toEqual([['waiting', 'done'], 0])
    vi.useRealTimers()
  })
})

describe('an open popup', () => {
  async function withPopup(keepsPage: boolean) {
    const show = ref(true)
    navigation.setPageTable({
      pages: ['tab-1', 'a'].map(path => ({ path, ownBar: true })),
      tabs: ['tab-1'],
      component: () => ({
        render: () =>
          h(Popup, {
            show: show.value,
            keepsPage,
            'onUpdate:show': (value: boolean) => (show.value = value),
          }),
      }),
    })
    navigation.start('tab-1')
    navigation.open('a')
    await settle()
    // The popup writes its closing back to this ref, so callers can see it without looking at the
    // document.
    return show
  }

  it.each([
    { name: 'closes by the back key and the page stays', keepsPage: false, press: true, stays: true },
    { name: 'closes and lets a programmatic back pass', keepsPage: false, press: false, stays: false },
    { name: 'keeps the page where it is told to', keepsPage: true, press: false, stays: true },
  ])('$name', async ({ keepsPage, press, stays }) => {
    const show = await withPopup(keepsPage)
    if (press) navigation.pressBack()
    else await navigation.back()
    expect(show.value).toBe(false)
    expect(routes()).toEqual(stays ? ['tab-1', 'a'] : ['tab-1'])
    await settle()
    // With the popup closed nothing holds the key back, so it leaves a. Where a had already gone,
    // the stack stays at its bottom page.
    navigation.pressBack()
    expect(routes()).toEqual(['tab-1'])
  })
})
