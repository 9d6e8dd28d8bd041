import { createPinia } from 'pinia'
import { createApp, h, type Component } from 'vue'
import { listenToBack } from './back-key'
import { host } from './host'
import { watchKeyboard } from './keyboard'
import { lazy } from './lazy'
import { logError } from './log'
import { setForeground, setPageTable, start, type PageSpec } from './navigation'
import { openStorage } from './storage'
import AppView from './ui/app-view.vue'
import './ui/style.css'

export interface Tab {
  path: string
  text: string
  icon: string
  activeIcon: string
}

export interface MiniApp {
  id: string
  /** Path of the page that shows when the host names none. */
  entry: string
  pages: PageSpec[]
  /** The page components by file, as `import.meta.glob` gives them. */
  components: Record<string, () => Promise<unknown>>
  tabs?: Tab[]
  /** Runs once; the first page waits for it. Later steps of its own may go on behind that page. */
  launch?(): void | Promise<void>
  show?(): void
  hide?(): void
  error?(error: unknown): void
}

/** A long press on a picture opens no menu of the phone. iPhones, which don't tell of theirs, need a style for it. */
function keepMenuFromPictures() {
  addEventListener('contextmenu', event => {
    const isFinger = (event as PointerEvent).pointerType !== 'mouse'
    if (isFinger && event.target instanceof HTMLImageElement) event.preventDefault()
  })
}

/** Leaves room for the phone's status bar, over which the pages lie. */
function measureStatusBar() {
  const { statusBarHeight } = host.device.systemInfo()
  if (statusBarHeight) document.documentElement.style.setProperty('--status-bar', `${statusBarHeight}px`)
}

/** Starts an application on the page; everything it needs of its surroundings comes from the host. */
export async function startApp(app: MiniApp) {
  // The application's script ends first: for a line that is logged from within it, browsers read all of it again.
  await undefined
  openStorage(app.id)
  measureStatusBar()
  const loaded = new Map<string, Component>()
  setPageTable({
    pages: app.pages,
    tabs: (app.tabs ?? []).map(tab => tab.path),
    component(path) {
      if (!loaded.has(path))
        loaded.set(path, lazy(app.components[`./${path}.vue`] as () => Promise<Component>))
      return loaded.get(path)!
    },
  })
  const vue = createApp({ render: () => h(AppView, { tabs: app.tabs ?? [] }) })
  vue.use(createPinia())
  const report = (error: unknown) => {
    logError(error)
    app.error?.(error)
  }
  vue.config.errorHandler = report
  addEventListener('unhandledrejection', event => report(event.reason))

  await app.launch?.()
  if (!host.launch.path || !start(host.launch.path)) start(app.entry, { query: host.launch.query })
  app.show?.()
  host.onVisibility(shown => {
    if (!shown) setForeground(false)
    ;(shown ? app.show : app.hide)?.()
    if (shown) setForeground(true)
  })
  listenToBack()
  watchKeyboard()
  keepMenuFromPictures()
  // iPhones show that a button is pressed (`:active`) only where something listens to touches.
  document.addEventListener('touchstart', () => {}, { passive: true })
  vue.mount('#app')
}
