/*
 * Runs the merger on fake time with a recording `send`, to pin down when commands leave and when
 * the state is read back. `isTaken` and `answerTime` steer the answers and are read at the moment
 * of sending, so a test can change them between two commands.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { commandMerger, typeKey } from './command-merger'

const sent: string[] = []
const reload = vi.fn()
let isTaken = true
let answerTime = 0

function start() {
  return commandMerger<number>({
    mergeTime: 1000,
    quietTime: 5000,
    async send(key, command, cause) {
      sent.push(`${key}=${command} ${cause}`)
      const answer = isTaken
      if (answerTime) await new Promise(resolve => setTimeout(resolve, answerTime))
      return answer
    },
    reload,
  })
}

beforeEach(() => {
  vi.useFakeTimers()
  sent.length = 0
  reload.mockClear()
  isTaken = true
  answerTime = 0
})

test('changes of one key leave as the last one, a second after it', async () => {
  const merger = start()
  for (const value of [1, 2, 3]) {
    merger.add('a', value)
    await vi.advanceTimersByTimeAsync(900)
  }
  expect(sent).toEqual([])
  await vi.advanceTimersByTimeAsync(100)
  expect(sent).toEqual(['a=3 quiet'])
})

test('another key sends the waiting command at once', async () => {
  const merger = start()
  merger.add('a', 1)
  merger.add('b', 2)
  expect(sent).toEqual(['a=1 otherKey'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual(['a=1 otherKey', 'b=2 quiet'])
})

test('the state is read back five seconds after the last command, and at once after a refused one', async () => {
  const merger = start()
  merger.add('a', 1)
  // The first command left at 1000, so its reading back is due at 6000. The change at 5900 cancels
  // that; it leaves at 6900 itself and moves the reading back to 11900.
  await vi.advanceTimersByTimeAsync(5900)
  merger.add('a', 2)
  await vi.advanceTimersByTimeAsync(5999)
  expect(reload).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(reload).toHaveBeenCalledTimes(1)

  isTaken = false
  merger.add('a', 3)
  await vi.advanceTimersByTimeAsync(1000)
  expect(reload).toHaveBeenCalledTimes(2)
})

test('a refused command reads nothing back while a newer one waits', async () => {
  const merger = start()
  isTaken = false
  merger.add('a', 1)
  merger.add('b', 2)
  // One millisecond before `b` leaves, so the refusal of `a` has come while `b` still waits.
  await vi.advanceTimersByTimeAsync(999)
  expect(reload).not.toHaveBeenCalled()
})

test('the state is read back after the last answer, also if that is to an older command', async () => {
  const merger = start()
  answerTime = 9000
  merger.add('a', 1)
  merger.add('b', 2)
  // `a` has already left with its 9000 when `b` was added. `b` leaves at 1000 and is answered at
  // once, but `a` is still under way, so the 5000 of silence only start at 9000 and end at 14000.
  answerTime = 0
  await vi.advanceTimersByTimeAsync(13999)
  expect(reload).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(reload).toHaveBeenCalledTimes(1)
})

test('closing sends what waits and ends every timer', async () => {
  const merger = start()
  merger.add('a', 1)
  merger.close()
  expect(sent).toEqual(['a=1 leaving'])
  await vi.advanceTimersByTimeAsync(10000)
  expect(sent).toHaveLength(1)
  expect(reload).not.toHaveBeenCalled()
})

// A lone dpid stays a number, while several are joined in the order of the points.
test('a single change goes under its point, and one over several under all of them', () => {
  const points = [{ dpid: 1 }, { dpid: 7 }] as DataPoint[]
  expect([typeKey(points, { 7: true }), typeKey(points, { 7: true, 1: true })]).toEqual([7, '1_7_'])
})
