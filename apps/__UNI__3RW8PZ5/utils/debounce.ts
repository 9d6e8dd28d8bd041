let pending: ReturnType<typeof setTimeout> | undefined
let lastRun = -Infinity

/** Runs only the last action of a quiet spell. One timer for the whole application: pages cancel each other. */
export function sharedDebounce(action: () => void, wait = 800) {
  clearTimeout(pending)
  pending = setTimeout(action, wait)
}

/** Drops actions that follow the last one too soon, whichever page ran it. */
export function sharedThrottle(action: () => void, wait = 800) {
  const now = performance.now()
  if (now - lastRun <= wait) return
  lastRun = now
  action()
}
