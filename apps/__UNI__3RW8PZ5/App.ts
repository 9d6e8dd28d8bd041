import { host } from '@platform/host'
import { failureText } from '@platform/http'
import { tryParseJson } from '@platform/json'
import { whileLoading } from '@platform/loading'
import { log } from '@platform/log'
import { replace, workPage } from '@platform/navigation'
import { storage } from '@platform/storage'
import { toast } from '@platform/toast'
import { initEnvironment } from './config/environment'
import { enterEstate } from './pages/sub-dock-home/enter-project'
import { readOrders } from './pages/sub-repair/pages/property/kept-workbench'
import { router } from './router/router'
import { useMainStore } from './store/main'
import { useUserStore } from './store/user'
import { relayCallEvent } from './utils/call-events'

const version = '1.3.0 (260)'

/** What the host passes at launch. Only these values may stand in a log. */
const shownParameters = ['env', 'target', 'isHome']

const workbench = 'pages/sub-repair/pages/property/p-repair-work'

interface OwnerLogin {
  token_type: string
  access_token: string
  user_info?: { phone?: string; id?: string | number }
}

const asText = (value: unknown, fallback = '') => String(value ?? fallback)

function readOwner(parameters: Record<string, unknown>) {
  const store = useMainStore()
  store.updateIsHome(true)
  store.updateTenantId(asText(parameters.tenantId, '1'))
  // Few hosts know the owner's estate.
  store.updateProjectId(asText(parameters.projectId))
  store.updatePersonId(asText(parameters.personId))
  const login = tryParseJson<OwnerLogin>(parameters.loginInfo)
  if (!login?.access_token) return
  store.updateAuthorization(`${login.token_type} ${login.access_token}`)
  store.updateTelephone(asText(login.user_info?.phone))
  store.updateUserId(asText(login.user_info?.id))
}

function readStaff(parameters: Record<string, unknown>) {
  const store = useMainStore()
  store.updateProjectId(asText(parameters.projectId, '1'))
  store.updateUserId(asText(parameters.userId, '1'))
  store.updateVersion(asText(parameters.version))
  store.updateTenantId(asText(parameters.tenantId, '1'))
  store.updateisStation(!!parameters.isStation)
  store.updateStaffName(asText(parameters.staffName))
  useUserStore().updateToken(asText(parameters.token))
  store.updatePersonId(asText(parameters.personId))
  store.updateCityCode(asText(parameters.cityCode))
  store.updateCityName(asText(parameters.cityName))
  store.updateGrade(asText(parameters.grade))
  store.updateTelephone(asText(parameters.telephone))
  store.updateStaffId(asText(parameters.staffId))
  store.updatePoliceEnable(asText(parameters.policeEnable))
  store.updateDeptId(asText(parameters.deptId))
}

/** Fills the session. A launch with both an owner and a staff token ends as the staff member. */
function readLaunchParams() {
  const parameters = host.launch.extraData
  log(
    version,
    '启动参数',
    Object.keys(parameters),
    Object.fromEntries(shownParameters.map(name => [name, parameters[name]])),
  )
  if (parameters.isHome) readOwner(parameters)
  if (parameters.token) readStaff(parameters)
  useMainStore().updateAndroidTrtcSdkInfo(asText(parameters.androidTrtcSdkInfo))
}

/** Passes the host's events about calls on to the pages. */
export function relayHostEvents() {
  return host.onEvent((name, data) => {
    log('宿主事件', name)
    relayCallEvent(name, data)
  })
}

export function launch() {
  // Earlier versions left the staff token there.
  storage.adopt('storeUser')
  storage.remove('storeUser')
  initEnvironment()
  readLaunchParams()
  if (firstPage() === workbench) void readOrders()
  host.device.lockOrientation('portrait-primary')
  relayHostEvents()
}

export function showError(error: unknown) {
  if (error) toast(error instanceof Error ? error.message : error)
}

/** The page that the host has named. Without one, or for one that this version lacks, the entry page says so. */
export const firstPage = () =>
  router.get(asText(host.launch.extraData.target))?.slice(1) ?? 'pages/index/index'

/** These ask for the owner's estate themselves, or do without. */
const estateless = ['index', 'h-dock-home', 'h-call-rtc'].map(key => router.get(key)?.slice(1))

/** Loads the first page, and beside it the owner's estate, to which all that the page asks belongs. */
export async function loadWithEstate<Page>(load: () => Promise<Page>) {
  const { isHome, projectId, personId } = useMainStore()
  const isKnown = !isHome || host.launch.extraData.token || (projectId && personId)
  if (isKnown || estateless.includes(firstPage())) return load()
  const [page, estate] = await Promise.all([load(), whileLoading(enterEstate())])
  if (estate.success) {
    // Without an estate there is nothing but the own account; on the start page the owner can choose one.
    if (!useMainStore().projectId && !firstPage().includes('/sub-personal-information/'))
      replace(router.get('h-dock-home')!, {}, workPage())
    return page
  }
  toast(failureText(estate))
  throw new Error('The estate of the owner could not be had')
}

/** The host has started the application for a user, so nobody is to see the developer menu. */
export function isForUser() {
  const { token, isHome } = host.launch.extraData
  return !!token || !!isHome
}
