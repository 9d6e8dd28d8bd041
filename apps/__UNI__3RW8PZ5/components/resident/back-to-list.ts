import { pageStack } from '@platform/navigation'
import type { Page } from '@platform/page'

/** Lists where staff begin to register residents, and where they decide on applications. */
const registrationLists = ['p-tenement-register-list', 'p-tenement-refer']
const lists = ['p-tenement-check', ...registrationLists]

const openKeys = () => pageStack().map(({ route }) => route.split('/').pop()!)

/** The work on the resident began with their registration. */
export const isRegistration = () => openKeys().some(key => registrationLists.includes(key))

/** Goes back to the list where the work on a resident began; without one, to the first page. */
export function backToList(page: Page, delay = 0) {
  const keys = openKeys()
  const list = keys.findIndex(key => lists.includes(key))
  page.close(delay, keys.length - 1 - Math.max(0, list))
}
