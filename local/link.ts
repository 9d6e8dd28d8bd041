/**
 * The line between the browser and the local process. The browser asks; every question may get several answers
 * (one for each gateway found, one for each report of a device). The process signals on its own.
 */
export interface Question {
  id: number
  action: string
  data?: unknown
}
export type FromProcess = { id: number; answer: unknown } | { signal: string; data?: unknown }

/** What the process signals to the application on the phone. */
export interface Signals {
  /** A native event. */
  event: { name: string; data: unknown }
  /** The application comes to the foreground, or leaves it. */
  visibility: boolean
  /** The phone's back key. */
  back: undefined
  conditions: Partial<Conditions>
  /** A door station comes into an intercom room, or leaves it. */
  room: { room: string; isThere: boolean }
  /** To the host page: the application did something that the phone's owner would notice. */
  noted: Note
}

/** What can change around a running application. */
export interface Conditions {
  network: string
  permissions: string
  camera: string
  bluetooth: string
}

export interface Note {
  name: string
  data: unknown
}
