import { projectOf } from '../places/projects'
import type { Services } from '../services'
import { menuTree, weatherRows } from '../tables/dock'

/** What the owner's start page asks beside houses, notices and door stations. */
export const dockServices: Services = {
  'GET /pmd/person': ({ user }) => ({ personId: user.id, personName: user.name }),

  'GET /pmd/menu/getProjectServiceAuthority/YZ': call => {
    const { service } = projectOf(call)
    return service === 'none' ? undefined : { isExpire: service === 'expired' }
  },

  // Told once.
  'GET /pmd/projectHouseTrtcAudit/openPrompt': ({ estate, user }) => estate.intercomNews.delete(user.id),

  'GET /pmd/project/intercom/status': call => projectOf(call).cityCode === '350200',

  'GET /pmd/menu/newTreeAllMenuByTypeAndRoleId': () => menuTree,

  'GET /pmd/device/environmental': call => {
    const haveEnvironmentalMonitor = projectOf(call).cityCode === '350200'
    return { haveEnvironmentalMonitor, value: haveEnvironmentalMonitor ? '优' : undefined }
  },

  'GET /weather/query': ({ query }) => {
    const [weather, detail, temperature, windDirect, humidity] = weatherRows[query.cityCode ?? ''] ?? []
    return { weather, detail, temperature, windDirect, humidity }
  },
}
