import { watch } from 'vue'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { tryParseJson } from '@platform/json'
import { lazy } from '@platform/lazy'
import { whileLoading } from '@platform/loading'
import { log, logError } from '@platform/log'
import {
  guardTabs,
  livePages,
  open,
  pageStack,
  showAgain,
  switchTab,
  topPage,
  workPage,
  type PageEntry,
} from '@platform/navigation'
import { setting } from '@platform/settings'
import { toast } from '@platform/toast'
import { getSpaceRole } from './api/space'
import { globalData, selectEnvironment } from './config/environment'
import { handOver } from './config/storage-keys'
import { offerUpdate } from './pages/app-upload/offer-update'
import { familyRights } from './pages/family/rights'
import { homeTab, type HomePageSpec } from './router/pages'
import { isInCall, navigateToRoute, refusal, routeMap } from './router/router'
import { accessStore } from './store/access'
import { enterFamily, loadFamilies } from './store/family'
import { mainStore } from './store/main'
import { askMayManage } from './store/may-manage'
import { emitterEvent, receiveEvent } from './utils/host-events'
import { MqttModule } from './utils/mqtt/mqtt_module'
import { createNetworkDetector } from './utils/network-detector'
import { beginSession } from './api/request'
import { handleScanEvent } from './utils/scan-event'

/** A user name whose phone is not asked to update, such as that of an app market's reviewer. */
const updateCheckSkipUsername = setting('HOME_UPDATE_CHECK_SKIP_USERNAME')

/** The home screen loads its lists anew when it is shown next. */
function markForRefresh() {
  mainStore().getRefresh(true)
}

/** The page's header, below the status bar. */
const headerHeight = 50

export async function onLaunch() {
  log('router list->', routeMap.size)
  const store = mainStore()
  store.getStorageLoaction()
  markForRefresh()
  handOver.clear()
  store.updateAuthorization(host.launch.query.token)
  if (!store.authorization) await accessStore().restore()
  selectEnvironment()
  measureScreen()
  installSwitchTabInterceptor()
  void startServices()
}

/** What begins at launch and goes on behind the first page. */
async function startServices() {
  const store = mainStore()
  watch(
    () => store.allFamilyData.map(({ spaceId }) => spaceId).join(),
    () => void MqttModule.getInstance().updateFamilies(),
  )
  createNetworkDetector(switchToLanMode, switchToWanMode).startDetection()
  // Only on Wi-Fi does the detector tell that the cloud is back.
  addEventListener('online', () => MqttModule.getInstance().resume())
  await store.getUserInfo()
  let user = accessStore().isUserKnown ? store.userInfo.userId : undefined
  // The first answer may come late, and a renewed token may be another user's.
  watch(
    () => accessStore().isUserKnown,
    isKnown => {
      if (!isKnown) return void store.getUserInfo()
      const { userId } = store.userInfo
      const page = workPage()
      // What one user has begun with their rights isn't for the next one to end.
      if (user && user !== userId && isGuarded(page)) switchTab(homeTab, page)
      user = userId
      void startElsewhere()
    },
  )
  const { username } = store.userInfo
  void startElsewhere()
  const isSkipped = !!username && username === updateCheckSkipUsername
  if (!isSkipped && !globalData.lanEnv) void offerUpdate()
  void store.getCategoryCode()
  MqttModule.getInstance().receiveMqtt()
}

const isHome = (page = topPage()) => `/${page?.route}` === homeTab

/** The home screen enters the family and hears its doorbells by itself; another page needs them too. */
async function startElsewhere() {
  if (isHome()) return
  const isFirstTime = !mainStore().curFamilyData.spaceId
  await enterFamily()
  if (isHome()) return
  if (!livePages().some(page => isHome(page))) MqttModule.getInstance().connectAndSubscribeMqtt()
  // The page has asked for the devices of no family.
  if (isFirstTime) showAgain()
}

/** Who may open the page depends on their rights in the family. */
function isGuarded(page?: PageEntry) {
  const spec = page?.spec as HomePageSpec | undefined
  return spec && (spec.manage || spec.manageFamily || spec.ownFamily)
}

