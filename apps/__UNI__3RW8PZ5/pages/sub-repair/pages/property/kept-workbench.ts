import { tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { secrets } from '@platform/secrets'
import { storage } from '@platform/storage'
import type { WorkOrder } from '../../../../common/api/work-order/work-order'
import { globalData } from '../../../../config/environment'
import { useMainStore } from '../../../../store/main'

/**
 * What the workbench leaves for its next start: its tabs, and the first orders of the first one. It is only for the
 * same person in the same project. Orders name residents, so they lie in the protected store.
 */
export interface KeptTab {
  name: string
  status: string
}

const key = 'workbench'
/** More than a screen holds. */
const fewOrders = 5

/** Whose workbench it is and where; nothing when the host doesn't say. */
function owner() {
  const { tenantId, projectId, userId, personId } = useMainStore()
  return personId && JSON.stringify([globalData.baseHostUrl, tenantId, projectId, userId, personId])
}

const own = <Kept extends { owner: string }>(kept?: Kept) =>
  kept?.owner && kept.owner === owner() ? kept : undefined

export const keptTabs = () => own(storage.get<{ owner: string; tabs: KeptTab[] }>(key))?.tabs ?? []

export async function keptOrders() {
  const text = await secrets.get(key).catch(logError)
  return own(tryParseJson<{ owner: string; orders: WorkOrder[] }>(text))?.orders
}

export async function keepWorkbench(tabs: KeptTab[], orders: WorkOrder[]) {
  if (!owner()) return
  storage.set(key, { owner: owner(), tabs })
  const text = JSON.stringify({ owner: owner(), orders: orders.slice(0, fewOrders) })
  await secrets.set(key, text).catch(logError)
}
