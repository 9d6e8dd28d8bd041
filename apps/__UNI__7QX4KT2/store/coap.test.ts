/*
 * Checks which gateways the store observes and which of their reports reach the bus. A fake plugin
 * keeps each observed address with its callback in one map, so a test can play the gateway. The
 * pauses between gateways run on fake timers: the observation is started without awaiting it, then
 * the clock is moved.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import type { SpaceDeviceItem } from './types'
import { coapStore } from './coap'
import { mainStore } from './main'

type Notify = (reply: object) => void
const observed = new Map<string, Notify>()

const gateway = (deviceUuid: string) => ({ deviceType: '0', deviceUuid }) as SpaceDeviceItem
const entry = (uuid: string) => ({ uuid, host: `10.0.0.${uuid}`, port: 5684 })

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  observed.clear()
  vi.spyOn(host, 'plugin').mockReturnValue({
    subscribe: (url: string, notify: Notify) => observed.set(url, notify),
    unsubscribe: (url: string) => observed.delete(url),
  })
})

test('the family’s gateways are observed one after another, and their reports told', async () => {
  // Gateway 2 answers on the network but isn't a device of the family, so 3 comes right after 1,
  // one pause of 800 ms later.
  mainStore().localNetdeviceList = { 1: entry('1'), 2: entry('2'), 3: entry('3') }
  mainStore().curAllDeviceData = [gateway('1'), gateway('3')]
  coapStore().updateObserverState(true)
  void coapStore().lanObserverDev(true)
  expect([...observed.keys()]).toEqual(['coap://10.0.0.1:5684/1.0/iot/report'])
  await vi.advanceTimersByTimeAsync(800)
  expect([...observed.keys()].at(-1)).toBe('coap://10.0.0.3:5684/1.0/iot/report')

  const emit = vi.spyOn(bus, 'emit')
  const report = { isSuccess: true, payload: { did: '5' } }
  const notify = [...observed.values()][0]!
  ;[report, { isSuccess: false, payload: { did: '5' } }, { isSuccess: true, payload: {} }].forEach(notify)
  expect(emit.mock.calls).toEqual([['sendCoapMsg', report]])

  void coapStore().lanObserverDev(false)
  await vi.advanceTimersByTimeAsync(1600)
  expect(observed.size).toBe(0)
  // Ending the observation doesn't clear the flag; only a run that finds no gateway does.
  expect(coapStore().caopObserver).toBe(true)
})

test('without a known gateway nothing is observed', async () => {
  coapStore().updateObserverState(true)
  // Can be awaited under fake timers, as without gateways there is no pause.
  await coapStore().lanObserverDev(true)
  expect(coapStore().caopObserver).toBe(false)
})
