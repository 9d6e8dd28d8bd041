import { defineStore } from 'pinia'
import { logError } from '@platform/log'
import { secrets } from '@platform/secrets'

/** The user's access to the cloud. Between two runs only the phone's protected store has it. */
export const accessStore = defineStore('access', {
  state: () => ({
    /** "Bearer " and the token, as every request carries it. */
    authorization: '',
    /** The cloud has said in this run whose access it is; until then the user of the last run is a guess. */
    isUserKnown: false,
  }),
  actions: {
    updateAuthorization(token?: string) {
      const authorization = `Bearer ${token}`
      if (!token || authorization === this.authorization) return
      // A renewed one can be another user's.
      this.isUserKnown = false
      this.authorization = authorization
    },
    /** The token of the last run, for a launch that brings none. */
    async restore() {
      const kept = await secrets.get('authorization').catch(logError)
      if (kept && !this.authorization) this.authorization = kept
    },
    keep: () => {
      const { authorization } = accessStore()
      return authorization ? secrets.set('authorization', authorization) : secrets.remove('authorization')
    },
  },
})
