/** One stop of a route, ready to be drawn. */
export interface RoutePoint {
  name: string
  /** Number of a device. */
  code?: string
  place?: string
  isDone: boolean
  state?: {
    text: string
    colour?: string
    /** Tells more, behind a mark beside the text. */
    explain?: () => void
  }
  buttons: { name: string; isLocked?: boolean; tap: () => void }[]
  /** Shows what was found at a point that is done. */
  open?: () => void
}

/** A figure over the route. */
export interface RouteCount {
  name: string
  value?: number | string
  isError?: boolean
}

export const stateColours = { good: '#39b54a', bad: '#f26b6b', skipped: '#eb7d2d' }
