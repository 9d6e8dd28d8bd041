/*
 * Starts the local process, in development mode with `--dev`, and prints its address.
 */
import { port } from '../scripts/port.mjs'
import { startLocal } from './server'

const local = await startLocal({
  port,
  dev: process.argv.includes('--dev'),
})
console.log(`The phone is at ${local.address}`)
