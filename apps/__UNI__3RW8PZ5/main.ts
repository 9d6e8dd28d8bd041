import { startApp } from '@platform/app'
import { log } from '@platform/log'
import './components/style.css'
import { launch, showError } from './App'
import { pageTable } from './router/pages'

startApp({
  id: '__UNI__3RW8PZ5',
  entry: 'pages/index/index',
  pages: pageTable,
  components: import.meta.glob(['./pages/**/*.vue', '!./pages/**/components/**']),
  launch,
  show: () => log('应用显示'),
  hide: () => log('应用隐藏'),
  error: showError,
})
