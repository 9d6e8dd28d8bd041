// A mouse can turn wheels, swipe and pull as a finger does.
import '@vant/touch-emulator'
import { browserHost } from '@platform/browser-host'
import type {
  LaunchData,
  NativeHost,
  NetworkType,
  PermissionName,
  PermissionState,
  ViewSettings,
} from '@platform/host'
import type { PhoneOptions } from '../options'
import { talkView, videoView } from './plugins/action-views'
import { bluetooth } from './services/bluetooth'
import { callModule, callView } from './plugins/call-module'
import { coapPlugin } from './plugins/coap-plugin'
import { askOwner, closeLayer } from './services/dialog'
import { documentsFolder } from './services/documents'
import { downloadsFolder } from './services/downloads'
import { openLink } from './link'
import { mapServices, ownPosition } from './services/map'
import { mediaServices } from './services/media'
import { mqttPlugin } from './plugins/mqtt-plugin'
import { storageCard } from './plugins/storage-card'

declare global {
  interface Window {
    /** What the local server says about this start of the application. */
    phoneStart: { application: string; options: PhoneOptions; launch: LaunchData }
  }
}

const { application, options, launch } = window.phoneStart
const link = openLink({ application, user: options.user })
const plain = browserHost()
const conditions = { ...options }
link.on('conditions', change => Object.assign(conditions, change))

/** The phone's back key and gesture close what the phone itself shows, or reach a page as this key. */
link.on('back', () => {
  if (!closeLayer()) document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
})

/** Tells the receivers; what comes before there is one waits for the first, and those that follow at once. */
function channel<T extends unknown[]>() {
  const receivers = new Set<(...values: T) => void>()
  const early: T[] = []
  const tell = (...values: T) => {
    if (receivers.size) receivers.forEach(receiver => receiver(...values))
    else early.push(values)
  }
  return {
    tell,
    hear(receiver: (...values: T) => void) {
      receivers.add(receiver)
      if (early.length) queueMicrotask(() => early.splice(0).forEach(values => tell(...values)))
      return () => void receivers.delete(receiver)
    },
  }
}

const events = channel<[name: string, data: unknown]>()
link.on('event', ({ name, data }) => events.tell(name, data))
const visibility = channel<[shown: boolean]>()
link.on('visibility', visibility.tell)

const decided = new Map<PermissionName, PermissionState>()

const permissionState = (name: PermissionName): PermissionState =>
  conditions.permissions === 'ask' ? (decided.get(name) ?? 'refused') : conditions.permissions

async function requestPermission(name: PermissionName): Promise<PermissionState> {
  if (conditions.permissions !== 'ask' || decided.get(name) === 'granted') return permissionState(name)
  const { button } = await askOwner({
    title: `Let the application use the ${name}?`,
    buttons: ['Never', 'Not now', 'Allow'],
  })
  decided.set(name, button === 'Allow' ? 'granted' : button === 'Never' ? 'blocked' : 'refused')
  return permissionState(name)
}

/** Shows what a real phone would do now. */
function tellOwner(name: string, title: string, data: unknown) {
  link.ask('use', { name, data })
  return askOwner({ title, text: typeof data === 'string' ? data : '', buttons: ['OK'] })
}

async function end() {
  link.ask('use', { name: 'quit', data: {} })
  if (window.parent !== window) return // the host page shows it
  await askOwner({ title: 'The application has quit', buttons: ['Start again'] })
  location.reload()
}

/** The host shows no camera before the application has asked for the software behind it. */
let hasCameraSoftware = false

const plugins: Record<string, unknown> = {
  'zanvo-smart-public': mqttPlugin(),
  'zanvo-smart-coap': coapPlugin({
    link,
    network: () => conditions.network as NetworkType,
    permission: permissionState,
  }),
  'SmartSDK-RtcModel': callModule(link),
  'zanvo-smart-videoset': storageCard(),
}

const views: Record<string, (place: HTMLElement, settings: ViewSettings) => unknown> = {
  'rtc-smart-talk': place => callView(link, place),
  'zanvo-smart-video': (place, settings) =>
    hasCameraSoftware ? videoView(link, place, settings) : undefined,
  'zanvo-smart-talk': (place, settings) => talkView(link, place, settings),
}

const isIos = options.platform === 'ios'

const host: NativeHost = {
  ...plain,
  launch,
  sendEvent(name, data, reply) {
    hasCameraSoftware ||= name === 'event_app_thirdsdk_init'
    link.ask('event', { name, data }, reply)
  },
  onEvent: events.hear,
  onVisibility(receiver) {
    const stops = [plain.onVisibility(receiver), visibility.hear(receiver)]
    return () => stops.forEach(stop => stop())
  },
  plugin: <T>(name: string) => plugins[name] as T | undefined,
  view: <T>(name: string, place: HTMLElement, settings: ViewSettings = { attributes: {}, hear() {} }) =>
    views[name]?.(place, settings) as T | undefined,
  quit: () => void end(),
  async installPackage(name) {
    if (!(await host.documents.exists(name))) throw new Error('The package is not in the documents folder')
    link.ask('use', { name: 'installPackage', data: name })
  },
  documents: documentsFolder,
  downloads: downloadsFolder,
  device: {
    ...plain.device,
    ...mediaServices(() => conditions.camera),
    ...mapServices,
    systemInfo() {
      const info = plain.device.systemInfo()
      const { screenWidth: width, screenHeight: height } = info
      const [top, bottom] = [44, height - 34]
      return {
        ...info,
        platform: options.platform,
        brand: isIos ? 'Apple' : 'Local',
        model: 'Phone',
        system: isIos ? 'iOS 17.0' : 'Android 14',
        statusBarHeight: top,
        safeArea: { top, right: width, bottom, left: 0, width, height: bottom - top },
      }
    },
    bluetooth: bluetooth(link, () => conditions.bluetooth === 'on'),
    networkType: async () => conditions.network as NetworkType,
    lockOrientation: orientation => link.ask('use', { name: 'orientation', data: orientation }),
    setFullScreen: isFull => link.ask('use', { name: 'fullScreen', data: isFull }),
    permissionState: async name => permissionState(name),
    requestPermission,
    async openSettings() {
      visibility.tell(false)
      const { button } = await askOwner({
        title: 'Settings of the application',
        text: 'All its permissions:',
        buttons: ['Refuse', 'Allow'],
      })
      if (button) conditions.permissions = button === 'Allow' ? 'granted' : 'blocked'
      visibility.tell(true)
    },
    call: number => void tellOwner('call', 'Calling', number),
    openAddress: address => void tellOwner('openAddress', 'Opening', address),
    share: async content => void (await tellOwner('share', 'Sharing', content.title)),
    position: async () => ownPosition,
    wifi: async () => {
      if (conditions.network !== 'wifi') throw new Error('手机未连接Wi-Fi')
      return { ssid: 'Home', bssid: '02:00:00:00:00:01' }
    },
    async pay(provider, order) {
      const { button } = await askOwner({ title: 'Pay now?', text: provider, buttons: ['Cancel', 'Pay'] })
      if (button !== 'Pay') throw new Error('cancel')
      const isPaid = await new Promise<unknown>(resolve => link.ask('pay', { provider, order }, resolve))
      if (!isPaid) throw new Error('订单已关闭')
    },
  },
}

window.nativeHost = host

// A browser has no notch: the application leaves the room that a phone would ask for.
document.documentElement.style.setProperty('--status-bar', '44px')
document.documentElement.style.setProperty('--home-bar', '34px')
