import { startApp } from '@platform/app'
import { onHide, onLaunch, onShow } from './App'
import { pagesConfig, tabBar } from './router/pages'
import './style.css'

startApp({
  id: '__UNI__7QX4KT2',
  entry: 'pages/index/index',
  pages: pagesConfig,
  tabs: tabBar,
  components: import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**']),
  launch: onLaunch,
  show: onShow,
  hide: onHide,
})
