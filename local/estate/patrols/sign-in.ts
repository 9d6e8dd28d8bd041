import type { FastifyInstance } from 'fastify'
import type { Estate } from '..'
import type { Person } from '../people/people'
import { find, type Services } from '../services'
import { signIn } from './patrols'
import { devices, routeOf } from './points'

/** Who stands before a sign-in device, and whoever waits to hear that they have signed in. */
export class SignIns {
  /** User id → the device they have looked up last. */
  readonly places = new Map<string, string>()
  areDevicesOnline = true
  /** User id → the page that waits. */
  readonly listeners = new Map<string, (notice: string) => void>()

  notify(userId: string, notice: unknown) {
    this.listeners.get(userId)?.(typeof notice === 'string' ? notice : JSON.stringify(notice))
  }

  toggleDevices() {
    this.areDevicesOnline = !this.areDevicesOnline
  }
}

/** The user holds their card to the device at which they stand; false: they stand at none. */
export function useCard(estate: Estate, user: Person) {
  const deviceId = estate.signIns.places.get(user.userId)
  const points = new Set(estate.orders.flatMap(routeOf).filter(point => point.deviceId === deviceId))
  if (!deviceId) return false
  for (const point of points) signIn({ estate, user }, point)
  estate.signIns.notify(user.userId, { signIn: 1, deviceId })
  return true
}

export const signInServices: Services = {
  'GET /pmd/projectDeviceInfo/getDeviceInfo/:deviceId': ({ estate, user, params }) => {
    estate.signIns.places.set(user.userId, params.deviceId!)
    const device = find(devices, 'deviceId', params.deviceId, '设备')
    return { ...device, status: estate.signIns.areDevicesOnline ? 1 : 0 }
  },
}

/** The channel of the sign-in notices; each environment has its path. */
export async function signInChannel(app: FastifyInstance, { estate }: { estate: Estate }) {
  for (const path of ['/estate/notify', '/wsnotice/notify']) {
    app.get<{ Querystring: { token?: string; userId?: string } }>(
      path,
      { websocket: true },
      (socket, { query }) => {
        const person = [query.token ?? '', `Bearer ${query.token}`]
          .map(token => estate.sessions.get(token)?.person)
          .find(person => person)
        if (!person || person.userId !== query.userId) return socket.close()
        const { listeners } = estate.signIns
        const send = (notice: string) => socket.send(notice)
        listeners.set(person.userId, send)
        socket.on('close', () => listeners.get(person.userId) === send && listeners.delete(person.userId))
      },
    )
  }
}
