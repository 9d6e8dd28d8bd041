import { defineStore } from 'pinia'
import { useMainStore } from './main'

/** The staff credential as the host gave it. Kept in memory only: every launch brings a new one. */
export const useUserStore = defineStore('storeUser', {
  state: () => ({ token: '' }),
  actions: {
    updateToken(token: string) {
      useMainStore().updateAuthorization(token)
      this.token = token
    },
  },
})
