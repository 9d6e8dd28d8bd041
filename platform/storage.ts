import { logError } from './log'

let prefix = ''

/** Keeps the applications of one origin apart; called once at start. */
export function openStorage(applicationId: string) {
  prefix = `${applicationId}/`
}

/** Values for which the storage has no room; they last until the end of this run. */
const unstored = new Map<string, string>()

const read = (place: string) => unstored.get(place) ?? localStorage.getItem(place)

function write(place: string, text: string) {
  try {
    localStorage.setItem(place, text)
    unstored.delete(place)
  } catch (error) {
    logError(`There is no room to store "${place}"`, error)
    // The next run would take the older value for the newest.
    localStorage.removeItem(place)
    unstored.set(place, text)
  }
}

function erase(place: string) {
  unstored.delete(place)
  localStorage.removeItem(place)
}

/**
 * Lasting key-value storage of JSON values. A missing key gives `undefined`, which 0, false and "" are not; so does
 * a value that something else has left unreadable.
 */
export const storage = {
  get<T = any>(key: string): T | undefined {
    const text = read(prefix + key)
    try {
      return text === null ? undefined : JSON.parse(text)
    } catch (error) {
      logError(`The stored "${key}" is unreadable`, error)
      return undefined
    }
  },
  set(key: string, value: unknown) {
    if (value === undefined) erase(prefix + key)
    else write(prefix + key, JSON.stringify(value))
  },
  remove(key: string) {
    erase(prefix + key)
  },
  /** Takes over a value of an earlier version of the application, whose keys had no prefix. */
  adopt(key: string) {
    const text = localStorage.getItem(key)
    if (text === null || !prefix) return
    // Removed first, as there may be no room for both.
    localStorage.removeItem(key)
    if (read(prefix + key) === null) write(prefix + key, text)
  },
}
