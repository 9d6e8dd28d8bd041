import { logError } from './log'

let prefix = ''

/** Keeps the applications of one origin apart; called once at start. */
export function openStorage(applicationId: string) {
  prefix = `${applicationId}/`
}

/**
 * Lasting key-value storage of JSON values. A missing key gives `undefined`, which 0, false and "" are not; so does
 * a value that something else has left unreadable.
 */
export const storage = {
  get<T = any>(key: string): T | undefined {
    const text = localStorage.getItem(prefix + key)
    try {
      return text === null ? undefined : JSON.parse(text)
    } catch (error) {
      logError(`The stored "${key}" is unreadable`, error)
      return undefined
    }
  },
  set(key: string, value: unknown) {
    if (value === undefined) localStorage.removeItem(prefix + key)
    else localStorage.setItem(prefix + key, JSON.stringify(value))
  },
  remove(key: string) {
    localStorage.removeItem(prefix + key)
  },
  /** Takes over what an earlier version of the application has left, which had the place for itself. */
  adopt(key: string) {
    const text = localStorage.getItem(key)
    if (text === null || !prefix) return
    if (localStorage.getItem(prefix + key) === null) localStorage.setItem(prefix + key, text)
    localStorage.removeItem(key)
  },
  keys(): string[] {
    return Object.keys(localStorage)
      .filter(key => key.startsWith(prefix))
      .map(key => key.slice(prefix.length))
  },
}
