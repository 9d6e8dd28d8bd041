import type { Services } from './service'

/** "/mqtt/…": what the broker knows. */
export const mqttServices: Services = {
  'POST /mqtt/app/subscriptions': ({ world, values }) =>
    [...(world.subscriptions.get(values.clientId) ?? [])].map(topic => ({ topic })),
}
