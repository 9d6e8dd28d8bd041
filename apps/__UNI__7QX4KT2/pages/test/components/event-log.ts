/*
 * Keeps a reactive list of timed messages that a component can show, extend and empty.
 */
import { ref } from 'vue'

interface Entry {
  time: string
  message: string
  isError: boolean
}

const limit = 50

/** What has happened on a bench, the latest first. */
export function createEventLog() {
  const entries = ref<Entry[]>([])
  return {
    entries,
    add(message: string, isError = false) {
      const time = new Date().toLocaleTimeString('sv')
      // With 50 entries present, a new one pushes out the oldest.
      entries.value = [{ time, message, isError }, ...entries.value].slice(0, limit)
    },
    clear: () => void (entries.value = []),
  }
}
