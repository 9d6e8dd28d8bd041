import { beforeEach, expect, test, vi } from 'vitest'
import { UniPolling } from './polling'

beforeEach(() => void vi.useFakeTimers({ now: 0 }))

test('runs at once if asked to, then one interval after another until it is stopped', () => {
  const runs: number[] = []
  const polling = new UniPolling({
    interval: 3000,
    immediate: true,
    callback({ timestamp, stop }) {
      runs.push(timestamp)
      if (runs.length === 3) stop()
    },
  })
  polling.start()
  polling.start()
  vi.advanceTimersByTime(60000)
  expect(runs).toEqual([0, 3000, 6000])
  polling.start()
  expect(runs).toEqual([0, 3000, 6000, 60000])
})

test('ends with a callback that fails', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const callback = vi.fn(() => {
    throw new Error('broken')
  })
  new UniPolling({ callback }).start()
  vi.advanceTimersByTime(1999)
  expect(callback).not.toHaveBeenCalled()
  vi.advanceTimersByTime(60000)
  expect(callback).toHaveBeenCalledTimes(1)
  expect(log.mock.calls[0]).toContain('轮询回调执行错误:')
})
