import { host } from '@platform/host'
import { logError } from '@platform/log'
import { setting } from '@platform/settings'
import { storage } from '@platform/storage'
import { getAppLatestVersion, packageTypes, type PackageName, type VersionRecord } from '@home/api/version'
import { globalData } from '@home/config/environment'

/** The application's number at the version service. */
const appInfoId = 2312

/** A newer version of the native application or of the resource package. */
export interface Update {
  platform: PackageName
  record: VersionRecord
}

function partValue(part = ''): number {
  const number = Number(part)
  return Number.isNaN(number) ? part.charCodeAt(0) : number
}

/** -1: the first version is older. 1: it is newer. */
export function compareVersionStrings(first = '', second = ''): -1 | 0 | 1 {
  const [parts, otherParts] = [first.split('.'), second.split('.')]
  for (let index = 0; index < Math.max(parts.length, otherParts.length); index++) {
    const difference = partValue(parts[index]) - partValue(otherParts[index])
    if (difference) return difference < 0 ? -1 : 1
  }
  return 0
}

const reminderKey = ({ platform, record }: Update) => `${platform}Version-${record.versionCode}`

/** The start-up offers this version no more. */
export const stopReminding = (update: Update) => storage.set(reminderKey(update), update.record.versionCode)

/** False: the version service has not answered. The installed version may end in a build number: "1.0.0(20)". */
async function findUpdate(platform: PackageName, installed: string, mode: number) {
  const answer = await getAppLatestVersion({ type: packageTypes[platform], appInfoId })
  if (!answer.success) return false
  const record = answer.data
  if (!record?.versionCode) return undefined
  const update: Update = { platform, record }
  if (mode === 0 && storage.get(reminderKey(update)) !== undefined) return undefined
  return compareVersionStrings(installed.split('(')[0], record.versionCode) === -1 ? update : undefined
}

/** A newer native application, if there is one. Mode 0 leaves out what the user wants no reminder of. */
export async function checkNativeAppUpdate(mode = 0): Promise<Update | false | undefined> {
  const { platform, appVersion } = host.device.systemInfo()
  return platform === 'web' ? undefined : findUpdate(platform, appVersion, mode)
}

/** A newer resource package, if there is one; the mode as above. */
export async function checkResourceUpdate(mode = 0): Promise<Update | false | undefined> {
  const { appVersion, packageVersion } = host.device.systemInfo()
  return findUpdate('uniapp', packageVersion || appVersion, mode)
}

/** Shows where the native application's new version can be had. */
export function openAppStore({ platform, record }: Update) {
  const isTried = ['test', 'develop'].includes(globalData.g_env)
  const androidAddress = isTried ? record.appDownloadUrl : setting('HOME_ANDROID_STORE')
  const address = platform === 'ios' ? setting('HOME_IOS_STORE') : androidAddress
  try {
    if (address) host.device.openAddress(address)
  } catch (error) {
    logError('Open system default browser failed: ', (error as Error).message)
  }
}
