import { startApp } from '@platform/app'
import { log } from '@platform/log'
import { firstPage, launch, loadWithEstate, showError } from './App'
import './components/style.css'
import { pageTable } from './router/pages'

const components = import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**'])

const entry = firstPage()
const loadEntry = components[`./${entry}.vue`]!
components[`./${entry}.vue`] = () => loadWithEstate(loadEntry)

startApp({
  id: '__UNI__3RW8PZ5',
  entry,
  pages: pageTable,
  components,
  launch() {
    // The page comes while the application starts; what goes wrong shows when it is drawn.
    loadEntry().catch(() => {})
    launch()
  },
  show: () => log('应用显示'),
  hide: () => log('应用隐藏'),
  error: showError,
})
