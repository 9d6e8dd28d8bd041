/*
 * Runs the detector against a stubbed fetch and network type on a fake clock, counting probes and
 * noting each call back in order.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host, type NetworkType } from '@platform/host'
import { createNetworkDetector } from './network-detector'

const cloud = { isGone: false, probes: 0 }
let network: NetworkType
let events: string[]
let detector: ReturnType<typeof createNetworkDetector>

const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => {
    cloud.probes++
    if (cloud.isGone) throw new TypeError('unreachable')
    // A status of 500 still counts as reachable; only a fetch that throws means the cloud is gone.
    return new Response('', { status: 500 })
  })
  vi.spyOn(host.device, 'networkType').mockImplementation(async () => network)
  Object.assign(cloud, { isGone: false, probes: 0 })
  network = 'wifi'
  events = []
  detector = createNetworkDetector(
    () => events.push('offline'),
    () => events.push('online'),
  )
  // Vitest runs the returned function after each test, which ends the loop.
  return () => detector.stopDetection()
})

test('the cloud is lost at the second failed probe on Wi-Fi and back at the first good one', async () => {
  cloud.isGone = true
  detector.startDetection()
  // A second start must not add a second loop, or the probes would double.
  detector.startDetection()
  // The first failure halves 15 s to 7.5 s, so the second probe comes at 7500 ms, past the 6 s of
  // patience.
  await pass(7499)
  expect([cloud.probes, events]).toEqual([1, []])
  await pass(1)
  expect([cloud.probes, events]).toEqual([2, ['offline']])
  // Half of 7.5 s is below the minimum, so probes follow at 12.5 s and 17.5 s.
  await pass(10000)
  expect([cloud.probes, events]).toEqual([4, ['offline']])

  cloud.isGone = false
  await pass(5000)
  expect(events).toEqual(['offline', 'online'])
  await pass(15000)
  expect([cloud.probes, events]).toEqual([6, ['offline', 'online']])
})

test('a phone without Wi-Fi never loses the cloud', async () => {
  cloud.isGone = true
  network = '4g'
  detector.startDetection()
  await pass(60000)
  // Off Wi-Fi the interval stays at 15 s: probes at 0, 15, 30, 45 and 60 s.
  expect([cloud.probes, events]).toEqual([5, []])
  network = 'wifi'
  await pass(15000 + 7500)
  expect(events).toEqual(['offline'])
})

test('it goes on after an error of the phone, and ends when it is stopped', async () => {
  cloud.isGone = true
  // The error shortens the pause but doesn't start the time of failing, so the second probe
  // reports nothing yet.
  vi.mocked(host.device.networkType).mockRejectedValueOnce(new Error('busy'))
  vi.spyOn(console, 'error').mockReturnValue()
  detector.startDetection()
  await pass(7500)
  expect(cloud.probes).toBe(2)
  detector.stopDetection()
  await pass(60000)
  expect([cloud.probes, events]).toEqual([2, []])
})
