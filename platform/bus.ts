import { logError } from './log'

export type Listener = (data: any) => void

/** Named events. Listeners run at once, in the order in which they were added. */
export class EventBus {
  private listeners = new Map<string, Listener[]>()

  on(name: string, listener: Listener): () => void {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener])
    return () => this.off(name, listener)
  }

  off(name: string, listener: Listener) {
    const list = this.listeners.get(name) ?? []
    const index = list.indexOf(listener)
    if (index >= 0)
      this.listeners.set(
        name,
        list.filter((_, position) => position !== index),
      )
  }

  /** One listener's failure doesn't keep the event from the others. */
  emit(name: string, data?: unknown) {
    for (const listener of this.listeners.get(name) ?? []) {
      try {
        listener(data)
      } catch (error) {
        logError(`A listener of ${name} failed`, error)
      }
    }
  }
}

/** The application's own bus. */
export const bus = new EventBus()
