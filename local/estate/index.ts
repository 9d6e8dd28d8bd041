import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import type { Launcher } from '../launch'

export function createEstate() {
  const launcher: Launcher = {
    users: [{ id: 'owner', label: 'Owner' }],
    launch: () => ({ query: {}, extraData: { env: 'develop' } }),
    settings: () => ({}),
  }
  return launcher
}

export type Estate = ReturnType<typeof createEstate>

export default async function estateCloud(
  _app: FastifyInstance,
  _options: { estate: Estate; phone: Phone },
) {}