/** The host can't tell who may open the page that it names first: some wait until the user's rights are known. */
function checkFirstPage() {
  const page = topPage()
  if (!page || !isGuarded(page)) return
  const spec = page.spec as HomePageSpec
  const { component, query } = page
  const askRight = async () => {
    if (spec.manage) return askMayManage(query)
    const { families, isAnswered } = await loadFamilies()
    if (isAnswered && !families.some(({ spaceId }) => spaceId === query.spaceId)) return false
    const role = await getSpaceRole(query.spaceId ?? '')
    const rights = familyRights(role?.roleCode)
    return role && (spec.ownFamily ? rights.end : rights.manage)
  }
  page.component = lazy(async () => {
    const right = await whileLoading(askRight, '', page)
    // In place of the page then stands the offer to try again.
    if (right === undefined) throw new Error('The rights of the user can’t be asked for')
    if (!right) {
      toast(spec.ownFamily ? '只有家庭创建者才能够转移家庭' : refusal)
      switchTab(homeTab, page)
    }
    return component
  })
}

function measureScreen() {
  const { statusBarHeight, pixelRatio, screenWidth } = host.device.systemInfo()
  mainStore().setStatusBarHeight((((statusBarHeight || 0) + headerHeight) * 750) / screenWidth)
  mainStore().setRpxCoefficient(pixelRatio)
}

let isListening = false

export function onShow() {
  beginSession()
  mainStore().getSystemMang()
  if (isListening) {
    // The home screen does so by itself: a family that was lost meanwhile may not ring any more.
    if (!isHome()) void loadFamilies()
    return
  }
  isListening = true
  checkFirstPage()
  bus.on('receiveUniPushMessageEventChange', openPushedPage)
  bus.on('receiveUniDeviceEventChange', markForRefresh)
  bus.on('receiveMqttDoordellCallEmit', ({ payload }) =>
    openIncomingCall({ deviceId: payload.deviceId, ...payload.extra }),
  )
  bus.on('accessRenewed', tryAgain)
  handleScanEvent()
  // Last: the host may have events from before the start.
  listenPushEvent()
  listenDeviceListEvent()
  listenScanEvent()
}

/** With a new token: the broker, and what the page on top could not load. */
function tryAgain() {
  MqttModule.getInstance().resume()
  showAgain()
}

export function onHide() {
  markForRefresh()
  bus.emit('appOnShow', false)
  mainStore().setStorageLoaction().catch(logError)
}

/** Passes one event of the host on to the application's bus. */
const relay = (hostEvent: string, busEvent: string) => () =>
  receiveEvent((name, data) => name === hostEvent && bus.emit(busEvent, data))

const listenPushEvent = relay('event_uni_push', 'receiveUniPushMessageEventChange')
const listenDeviceListEvent = relay('event_uni_device_list', 'receiveUniDeviceEventChange')
const listenScanEvent = relay('event_uni_scan', 'receiveUnScanEventChange')

interface Call {
  deviceId?: string
  strRoomId?: string
  expirationTime?: string
}

/** Shows the doorbell's call, unless one is on screen already. */
function openIncomingCall({ deviceId, strRoomId, expirationTime }: Call) {
  if (!isInCall()) navigateToRoute('talk-call', { deviceId, strRoomId, expirationTime })
}

const messagesRoute = 'pages/message/message'

/** On top of what the user is doing, which the way back leads to. */
function showMessages() {
  if (workPage()?.route !== messagesRoute) open(`/${messagesRoute}`)
  else if (!isInCall()) showAgain()
}

function openPushedPage(text: unknown) {
  const message = tryParseJson<{ content?: Call & { type?: string } }>(text)
  if (!message) return
  if (message.content?.type === 'call') openIncomingCall(message.content)
  else showMessages()
}

/** The community is another application: its tab asks the host to open that one, and the present tab stays. */
function installSwitchTabInterceptor() {
  guardTabs(path => {
    // Whoever changes the tab has left the pages that were to read these.
    handOver.clear()
    if (path !== 'pages/community/community') return true
    try {
      emitterEvent('event_app_openuniapp', { uniappId: 'communityHome' })
    } catch (error) {
      logError('打开第三方APP失败，', error)
    }
    switchTab(`/${pageStack().pop()?.route}`)
    return false
  })
}

export function switchToLanMode() {
  log('Switching to LAN mode...')
  setLanMode(true)
}

export function switchToWanMode() {
  log('Switching back to WAN mode...')
  setLanMode(false)
}

function setLanMode(isLan: boolean) {
  if (globalData.lanEnv === isLan) return
  globalData.lanEnv = isLan
  if (!isLan) MqttModule.getInstance().resume()
  bus.emit('lanNetWorkUpdate', isLan)
}
