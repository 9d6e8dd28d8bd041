// @vitest-environment happy-dom
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { strToU8, zipSync } from 'fflate'
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { applicationId, globalData } from '@home/config/environment'
import { isPackageGenuine } from './resource-package'

/**
 * The manifest holds the two fields that are compared with the offer; the second file makes it
 * more than a bare manifest.
 */
const pack = (id: string, name: string) =>
  zipSync({ 'manifest.json': strToU8(JSON.stringify({ id, version: { name } })), 'app.js': strToU8('1') })

const good = pack(applicationId, '1.2.0')
/**
 * The host equals that of baseHostUrl below, which is the only one allowed while no package hosts
 * are set.
 */
const record = { versionCode: '1.2.0', description: '', url: 'https://cloud.test/package' }
const toBase64 = (bytes: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(bytes)))

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue()
  // Empty settings mean no publisher key and no named hosts, so an unsigned package from the
  // cloud's host passes. Tests that need either one stub the settings again.
  vi.stubGlobal('appSettings', {})
  globalData.g_env = 'stable'
  globalData.baseHostUrl = 'https://cloud.test'
})

/**
 * Puts the bytes where the downloaded file would be read, so no download takes place; the offer
 * overrides single fields of the record.
 */
function isGenuine(
  bytes: Uint8Array,
  offer: Partial<typeof record> & { sha256?: string; signature?: string } = {},
) {
  vi.spyOn(host.documents, 'read').mockResolvedValue(bytes)
  return isPackageGenuine({ ...record, ...offer })
}

// Each refused row breaks one condition and leaves the others as they were. The other host begins
// with the allowed name, which shows that whole host names are compared. The text that is no
// package makes unzipping throw, and that too must end in false rather than in a rejection.
test.each([
  ['as offered', good, {}, true],
  ['with the right digest', good, { sha256: bytesToHex(sha256(good)).toUpperCase() }, true],
  ['with another digest', good, { sha256: bytesToHex(sha256(strToU8('other'))) }, false],
  ['of another application', pack('__UNI__OTHER', '1.2.0'), {}, false],
  ['of another version', pack(applicationId, '1.1.0'), {}, false],
  ['that came unprotected', good, { url: 'http://cloud.test/package' }, false],
  ['from another host', good, { url: 'https://cloud.test.other/package' }, false],
  ['that is no package', strToU8('<html>'), {}, false],
])('a package %s', async (_, bytes, offer, result) => expect(await isGenuine(bytes, offer)).toBe(result))

test('the development services may send a package unprotected', async () => {
  globalData.g_env = 'develop'
  expect(await isGenuine(good, { url: 'http://cloud.test/package' })).toBe(true)
})

test('packages may have hosts of their own', async () => {
  vi.stubGlobal('appSettings', { HOME_PACKAGE_HOSTS: 'files.test, more.test' })
  expect(await isGenuine(good, { url: 'https://more.test/package' })).toBe(true)
  // Named hosts replace the cloud's own instead of adding to it, so the address that passed before
  // is now refused.
  expect(await isGenuine(good)).toBe(false)
})

test('with a publisher key only signed packages count', async () => {
  const curve = { name: 'ECDSA', namedCurve: 'P-256' }
  const { publicKey, privateKey } = await crypto.subtle.generateKey(curve, true, ['sign', 'verify'])
  // The key is exported as SPKI and put into base64, the form in which isSigned imports it.
  vi.stubGlobal('appSettings', {
    HOME_PACKAGE_KEY: toBase64(await crypto.subtle.exportKey('spki', publicKey)),
  })
  const sign = { name: 'ECDSA', hash: 'SHA-256' }
  // The signature covers the bytes of the whole zip file, not just its manifest. Web Crypto gives
  // and expects the two raw numbers of an ECDSA signature, not their DER form.
  const signature = toBase64(await crypto.subtle.sign(sign, privateKey, good as Uint8Array<ArrayBuffer>))
  expect(await isGenuine(good, { signature })).toBe(true)
  expect(await isGenuine(good)).toBe(false)
  expect(await isGenuine(zipSync({ 'manifest.json': strToU8('{}') }), { signature })).toBe(false)
})
