import { createApp } from 'vue'
import HostPage from './page/host-page.vue'
import './page/style.css'

createApp(HostPage).mount('#phone')
