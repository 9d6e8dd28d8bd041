import { getCurrentInstance, inject, onBeforeMount, onBeforeUnmount, onMounted, type InjectionKey } from 'vue'
import type { EventBus, Listener } from './bus'
import {
  addHooks,
  componentLeaves,
  componentLoads,
  componentMounted,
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
  let isGone = false
  const set = addHooks(entry, {
    ...hooks,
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

  return {
    query: entry.query,
    route: entry.route,
    title: entry.title,
    /** True once the page has been left. */
    get isGone() {
      return isGone
    },
    /** Runs an action later, unless the page has gone by then. Returns the way to cancel. */
    after(milliseconds: number, action: () => void) {
      const cancel = ending(() => clearTimeout(timer))
      const timer = setTimeout(() => {
        cancel()
        action()
      }, milliseconds)
      if (isGone) clearTimeout(timer)
      return cancel
    },
    every(milliseconds: number, action: () => void) {
      const timer = setInterval(action, milliseconds)
      return ending(() => clearInterval(timer))
    },
    on(bus: EventBus, name: string, listener: Listener) {
      return ending(bus.on(name, listener))
    },
    ending,
    /**
     * Guards answers that may come late: `const isLatest = latest()` before a question, and after it
     * `isLatest()` tells whether nothing newer was asked and the page is still there.
     */
    latest() {
      let newest = 0
      return () => {
        const number = ++newest
        return () => number === newest && !isGone
      }
    },
    /** Tells the page that opened this one; without a handler there, nothing happens. */
    opener: {
      emit(name: string, data?: unknown) {
        entry.openerEvents[name]?.(data)
      },
    },
  }
}

export type Page = ReturnType<typeof usePage>
