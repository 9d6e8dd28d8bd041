// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { storage } from '@platform/storage'

let environment: typeof import('./environment')

/** One run of the application, which the host starts with `env`. */
async function launch(env?: string) {
  // Module state such as `globalData` starts over while localStorage stays, as in a real restart.
  vi.resetModules()
  environment = await import('./environment')
  // Has to be imported after the reset: the `host` imported at the top is another instance, which
  // the new environment module doesn't read.
  const { host: freshHost } = await import('@platform/host')
  freshHost.launch = { query: {}, extraData: { env } }
  environment.selectEnvironment()
  return environment.globalData
}

beforeEach(() => {
  localStorage.clear()
  // Must be in place before `launch`, because the host names are read while the environment module
  // loads.
  vi.stubGlobal('appSettings', {
    HOME_DEVELOP_HOST: 'dev.test',
    HOME_TEST_HOST: 'try.test',
    HOME_STABLE_HOST: 'live.test',
  })
})

// An unknown name such as "mine" stays in `g_env` but gets the develop services.
test.each([
  [undefined, 'stable', 'https://live.test', 'live.test', 30284],
  ['preview', 'preview', 'https://try.test', 'try.test', 30284],
  ['develop', 'develop', 'http://dev.test:8001', 'dev.test', 1883],
  ['mine', 'mine', 'http://dev.test:8001', 'dev.test', 1883],
])('the environment "%s"', async (env, g_env, baseHostUrl, tcpHost, tcpPort) => {
  expect(await launch(env)).toMatchObject({
    g_env,
    baseHostUrl,
    tcpHost,
    tcpPort,
    minioUrl: '/static/app/',
  })
})

test('restarts of its own keep the environment, however many; the next start takes the host’s', async () => {
  await launch('test')
  for (const _ of [1, 2]) {
    environment.keepEnvironmentOverRestart()
    expect((await launch('develop')).g_env).toBe('test')
    expect([storage.get('globalData'), storage.get('appRunRestart')]).toEqual([undefined, undefined])
  }
  expect((await launch('develop')).g_env).toBe('develop')
})

test('a mark without a kept environment does not outlive one start', async () => {
  // With the mark but no kept record the host's choice wins. The mark must go all the same, or the
  // next start would restore "test", which this one stores.
  storage.set('appRunRestart', 1)
  expect((await launch('test')).g_env).toBe('test')
  expect((await launch('develop')).g_env).toBe('develop')
})

test('a screen without a measured height falls back to its lower edge', async () => {
  const info = host.device.systemInfo()
  await launch()
  const { host: freshHost } = await import('@platform/host')
  vi.spyOn(freshHost.device, 'systemInfo').mockReturnValue({
    ...info,
    statusBarHeight: 20,
    safeArea: { ...info.safeArea, height: 56, bottom: 676 },
  })
  // The height gives 56 - 56 = 0, so the other side of `||` counts: 676 - 20 - 56 = 600.
  expect(environment.getSafeAreaInfo().safeAreaHeight).toBe(600)
})
