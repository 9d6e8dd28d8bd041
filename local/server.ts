import type { AddressInfo } from 'node:net'
import websocket from '@fastify/websocket'
import fastify from 'fastify'
import { serveApps } from './apps'
import estateCloud, { createEstate } from './estate'
import { Faults } from './faults'
import { Phone } from './handset'
import homeCloud, { createHome } from './home'
import { refuseOthers } from './origin'

/**
 * Starts everything that surrounds the two applications: the phone that holds them, their clouds, the broker and
 * the gateways. A test starts one of its own and looks into its worlds directly.
 */
export async function startLocal({ port = 0, dev = false } = {}) {
  const app = fastify({ bodyLimit: 100 << 20, forceCloseConnections: true })
  const faults = new Faults()
  const home = await createHome(faults)
  const estate = createEstate()
  const launchers = { __UNI__7QX4KT2: home, __UNI__3RW8PZ5: estate }
  const phone = new Phone(launchers, faults)
  phone.lan.gateways = home.gateways
  phone.bluetooth = home.newGateway

  await app.register(websocket)
  app.addHook('onRequest', refuseOthers)
  app.addHook('onRequest', faults.hook)
  await app.register(phone.routes, { prefix: '/phone' })
  await app.register(home.broker.routes)
  await app.register(homeCloud, { prefix: '/cloud/home', home, phone })
  await app.register(estateCloud, { prefix: '/cloud/estate', estate, phone })
  await serveApps(app, { dev, port, launchers, phone })

  await app.listen({ port, host: '127.0.0.1' })
  return {
    address: `http://127.0.0.1:${(app.server.address() as AddressInfo).port}`,
    home,
    estate,
    faults,
    phone,
    async close() {
      phone.close()
      await home.close()
      await app.close()
    },
  }
}

export type Local = Awaited<ReturnType<typeof startLocal>>
