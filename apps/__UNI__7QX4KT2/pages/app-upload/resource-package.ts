import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { strFromU8, unzipSync } from 'fflate'
import { host } from '@platform/host'
import { logError } from '@platform/log'
import { setting } from '@platform/settings'
import { storage } from '@platform/storage'
import type { VersionRecord } from '@home/api/version'
import {
  applicationId,
  globalData,
  isDevelopment,
  keepEnvironmentOverRestart,
} from '@home/config/environment'

const packageFile = 'update.wgt'

/** Fetches the package of a version. False: it has not arrived whole. */
export async function downloadPackage({ url }: VersionRecord): Promise<boolean> {
  const status = await host.documents.download(url ?? '', packageFile).catch(logError)
  return status === 200
}

function readManifest(bytes: Uint8Array): { id?: string; version?: { name?: string } } {
  const name = 'manifest.json'
  return JSON.parse(strFromU8(unzipSync(bytes, { filter: file => file.name === name })[name]!))
}

const fromBase64 = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0))

/** Once the publisher's key (ECDSA P-256, SPKI in base64) is set, only what it has signed counts. */
async function isSigned(bytes: Uint8Array<ArrayBuffer>, signature = '') {
  const publicKey = setting('HOME_PACKAGE_KEY')
  if (!publicKey) return true
  const curve = { name: 'ECDSA', namedCurve: 'P-256' }
  const key = await crypto.subtle.importKey('spki', fromBase64(publicKey), curve, false, ['verify'])
  return crypto.subtle.verify({ name: 'ECDSA', hash: 'SHA-256' }, key, fromBase64(signature), bytes)
}

/** Packages come encrypted, and only from the named hosts; without such names from that of the cloud. */
function isAddressAllowed(address = '') {
  const { protocol, hostname } = new URL(address)
  const hosts = setting('HOME_PACKAGE_HOSTS') || new URL(globalData.baseHostUrl).hostname
  return (protocol === 'https:' || isDevelopment()) && hosts.split(/[\s,]+/).includes(hostname)
}

/** Whether the fetched package is what the version service has offered to this application. */
export async function isPackageGenuine({ url, versionCode, sha256: digest, signature }: VersionRecord) {
  try {
    if (!isAddressAllowed(url)) return false
    const bytes = new Uint8Array(await host.documents.read(packageFile))
    const { id, version } = readManifest(bytes)
    return (
      id === applicationId &&
      version?.name === versionCode &&
      (!digest || bytesToHex(sha256(bytes)) === digest.toLowerCase()) &&
      (await isSigned(bytes, signature))
    )
  } catch (error) {
    logError('The package is unreadable', error)
    return false
  }
}

/** Installs the fetched package of a version, if it is genuine. Gives what to tell the user when it can't. */
export async function installPackage(record: VersionRecord): Promise<string | undefined> {
  if (!(await isPackageGenuine(record))) return '升级失败'
  try {
    await host.installPackage(packageFile)
  } catch (error) {
    return (error as Error).message || '升级失败'
  }
}

/** Starts the application anew with its new package, in the same environment. */
export function restartApplication() {
  // The new package may lie elsewhere on this system, and the kept pictures with it.
  if (host.device.systemInfo().platform === 'ios') storage.set('imagetimeCache', 0)
  keepEnvironmentOverRestart()
  host.restart()
}
