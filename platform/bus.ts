import { logError } from './log'

export type Listener = (data: any) => void

/** Named events. Listeners run at once, in the order in which they were added. */
export class EventBus {
  private listeners = new Set<{ name: string; listener: Listener }>()

  /** Returns the way to end it. */
  on(name: string, listener: Listener): () => void {
    const entry = { name, listener }
    this.listeners.add(entry)
    return () => void this.listeners.delete(entry)
  }

  /** One listener's failure doesn't keep the event from the others. */
  emit(name: string, data?: unknown) {
    for (const entry of [...this.listeners]) {
      try {
        if (entry.name === name) entry.listener(data)
      } catch (error) {
        logError(`A listener of ${name} failed`, error)
      }
    }
  }
}

/** The application's own bus. */
export const bus = new EventBus()
