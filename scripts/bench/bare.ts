import { createPinia } from 'pinia'
import { createApp } from 'vue'
import Bare from './Bare.vue'

createApp(Bare).use(createPinia()).mount('#app')
