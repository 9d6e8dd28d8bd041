import { host } from '@platform/host'
import { copy } from '@platform/json'
import { log } from '@platform/log'
import { serviceAddress, setting } from '@platform/settings'
import { storage } from '@platform/storage'

export const applicationId = '__UNI__7QX4KT2'

/** Host names of the services, one setting an environment; a value with a scheme replaces scheme and port too. */
const hosts = {
  develop: setting('HOME_DEVELOP_HOST', 'localhost'),
  test: setting('HOME_TEST_HOST', 'localhost'),
  stable: setting('HOME_STABLE_HOST', 'localhost'),
  hwtest: setting('HOME_HWTEST_HOST', 'localhost'),
}
const brokers = {
  develop: setting('HOME_DEVELOP_BROKER', hostName(hosts.develop)),
  test: hostName(hosts.test),
  stable: hostName(hosts.stable),
  hwtest: hostName(hosts.hwtest),
}

/** Where the documents for users lie: the policies and the tutorials. */
const documents = {
  develop: setting('HOME_DEVELOP_DOCUMENTS'),
  test: setting('HOME_TEST_DOCUMENTS'),
  stable: setting('HOME_STABLE_DOCUMENTS'),
  hwtest: '',
}

function hostName(value: string) {
  return value.replace(/^\w+:\/\//, '').replace(/[:/].*$/, '')
}

const secured = (name: 'test' | 'stable' | 'hwtest') => ({
  baseHostUrl: serviceAddress(hosts[name], 'https'),
  mqttUrl: `${brokers[name]}:30805/mqtt`,
  tcpHost: brokers[name],
  tcpPort: 30284,
  documentsUrl: documents[name],
})

const develop = {
  baseHostUrl: serviceAddress(hosts.develop, 'http', 8001),
  mqttUrl: `${brokers.develop}:8083/mqtt`,
  tcpHost: brokers.develop,
  tcpPort: 1883,
  documentsUrl: documents.develop,
}

const environments = new Map([
  ['develop', develop],
  ['test', secured('test')],
  ['preview', secured('test')],
  ['stable', secured('stable')],
  ['hwtest', secured('hwtest')],
])

const servicesOf = (environment: string) => environments.get(environment) ?? develop

/** The application's global record: the chosen environment, its addresses, LAN mode and the screen's figures. */
export const globalData = {
  g_env: 'stable',
  version: 'v1.0.1',
  baseHostUrl: secured('stable').baseHostUrl,
  mqttUrl: `${brokers.develop}:8085/mqtt`,
  tcpHost: brokers.develop,
  tcpPort: '1883' as number | string,
  minioUrl: '/static/app/',
  documentsUrl: '',
  dataEmptyStr: '-',
  queryDefaultConfig: { current: 1, size: 20 },
  coapAddr_Gw: `coap://${setting('HOME_TEST_GATEWAY', 'localhost')}:5684/1.0`,
  lanEnv: false,
  currentSafeAreaInfo: {
    screenWidth: 375,
    screenHeight: 667,
    safeArea: { top: 20, right: 375, bottom: 0, left: 0, width: 375, height: 667 },
    statusBarHeight: 40,
    safeAreaHeight: 597,
  },
}

/** The screen's figures; `safeAreaHeight` is what a page has below its header. */
export function getSafeAreaInfo(): typeof globalData.currentSafeAreaInfo {
  const { screenWidth, screenHeight, safeArea, statusBarHeight } = host.device.systemInfo()
  return {
    screenWidth,
    screenHeight,
    safeArea,
    statusBarHeight,
    safeAreaHeight: safeArea.height - 56 || safeArea.bottom - statusBarHeight - 56,
  }
}

/**
 * Chooses the environment for this run. After the application has restarted itself for an update, that of the
 * run before stays in force whatever the host passes.
 */
export function selectEnvironment() {
  const kept = storage.get<typeof globalData>('globalData')
  const isOwnRestart = storage.get('appRunRestart') !== undefined
  storage.remove('appRunRestart')
  globalData.currentSafeAreaInfo = getSafeAreaInfo()
  if (isOwnRestart && kept) {
    globalData.g_env = kept.g_env
    storage.remove('globalData')
  } else {
    globalData.g_env = String(host.launch.extraData.env || globalData.g_env)
    storage.set('globalData', copy(globalData))
  }
  Object.assign(globalData, servicesOf(globalData.g_env))
  globalData.minioUrl = '/static/app/'
  log('当前环境：', globalData)
}

/** The development services are the only ones that are reached without encryption. */
export const isDevelopment = () => servicesOf(globalData.g_env) === develop

/** Marks the coming start as one of our own; it keeps the environment. */
export function keepEnvironmentOverRestart() {
  storage.set('globalData', copy(globalData))
  storage.set('appRunRestart', 1)
}

/** The address of a picture of the application's own package. */
export const picture = (path: string) => globalData.minioUrl + path
