import { startApp } from '@platform/app'
import { host } from '@platform/host'
import { log } from '@platform/log'
import { launch, showError } from './App'
import './components/style.css'
import { pageTable } from './router/pages'
import { router } from './router/router'

const components = import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**'])

/** The entry page only leads on to the page that the host has named, which loads beside it. */
const target = router.get(String(host.launch.extraData.target))
components[`.${target}.vue`]?.().catch(() => {})

startApp({
  id: '__UNI__3RW8PZ5',
  entry: 'pages/index/index',
  pages: pageTable,
  components,
  launch,
  show: () => log('应用显示'),
  hide: () => log('应用隐藏'),
  error: showError,
})
