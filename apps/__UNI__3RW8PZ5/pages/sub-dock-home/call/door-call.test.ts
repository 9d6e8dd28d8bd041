import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { CallModule } from '@platform/host'
import { clockText, createDoorCall } from './door-call'

const log: string[] = []
/** What the module is to tell of a monitoring or a talk. */
const results: Record<string, number> = {}
const module = new Proxy({} as CallModule, {
  get: (_, name: string) => (_value: unknown, done?: (result: object) => void) => {
    log.push(name)
    if (name in results) done?.({ code: results[name], msg: 'busy' })
  },
})
const station = { projectId: '1', sn: 'A1', deviceName: '东门', userName: '' }
const failed = vi.fn()
const ended = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  log.length = 0
  Object.assign(results, { monitorDevice: 0, monitorToTalk: 0 })
  failed.mockClear()
  ended.mockClear()
})
afterEach(() => vi.useRealTimers())

test('a call rings for a minute, and ends once', () => {
  const call = createDoorCall(module, { ended })
  call.ring({})
  vi.advanceTimersByTime(59_000)
  expect(log).toEqual(['setCurrentSession', 'playBackgroundSoundEffect'])
  vi.advanceTimersByTime(1000)
  call.hangUp()
  call.answer()
  vi.advanceTimersByTime(100_000)
  expect(log.slice(2)).toEqual(['onHangUp'])
  expect(ended).toHaveBeenCalledTimes(1)
})

test.each([
  ['answered', 'acceptTalk'],
  ['rejected', 'onHangUp'],
])('a call that is %s at once never rings', (_, operation) => {
  const call = createDoorCall(module, { ended })
  call.ring()
  if (operation === 'acceptTalk') call.answer()
  else call.hangUp()
  vi.advanceTimersByTime(1000)
  expect(log).toEqual([operation])
  call.drop()
})

test('a talk goes on with a stopped clock, or ends at its limit', () => {
  const call = createDoorCall(module, { ended })
  call.ring()
  call.answer()
  vi.advanceTimersByTime(200_000)
  expect(call.state).toMatchObject({ phase: 'talking', seconds: 90 })
  call.drop()
  expect(ended).not.toHaveBeenCalled()

  const watch = createDoorCall(module, { hasLastWord: true, ended })
  watch.monitor(station, failed)
  vi.advanceTimersByTime(50_000)
  watch.talk('1', failed)
  vi.advanceTimersByTime(89_000)
  expect(watch.state.phase).toBe('talking')
  vi.advanceTimersByTime(1000)
  expect(watch.state.phase).toBe('ended')
  expect(ended).toHaveBeenCalledTimes(1)
})

test('a talk that can not be had leads back to monitoring', () => {
  const watch = createDoorCall(module, { ended })
  results.monitorToTalk = 1
  watch.monitor(station, failed)
  watch.talk('1', failed)
  expect(failed.mock.calls).toEqual([['busy']])
  expect(watch.state).toMatchObject({ phase: 'monitoring', seconds: 0 })
  watch.drop()
})

test('a visitor takes the module from the monitoring, which then leaves it alone', () => {
  const watch = createDoorCall(module, { ended })
  watch.monitor(station, failed)
  const call = createDoorCall(module, { ended })
  call.ring()
  call.answer()
  expect(watch.state.phase).toBe('ended')
  vi.advanceTimersByTime(60_000)
  watch.drop()
  const late = createDoorCall(module, { ended })
  late.monitor(station, failed)
  late.drop()
  expect(log).toEqual(['monitorDevice', 'acceptTalk'])
  call.hangUp()
  expect(log.at(-1)).toBe('onHangUp')
})

test('the clock', () => {
  expect([0, 65, 90].map(clockText)).toEqual(['00:00', '01:05', '01:30'])
})
