import { createApp } from 'vue'
import HostPage from './page/HostPage.vue'
import './page/style.css'

createApp(HostPage).mount('#phone')
