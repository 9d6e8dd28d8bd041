// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { getAppLatestVersion } from '@home/api/version'
import {
  checkNativeAppUpdate,
  checkResourceUpdate,
  compareVersionStrings,
  stopReminding,
  type Update,
} from './app-version'

// Keeps the rest of the real module, since findUpdate takes its type numbers from packageTypes
// there; only the request is replaced.
vi.mock('@home/api/version', async load => ({ ...(await load<object>()), getAppLatestVersion: vi.fn() }))

// Parts compare as numbers, so 9 against 10 gives -1 where text would give 1. A missing part
// counts as 0, and one that is no number by its first character: "a" is 97, "b" is 98.
test.each([
  ['1.9.0', '1.10.0', -1],
  ['2.0', '1.9.9', 1],
  ['1.2', '1.2.0', 0],
  ['1.2.a', '1.2.b', -1],
  ['', '0', 0],
])('%s against %s', (first, second, result) => expect(compareVersionStrings(first, second)).toBe(result))

const record = { versionCode: '1.10.0', description: '' }
const answer = { success: true, errMsg: '', data: record }

beforeEach(() => {
  localStorage.clear()
  const info = host.device.systemInfo()
  // The native 1.9.0 is behind the offered 1.10.0 while the package equals it, so the same answer
  // is an update for one check and none for the other.
  vi.spyOn(host.device, 'systemInfo').mockReturnValue({
    ...info,
    platform: 'android',
    appVersion: '1.9.0(20)',
    packageVersion: '1.10.0',
  })
  vi.mocked(getAppLatestVersion).mockResolvedValue(answer)
})

test('the native application and the resource package are compared each with its own version', async () => {
  expect(await checkNativeAppUpdate()).toEqual({ platform: 'android', record })
  expect(await checkResourceUpdate()).toBeUndefined()
  expect(vi.mocked(getAppLatestVersion).mock.calls).toEqual([
    [{ type: 1, appInfoId: 2312 }],
    [{ type: 0, appInfoId: 2312 }],
  ])
})

test('a build number behind the version hides no new resources from a new installation', async () => {
  const info = host.device.systemInfo()
  // Without a package version the check falls back to the native one. If "(20)" stayed, the last
  // part "0(20)" would count as character code 48, and 48 against 1 would make 1.0.0 look newer
  // than 1.0.1.
  vi.mocked(host.device.systemInfo).mockReturnValue({
    ...info,
    appVersion: '1.0.0(20)',
    packageVersion: undefined,
  })
  vi.mocked(getAppLatestVersion).mockResolvedValue({ ...answer, data: { ...record, versionCode: '1.0.1' } })
  expect(await checkResourceUpdate()).toMatchObject({ record: { versionCode: '1.0.1' } })
})

test('a version that the user wants no reminder of is found only on demand', async () => {
  stopReminding((await checkNativeAppUpdate()) as Update)
  // The default mode 0 looks up the reminder key of exactly this platform and version; mode 2
  // skips that lookup.
  expect(await checkNativeAppUpdate()).toBeUndefined()
  expect(await checkNativeAppUpdate(2)).toBeDefined()
})

test('no version is not the same as no answer', async () => {
  vi.mocked(getAppLatestVersion).mockResolvedValue({ ...answer, data: undefined })
  expect(await checkNativeAppUpdate()).toBeUndefined()
  vi.mocked(getAppLatestVersion).mockResolvedValue({ ...answer, success: false })
  expect(await checkNativeAppUpdate()).toBe(false)
})
