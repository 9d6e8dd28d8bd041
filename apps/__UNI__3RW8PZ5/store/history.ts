/*
 * Keeps short lists of search texts in persisted state, one list per key, created at the first
 * text.
 */
import { defineStore } from 'pinia'
import { toRefs } from 'vue'
import { persisted } from './persisted'

/** Recent search texts by key (user, project and screen), oldest first. */
export const useHistoryStore = defineStore('historyStore', () => {
  const state = persisted('historyStore', { history: {} as Record<string, string[]> })

  return {
    ...toRefs(state),
    addHistory(key: string, text: string, maximum = 10) {
      if (!text) return
      const list = (state.history[key] ??= [])
      // A repeated text keeps its old place.
      if (list.includes(text)) return
      // With the default maximum, the eleventh text pushes out the oldest.
      if (list.length >= maximum) list.shift()
      list.push(text)
    },
    clearHistoryByIndex(key: string, position: number | string) {
      // An unknown key changes nothing.
      state.history[key]?.splice(Number(position), 1)
    },
    clearHistoryByKey(key: string) {
      delete state.history[key]
    },
  }
})
