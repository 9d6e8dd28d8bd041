import { startApp } from '@platform/app'
import { onHide, onLaunch, onShow } from './App'
import { applicationId } from './config/environment'
import { pagesConfig, tabBar } from './router/pages'
import './style.css'

startApp({
  id: applicationId,
  entry: 'pages/index/index',
  pages: pagesConfig,
  tabs: tabBar,
  components: import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**']),
  launch: onLaunch,
  show: onShow,
  hide: onHide,
})
