import { defineStore } from 'pinia'
import { storage } from '@platform/storage'
import { useMainStore } from './main'

/** The staff credential as the host gave it. Kept in memory only: every launch brings a new one. */
export const useUserStore = defineStore('storeUser', {
  state: () => {
    storage.remove('storeUser') // earlier versions left the token there
    return { token: '' }
  },
  actions: {
    updateToken(token: string) {
      useMainStore().updateAuthorization(token)
      this.token = token
    },
  },
})
