import { startLocal } from './server'

const local = await startLocal({
  port: Number(process.env.PORT ?? 4173),
  dev: process.argv.includes('--dev'),
})
console.log(`The phone is at ${local.address}`)
