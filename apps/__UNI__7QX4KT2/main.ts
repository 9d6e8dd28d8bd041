/*
 * Starts the application by giving the platform its page tables, lifecycle handlers and a map of
 * components, where the glob gives a loader that fetches each page on demand and the start page
 * resolves at once.
 */
import { startApp } from '@platform/app'
import { onHide, onLaunch, onShow } from './App'
import { applicationId } from './config/environment'
import Home from './pages/index/index.vue'
import { pagesConfig, tabBar } from './router/pages'
import './style.css'

startApp({
  id: applicationId,
  entry: 'pages/index/index',
  pages: pagesConfig,
  tabs: tabBar,
  components: {
    ...import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**', '!./pages/index/index.vue']),
    // Comes with the application itself: almost every start shows it first.
    './pages/index/index.vue': async () => Home,
  },
  launch: onLaunch,
  show: onShow,
  hide: onHide,
})
