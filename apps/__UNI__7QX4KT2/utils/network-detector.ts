import { host } from '@platform/host'
import { logError } from '@platform/log'
import { globalData } from '../config/environment'
import { sleep } from './methods'

const healthyInterval = 15000
const shortestInterval = 5000
const probeLimit = 4000
/** The cloud counts as gone after failing for so long on Wi-Fi. */
const patience = 6000

const shorter = (interval: number) => Math.max(shortestInterval, Math.floor(interval / 2))

/** Any answer counts, whatever its status, so the page needn't be allowed to read it. */
async function isCloudReachable() {
  const stop = new AbortController()
  const timer = setTimeout(() => stop.abort(), probeLimit)
  try {
    await fetch(`${globalData.baseHostUrl}/app/appcheck`, {
      mode: 'no-cors',
      cache: 'no-store',
      signal: stop.signal,
    })
    return true
  } catch {
    return false
  } finally {
    clearTimeout(timer)
  }
}

/** Watches the cloud and tells when it is lost on Wi-Fi and when it is back. */
export function createNetworkDetector(onOffline: () => void, onOnline: () => void) {
  let running: object | undefined

  async function watch(run: object) {
    let interval = healthyInterval
    let failingSince: number | undefined
    let isOffline = false

    function succeed() {
      interval = healthyInterval
      failingSince = undefined
      if (!isOffline) return
      isOffline = false
      onOnline()
    }

    function fail() {
      failingSince ??= Date.now()
      if (isOffline || Date.now() - failingSince < patience) return
      isOffline = true
      onOffline()
    }

    while (run === running) {
      try {
        const isReachable = await isCloudReachable()
        const isOnWifi = isReachable || (await host.device.networkType()) === 'wifi'
        if (run !== running) return
        if (isReachable) succeed()
        else if (isOnWifi) {
          interval = shorter(interval)
          fail()
        }
      } catch (error) {
        logError(error)
        interval = shorter(interval)
      }
      await sleep(interval)
    }
  }

  return {
    startDetection() {
      if (!running) void watch((running = {}))
    },
    stopDetection() {
      running = undefined
    },
  }
}
