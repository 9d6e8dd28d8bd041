import { nextTick, shallowReactive, shallowRef, type Component } from 'vue'
import type { Listener } from './bus'
import { shieldFromDoubleTap } from './double-tap'
import { host } from './host'
import { isComing } from './lazy'
import { logError } from './log'

/** One row of an application's page table. */
export interface PageSpec {
  /** Path without a leading slash, the same as the page's file. */
  path: string
  /** Text of the standard title bar. */
  title?: string
  /** The page draws its own header, or needs none. */
  ownBar?: boolean
  noBackButton?: boolean
  /** A pull at the top runs the page's `pullDown`. */
  pullDown?: boolean
  /** A call: it lies over the page that the user works on, and what that page opens or asks lies beneath it. */
  staysOnTop?: boolean
}

export type Query = Record<string, string>
/** 'device': the phone's back key or gesture. 'program': a call of `back`. */
export type BackSource = 'device' | 'program'

export interface PageHooks {
  load?(query: Query): void
  show?(): void
  hide?(): void
  unload?(): void
  /** True = handled, the page stays. */
  back?(source: BackSource): boolean | void
  pullDown?(): unknown
  reachBottom?(): void
}

/** An open popup of a page; it is asked before the page when the user goes back. */
export interface OpenPopup {
  close(): void
  /** Stay on the page even when a program asked to go back. */
  keepsPage?: boolean
}

/** The hooks of one component on a page. */
export interface HookSet {
  hooks: PageHooks
  isMounted: boolean
  isShown: boolean
}

export interface PageEntry {
  id: number
  openedAt: number
  spec: PageSpec
  route: string
  /** The address as it was asked for, query text included. */
  address: string
  query: Query
  component: Component
  openerEvents: Record<string, Listener>
  hookSets: Set<HookSet>
  popups: OpenPopup[]
  /** Popups that plain code shows on the page, without a place in its template. */
  overlays: Map<number, Component>
  isClosed: boolean
  title: { value: string }
  /** Holders of the loading mask. */
  loading: { value: { text: string }[] }
  /** It is about to be left, and takes no more input. */
  isLeaving: { value: boolean }
}

export interface OpenOptions {
  /** The values for the page; they win over the query text of the address and need no encoding. */
  query?: Record<string, unknown>
  /** What the opened page may tell its opener, by name. */
  events?: Record<string, Listener>
}

interface PageTable {
  pages: PageSpec[]
  tabs: string[]
  component(path: string): Component
}

let table: PageTable = { pages: [], tabs: [], component: () => ({}) }
let specs = new Map<string, PageSpec>()
let counter = 0
let isForeground = true
let shownPage: PageEntry | undefined
let tabGuard: (path: string) => boolean = () => true

/** From the bottom page to the one on top. */
const stack = shallowReactive<PageEntry[]>([])
/** Tab pages that were shown once; they live on while another tab shows. */
const tabPages = shallowReactive<PageEntry[]>([])
/** Pages that are left by the host's closing the application. */
const leftToHost = new Set<PageEntry>()

export function setPageTable(next: PageTable) {
  table = next
  specs = new Map(next.pages.map(spec => [spec.path, spec]))
  stack.length = 0
  tabPages.length = 0
}

export const topPage = (): PageEntry | undefined => stack[stack.length - 1]

/** The page that the user works on, also beneath a call. */
export const workPage = () => stack.findLast(({ spec }) => !spec.staysOnTop) ?? topPage()

/** Every page that is alive, in a steady order, so that none is moved on the screen. */
export function livePages(): PageEntry[] {
  return [...new Set([...tabPages, ...stack])]
}

/** Routes and queries of the open pages, bottom first. */
export const pageStack = () => stack.map(({ route, query }) => ({ route, query }))

export const isTabPage = (route: string) => table.tabs.includes(route)

const asText = (value: unknown) => (value === undefined || value === null ? '' : String(value))

/** Reads the query text of an address that came from outside. */
function parseQuery(text = ''): Query {
  return Object.fromEntries(new URLSearchParams(text))
}

