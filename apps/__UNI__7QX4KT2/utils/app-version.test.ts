/*
 * Checks how versions are ordered and when an update is offered. Every test starts with an empty
 * localStorage, an Android phone with application 1.9.0(20) and package 1.10.0, and a version
 * service that answers 1.10.0. So the application is behind and the package is level until a test
 * changes one of them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { getAppLatestVersion } from '../api/version'
import {
  checkNativeAppUpdate,
  checkResourceUpdate,
  compareVersionStrings,
  stopReminding,
} from './app-version'

// Only the lookup is replaced; the rest of the api module stays real.
vi.mock('../api/version', async load => ({ ...(await load<object>()), getAppLatestVersion: vi.fn() }))

// Parts compare as numbers, so 10 comes after 9, and a missing part counts as 0.
test.each([
  ['1.9.0', '1.10.0', -1],
  ['2.0', '1.9.9', 1],
  ['1.2', '1.2.0', 0],
  ['1.2.a', '1.2.b', -1],
  ['', '0', 0],
])('%s against %s', (first, second, result) => expect(compareVersionStrings(first, second)).toBe(result))

const record = { versionCode: '1.10.0', description: '' }

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(console, 'info').mockReturnValue()
  const info = host.device.systemInfo()
  vi.spyOn(host.device, 'systemInfo').mockReturnValue({
    ...info,
    platform: 'android',
    appVersion: '1.9.0(20)',
    packageVersion: '1.10.0',
  })
  vi.mocked(getAppLatestVersion).mockResolvedValue(record)
})

test('the native application and the resource package are compared each with its own version', async () => {
  expect(await checkNativeAppUpdate()).toEqual({ platform: 'android', record })
  expect(await checkResourceUpdate()).toBeUndefined()
  expect(vi.mocked(getAppLatestVersion).mock.calls).toEqual([
    [1, 2312],
    [0, 2312],
  ])
})

test('a version that the user wants no reminder of is found only on demand', async () => {
  // The first check has to find the update, because its result is what gets silenced.
  stopReminding((await checkNativeAppUpdate())!)
  expect(await checkNativeAppUpdate()).toBeUndefined()
  expect(await checkNativeAppUpdate(2)).toBeDefined()
})

test('no answer of the version service means no update', async () => {
  vi.mocked(getAppLatestVersion).mockResolvedValue(undefined)
  expect(await checkNativeAppUpdate()).toBeUndefined()
})
