import { build } from 'vite'
import { buildConfig } from '../vite.config'

/** Every part that is built by itself; the applications share nothing at run time. */
const parts = ['apps/__UNI__7QX4KT2', 'apps/__UNI__3RW8PZ5', 'local/phone']

const started = Date.now()
await Promise.all(parts.map(part => build(buildConfig(part))))
console.log(`Built ${parts.length} parts in ${((Date.now() - started) / 1000).toFixed(1)} s`)
