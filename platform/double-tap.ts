import { shallowRef } from 'vue'

/** Milliseconds within which two taps are one gesture. */
const doubleTapTime = 350
const lastTap = { x: 0, y: 0, time: -doubleTapTime }
let timer: ReturnType<typeof setTimeout> | undefined

/** The place that takes no tap now. */
export const shieldedPlace = shallowRef<{ x: number; y: number } | undefined>()

export function rememberTap({ clientX, clientY, detail }: MouseEvent) {
  // Without a detail, no finger has made it.
  if (detail) Object.assign(lastTap, { x: clientX, y: clientY, time: performance.now() })
}

/** Call when something else comes under the finger: the second tap of a double tap isn't meant for it. */
export function shieldFromDoubleTap() {
  const left = lastTap.time + doubleTapTime - performance.now()
  if (left <= 0) return
  clearTimeout(timer)
  shieldedPlace.value = { x: lastTap.x, y: lastTap.y }
  timer = setTimeout(() => (shieldedPlace.value = undefined), left)
}
