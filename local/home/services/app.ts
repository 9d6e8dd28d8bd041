import type { Services } from '../service'

/** "/app/…": the user. The check has no token and is answered in the plugin itself. */
export const appServices: Services = {
  'GET /app/appuser/base-info'({ user }) {
    const { id: _id, label: _label, ...info } = user
    return info
  },
}
