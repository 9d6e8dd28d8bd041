/*
 * Mounts the bare component with Pinia on the `#app` element.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import Bare from './bare.vue'

createApp(Bare).use(createPinia()).mount('#app')
