import { pressBack } from './navigation'

/** As many times the phone can go back between two taps, and before the first: more would hold up the first page. */
const spareSteps = 20
const firstSteps = 3

/** Spare steps below the present one. */
let left = 0
let isSkipping = false

/**
 * The phone's back key or gesture reaches a web view as a step back in its history. Spare steps are added at taps only:
 * browsers leave the application at the next step back when it adds some without one. Quick steps may arrive as one.
 */
export function listenToBack() {
  left = Number(history.state) || 0
  const fill = (steps: number) => {
    while (left < steps) history.pushState(++left, '')
  }
  fill(firstSteps)
  addEventListener('click', () => fill(spareSteps), true)
  addEventListener('popstate', ({ state }) => {
    const before = left
    left = Number(state) || 0
    if (!isSkipping) for (let step = left; step < before; step++) pressBack()
    isSkipping = false
  })
  addEventListener('keydown', event => {
    if (event.key === 'Escape') pressBack()
  })
}

/**
 * Call when a page shows another site in a frame, and the returned function when it no longer does. Each page opened
 * there is a step in the history as well; left behind, it would take a press of the back key and do nothing.
 */
export function holdFrameSteps() {
  const { length } = history
  const before = left
  return () => {
    const added = history.length - length
    // Who has gone back to before the frame has them behind them.
    if (added <= 0 || left < before) return
    // One step more is a spare one: only that is heard of.
    isSkipping = true
    history.go(-added - 1)
  }
}