function makeEntry(address: string, options: OpenOptions): PageEntry | undefined {
  const [path = '', text] = address.replace(/^\//, '').split(/\?(.*)/s)
  const spec = specs.get(path)
  if (!spec) return undefined
  return {
    id: ++counter,
    openedAt: performance.now(),
    spec,
    route: path,
    address,
    query: options.query
      ? Object.fromEntries(Object.entries(options.query).map(([name, value]) => [name, asText(value)]))
      : parseQuery(text),
    component: table.component(path),
    openerEvents: options.events ?? {},
    hookSets: new Set(),
    popups: [],
    overlays: shallowReactive(new Map()),
    isClosed: false,
    title: shallowRef(spec.title ?? ''),
    loading: shallowRef([]),
    isLeaving: shallowRef(false),
  }
}

function run<K extends keyof PageHooks>(set: HookSet, hook: K, ...values: unknown[]) {
  try {
    return (set.hooks[hook] as ((...values: unknown[]) => unknown) | undefined)?.(...values)
  } catch (error) {
    logError(`The ${hook} step of a page failed`, error)
  }
}

/**
 * Tells every component whether its page can be seen now; what is covered hears of it first. A hook may itself
 * move to another page, so each page's place is looked at afresh.
 */
function updateVisibility() {
  if (shownPage !== topPage()) shieldFromDoubleTap()
  shownPage = topPage()
  const canBeSeen = (page: PageEntry) => isForeground && page === topPage()
  for (const isVisible of [false, true]) {
    for (const page of livePages()) {
      for (const set of [...page.hookSets]) {
        if (!set.isMounted || set.isShown === isVisible || canBeSeen(page) !== isVisible) continue
        set.isShown = isVisible
        run(set, isVisible ? 'show' : 'hide')
      }
    }
  }
}

export function addHooks(page: PageEntry, hooks: PageHooks): HookSet {
  const set: HookSet = { hooks, isMounted: false, isShown: false }
  page.hookSets.add(set)
  return set
}

export function componentLoads(page: PageEntry, set: HookSet) {
  if (!page.isClosed) run(set, 'load', page.query)
}

export function componentMounted(page: PageEntry, set: HookSet) {
  set.isMounted = true
  if (!page.isClosed) updateVisibility()
}

export function componentLeaves(page: PageEntry, set: HookSet) {
  if (page.hookSets.delete(set)) run(set, 'unload')
}

function close(page: PageEntry) {
  page.isClosed = true
  page.loading.value = []
  for (const set of [...page.hookSets]) componentLeaves(page, set)
}

export function setForeground(shown: boolean) {
  isForeground = shown
  if (shown) {
    const done = [...leftToHost]
    leftToHost.clear()
    done.forEach(endLeft)
  }
  updateVisibility()
}

/** The host has kept the application after all: a page whose work is done goes, or begins anew where none lies below. */
function endLeft(page: PageEntry) {
  if (stack.indexOf(page) > 0) leave(1, page)
  else replace(page.address, { query: page.query }, page)
}

/** Runs the show step of the page on top once more: what it could not load may be had now. */
export function showAgain() {
  for (const set of [...(topPage()?.hookSets ?? [])]) if (set.isShown) run(set, 'show')
}

/** Two taps may each ask the server first and then open the same page. */
const sameOpeningTime = 1000
const isSameOpening = (page: PageEntry, top?: PageEntry) =>
  top?.route === page.route &&
  page.openedAt - top.openedAt < sameOpeningTime &&
  JSON.stringify(page.query) === JSON.stringify(top.query)

/**
 * Opens a page on top, or just beneath a call. One that has just been opened is not opened twice. False: there is no
 * such page.
 */
export function open(address: string, options: OpenOptions = {}): boolean {
  const page = makeEntry(address, options)
  if (!page || isTabPage(page.route)) return false
  const place = stack.length - (topPage()?.spec.staysOnTop && !page.spec.staysOnTop ? 1 : 0)
  if (isSameOpening(page, stack[place - 1])) return true
  stack.splice(place, 0, page)
  updateVisibility()
  return true
}

/** Opens a page in place of the one on top, or of another open one. Nothing opens for a page that has been left. */
export function replace(address: string, options: OpenOptions = {}, old = topPage()): boolean {
  const page = makeEntry(address, options)
  if (!page || isTabPage(page.route)) return false
  const place = old ? stack.indexOf(old) : 0
  if (place < 0) return true
  stack.splice(place, 1, page)
  if (old) {
    dropTab(old)
    close(old)
  }
  updateVisibility()
  return true
}

function dropTab(page: PageEntry) {
  const index = tabPages.indexOf(page)
  if (index >= 0) tabPages.splice(index, 1)
}

/**
 * Shows a tab page and closes every page that is none. From another page than the one on top, what lies over that one
 * stays; nothing happens for one that has been left.
 */
export function switchTab(address: string, old = topPage()): boolean {
  const path = address.replace(/^\//, '').split('?')[0]!
  if (old && !stack.includes(old)) return true
  if (!isTabPage(path) || !tabGuard(path)) return false
  let page = tabPages.find(entry => entry.route === path)
  if (!page) {
    page = makeEntry(path, {})
    if (!page) return false
    tabPages.push(page)
  }
  const closing = stack.splice(0, old ? stack.indexOf(old) + 1 : 0, page)
  closing
    .reverse()
    .filter(entry => !isTabPage(entry.route))
    .forEach(close)
  updateVisibility()
  return true
}

/** Every switch to a tab asks the guard first; false refuses it. */
export function guardTabs(guard: (path: string) => boolean) {
  tabGuard = guard
}

/** Closes everything and shows one page, with nothing below it. */
export function start(address: string, options: OpenOptions = {}): boolean {
  const page = makeEntry(address, options)
  if (!page) return false
  const closing = livePages()
  stack.splice(0, stack.length, page)
  tabPages.splice(0, tabPages.length, ...(isTabPage(page.route) ? [page] : []))
  closing.reverse().forEach(close)
  updateVisibility()
  return true
}

function isHandled(page: PageEntry, source: BackSource): boolean {
  if (page.isLeaving.value) return false
  const popup = page.popups[page.popups.length - 1]
  if (popup) {
    popup.close()
    if (source === 'device' || popup.keepsPage) return true
  }
  return [...page.hookSets].reverse().some(set => run(set, 'back', source) === true)
}

function leave(steps: number, last = topPage()!) {
  if (stack.length <= 1) {
    host.quit()
    return
  }
  const end = stack.indexOf(last) + 1
  // The bottom page goes only when it is itself left beneath a call.
  const begin = Math.max(end > 1 ? 1 : 0, end - steps)
  const closing = stack.splice(begin, end - begin)
  closing.reverse().forEach(close)
  updateVisibility()
}

/** Goes back by a number of pages. Done when the page below shows; from the bottom page it leaves the application. */
export async function back(steps = 1): Promise<void> {
  const page = topPage()
  if (page && !isHandled(page, 'program')) leave(steps)
  await nextTick()
}

/**
 * Leaves this very page after the delay, by a number of steps or in another way. It takes no more input, also while the
 * host is closing the application, and if that shows again, it has gone. Neither the page nor its popups are asked. What
 * came to lie over it meanwhile stays.
 */
export function closePage(page: PageEntry, delay = 0, way: number | (() => void) = 1) {
  if (page.isClosed || page.isLeaving.value) return
  const act = () => {
    if (page.isClosed) return
    if (typeof way === 'number') leave(way, page)
    else way()
    if (!page.isClosed) leftToHost.add(page)
  }
  page.isLeaving.value = true
  if (delay) setTimeout(act, delay)
  else act()
}

/** The phone's back key or gesture. */
export function pressBack() {
  const page = topPage()
  if (!page || isHandled(page, 'device')) return
  const [tab] = table.tabs
  // A page that isn't here yet can't tell where it leads back to.
  if (tab && stack.length === 1 && !isTabPage(page.route) && isComing(page.component)) switchTab(tab)
  else leave(1)
}
