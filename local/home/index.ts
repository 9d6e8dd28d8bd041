import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import type { Launcher } from '../launch'

export function createHome() {
  const launcher: Launcher = {
    users: [{ id: 'owner', label: 'Owner' }],
    launch: user => ({ query: { token: user }, extraData: { env: 'develop' } }),
    settings: origin => ({ HOME_DEVELOP_HOST: `${origin}/cloud/home` }),
  }
  return launcher
}

export type Home = ReturnType<typeof createHome>

export default async function homeCloud(_app: FastifyInstance, _options: { home: Home; phone: Phone }) {}
