/** Two taps are one gesture within so many milliseconds and pixels. */
const doubleTap = { time: 350, distance: 32 }
const lastTap = { x: 0, y: 0, time: -doubleTap.time }
let hasChanged = false

/** Call when something else comes under the finger: the second tap of a double tap isn't meant for it. */
export function shieldFromDoubleTap() {
  hasChanged = true
}

/** The times are those of the finger: a busy page hears of the second tap late. */
function isShielded({ clientX, clientY, timeStamp }: MouseEvent) {
  const { x, y, time } = lastTap
  const isSecond = timeStamp > time && timeStamp - time < doubleTap.time
  return hasChanged && isSecond && Math.hypot(clientX - x, clientY - y) < doubleTap.distance
}

function take(event: MouseEvent) {
  if (isShielded(event)) {
    event.preventDefault()
    event.stopImmediatePropagation()
  } else if (event.type === 'click' && event.detail) {
    // `detail` is 0 for a click that a script or the keyboard has made.
    Object.assign(lastTap, { x: event.clientX, y: event.clientY, time: event.timeStamp })
    hasChanged = false
  }
}

const types = ['pointerdown', 'mousedown', 'click'] as const

/** Begins to shield the page. Returns the way to end that. */
export function watchTaps() {
  types.forEach(type => addEventListener(type, take, true))
  return () => types.forEach(type => removeEventListener(type, take, true))
}
