import { getCurrentInstance, inject, onBeforeMount, onBeforeUnmount, onMounted, type InjectionKey } from 'vue'
import type { EventBus, Listener } from './bus'
import { createLatest } from './latest'
import { finish, showLoading } from './loading'
import {
  addHooks,
  closePage,
  componentLeaves,
  componentLoads,
  componentMounted,
  replace,
  switchTab,
  type OpenOptions,
  type PageEntry,
  type PageHooks,
} from './navigation'

export const pageKey: InjectionKey<PageEntry> = Symbol('page')

/**
 * Ties a component to the life of the page it stands on. Timers, listeners and questions made through the
 * result end with the component. Small components use it as well as pages.
 */
export function usePage(hooks: PageHooks = {}) {
  const entry = inject(pageKey)
  if (!entry || !getCurrentInstance())
    throw new Error('usePage belongs in the setup of a component on a page')

  const endings = new Set<() => void>()
  /** Actions that wait until the page shows again. */
  const due = new Set<() => unknown>()
  /** Those of `due` that have just run; the page's own `show`, which follows, doesn't repeat them. */
  let caughtUp: (() => unknown)[] = []
  const polls = new Set<{ stop(): void }>()
  let isGone = false
  const set = addHooks(entry, {
    ...hooks,
    show() {
      caughtUp = [...due]
      due.clear()
      caughtUp.forEach(action => void action())
      try {
        hooks.show?.()
      } finally {
        caughtUp = []
      }
    },
    hide() {
      polls.forEach(poll => poll.stop())
      hooks.hide?.()
    },
    unload() {
      isGone = true
      try {
        hooks.unload?.()
      } finally {
        endings.forEach(end => end())
        endings.clear()
      }
    },
  })
  onBeforeMount(() => componentLoads(entry, set))
  onMounted(() => componentMounted(entry, set))
  onBeforeUnmount(() => componentLeaves(entry, set))

  /** Runs `end` when the component goes; the returned function runs it now. */
  function ending(end: () => void) {
    const once = () => {
      endings.delete(once)
      end()
    }
    if (isGone) end()
    else endings.add(once)
    return once
  }

  /** Runs an action later, unless the page has gone by then. Returns the way to cancel. */
  function after(milliseconds: number, action: () => void) {
    const timer = setTimeout(() => {
      cancel()
      action()
    }, milliseconds)
    const cancel = ending(() => clearTimeout(timer))
    return cancel
  }

  /** For questions of which only the newest counts; none does once the page has gone. */
  const latest = () => createLatest(() => isGone)

  return {
    query: entry.query,
    route: entry.route,
    title: entry.title,
    /** True once the page has been left. */
    get isGone() {
      return isGone
    },
    after,
    every(milliseconds: number, action: () => void) {
      const timer = setInterval(action, milliseconds)
      return ending(() => clearInterval(timer))
    },
    on(bus: EventBus, name: string, listener: Listener) {
      return ending(bus.on(name, listener))
    },
    ending,
    latest,
    /**
     * An action that a change elsewhere calls for, such as loading again. Beneath another page, or while this one is
     * being left, its failure would take the place of what the user reads: it waits until the page shows, and runs once.
     */
    whenShown: (action: () => unknown) => async () => {
      if (isGone || entry.isLeaving.value || (set.isMounted && !set.isShown)) due.add(action)
      else if (!caughtUp.includes(action)) await action()
    },
    /**
     * Repeats a step, with a pause after each, until it gives true: `const payment = page.poll(askForPayment, 2000)`,
     * then `payment.start()`, also to begin anew. Hiding or leaving the page ends it, so start it in `show`. After
     * a question the step asks `isLatest()` whether the answer still counts.
     */
    poll(step: (isLatest: () => boolean) => Promise<boolean | void>, milliseconds: number) {
      const turn = latest()
      let cancel = () => {}
      const poll = {
        /** Ends with the first step. */
        async start() {
          poll.stop()
          if (isGone || (set.isMounted && !set.isShown)) return
          await run(turn())
        },
        stop() {
          turn.forget()
          cancel()
        },
      }
      async function run(isLatest: () => boolean) {
        const isDone = await step(isLatest)
        if (isLatest() && !isDone) cancel = after(milliseconds, () => run(isLatest))
      }
      polls.add(poll)
      return poll
    },
    /** Shows the loading indicator on this page while a piece of work is under way. */
    loading: <T>(work: Promise<T> | (() => Promise<T>), text?: string) =>
      finish(work, ending(showLoading(text, entry))),
    /**
     * Leaves this very page, once, also when another lies on top of it; with more steps, also pages below it. `way` can
     * be what has the host leave it. It takes no more input from now on.
     */
    close: (delay?: number, way?: number | (() => void)) => closePage(entry, delay, way),
    /** Opens a page in place of this very one, also when another lies on top of it. */
    replace: (address: string, options?: OpenOptions) => replace(address, options, entry),
    /** Shows a tab page in place of this very one, also when another lies on top of it. */
    switchTab: (address: string) => switchTab(address, entry),
    /** Tells the page that opened this one; without a handler there, nothing happens. */
    opener: {
      emit(name: string, data?: unknown) {
        entry.openerEvents[name]?.(data)
      },
    },
  }
}

export type Page = ReturnType<typeof usePage>
