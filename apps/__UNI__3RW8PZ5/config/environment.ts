import { host } from '@platform/host'
import type { PageQuery } from '@platform/pager'
import { serviceAddress } from '@platform/settings'
import { estateSetting, type EstateSettings } from './settings'

export type { PageQuery }

interface Environment {
  host: keyof EstateSettings
  isPlain?: boolean
  port?: number
  socketPort?: number
  path?: string
  files: 'test' | 'pre' | 'prd'
}

const environments = new Map<string, Environment>([
  ['develop', { host: 'ESTATE_DEVELOP_HOST', isPlain: true, port: 9999, socketPort: 9999, files: 'test' }],
  ['test', { host: 'ESTATE_TEST_HOST', files: 'test' }],
  ['preview', { host: 'ESTATE_PRODUCTION_HOST', path: '/preprd', socketPort: 19000, files: 'pre' }],
])
const production: Environment = { host: 'ESTATE_PRODUCTION_HOST', files: 'prd' }

/** The application's global record. The addresses are those of the environment. */
export const globalData = {
  g_env: '',
  baseHostUrl: '',
  /** Ends with "/"; data files are paths below it. */
  minIoUrl: '',
  webSocketUrl: '',
  queryDefaultConfig: { current: 1, size: 20 } as PageQuery,
  /** Stands where a value is empty. */
  dataEmptyStr: '-',
  /** How long a message stays before its page goes back, in milliseconds. */
  showToastTime: 1500,
  /** Filled by a surrounding mini-program that runs the payment itself. */
  miniProgram: { openId: '' },
}

export function initEnvironment() {
  const name = String(host.launch.extraData.env || estateSetting('ESTATE_ENVIRONMENT') || 'test')
  const { host: hostSetting, isPlain, port, socketPort, path, files } = environments.get(name) ?? production
  const server = estateSetting(hostSetting)
  const ownFiles = estateSetting('ESTATE_FILES_HOST')

  globalData.g_env = name
  globalData.baseHostUrl = serviceAddress(server, isPlain ? 'http' : 'https', port, path)
  globalData.webSocketUrl = serviceAddress(server, isPlain ? 'ws' : 'wss', socketPort).replace(/^http/, 'ws')
  // A file server with an address of its own is named with its folder.
  globalData.minIoUrl = ownFiles.includes('://')
    ? ownFiles.replace(/\/?$/, '/')
    : serviceAddress(
        ownFiles || estateSetting('ESTATE_PRODUCTION_HOST'),
        'https',
        undefined,
        `/dravon-app/${files}/image/`,
      )
}

/** The address of a picture of the application's own package. */
export const picture = (path: string) => new URL(path, document.baseURI).href

/** The address of a picture, video or document that a record names: a path below the services, or a full address. */
export const mediaUrl = (path: string) => (/^https?:/.test(path) ? path : globalData.baseHostUrl + path)
