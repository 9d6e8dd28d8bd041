import { ref } from 'vue'
import { useHistoryStore } from '../store/history'
import { useMainStore } from '../store/main'

/**
 * The present user's recent search texts of one screen, oldest first. Stays with the user and project of its
 * creation until the next `setHistoryKey`.
 */
export function userHistory(historyKey = '') {
  const store = useHistoryStore()
  const session = useMainStore()
  const searchHistoryList = ref<string[]>([])
  let key = ''

  const historyQuery = () => {
    searchHistoryList.value = store.history[key] ?? []
  }
  const setHistoryKey = (name: string) => {
    key = `${session.userId}-${session.projectId}-${name}`
  }
  setHistoryKey(historyKey)

  const historyClearAll = () => {
    store.clearHistoryByKey(key)
    historyQuery()
  }
  const historyClearByIndex = (position: number | string = 0) => {
    store.clearHistoryByIndex(key, position)
    historyQuery()
  }

  return {
    searchHistoryList,
    setHistoryKey,
    historyQuery,
    historyAdd(text: string) {
      store.addHistory(key, text)
      historyQuery()
    },
    historyClearAll,
    historyClearByIndex,
    historyClear: (all = true, position: number | string = 0) =>
      all ? historyClearAll() : historyClearByIndex(position),
  }
}
