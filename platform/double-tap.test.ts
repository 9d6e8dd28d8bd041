// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { shieldFromDoubleTap, watchTaps } from './double-tap'

const tap = (timeStamp: number, clientX = 100) => {
  const event = new MouseEvent('click', { clientX, clientY: 100, detail: 1, cancelable: true })
  // An event's `timeStamp` is read-only, so an own property has to cover it.
  Object.defineProperty(event, 'timeStamp', { value: timeStamp })
  return document.body.dispatchEvent(event)
}

test.each([
  ['the second of two quick taps', 1100, 105, false],
  ['a later tap', 1400, 105, true],
  ['a tap on another place', 1100, 200, true],
])('after a change under the finger: %s', (_name, time, x, counts) => {
  const end = watchTaps()
  tap(1000)
  expect(tap(1010)).toBe(true)
  // Sets the last tap back to 1000: 1100 then lies within the 350 ms, 1400 beyond them, and x =
  // 200 is 100 pixels away, more than 32.
  tap(1000)
  shieldFromDoubleTap()
  expect(tap(time, x)).toBe(counts)
  end()
})
