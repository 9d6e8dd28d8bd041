import { beforeEach, expect, test, vi } from 'vitest'
import { sharedDebounce, sharedThrottle } from './debounce'

beforeEach(() => void vi.useFakeTimers())

test('of two debounced actions only the later runs, after a quiet spell', () => {
  const runs: string[] = []
  sharedDebounce(() => runs.push('first'))
  vi.advanceTimersByTime(100)
  sharedDebounce(() => runs.push('second'))
  vi.advanceTimersByTime(799)
  expect(runs).toEqual([])
  vi.advanceTimersByTime(1)
  expect(runs).toEqual(['second'])
})

test('throttled actions that follow too soon are dropped', () => {
  const runs: number[] = []
  for (const [time, pause] of [
    [0, 500],
    [500, 400],
    [900, 0],
  ] as const) {
    sharedThrottle(() => runs.push(time))
    vi.advanceTimersByTime(pause)
  }
  expect(runs).toEqual([0, 900])
})
