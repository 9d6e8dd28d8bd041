import { createApp } from 'vue'
import HostPage from './HostPage.vue'
import './style.css'

createApp(HostPage).mount('#phone')
