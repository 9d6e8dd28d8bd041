import { tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { secrets } from '@platform/secrets'
import { storage } from '@platform/storage'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'

/**
 * What the workbench leaves for its next start: its tabs, and the first orders of the first one. It is only for the
 * same person in the same role and project. Orders name residents, so they lie in the protected store.
 */
export interface KeptTab {
  name: string
  status: string
}

const key = 'workbench'
/** More than a screen holds. */
const fewOrders = 5

/** Whose workbench it is, in which role and where; nothing when the host doesn't say. */
function owner() {
  const { tenantId, projectId, userId, personId, staffId, deptId, grade, isStation } = useMainStore()
  const role = [staffId, deptId, grade, isStation]
  return personId && JSON.stringify([globalData.baseHostUrl, tenantId, projectId, userId, personId, role])
}

interface KeptOrders {
  owner: string
  orders: WorkOrder[]
}

const own = <Kept extends { owner: string }>(kept?: Kept) =>
  kept?.owner && kept.owner === owner() ? kept : undefined

export const keptTabs = () => own(storage.get<{ owner: string; tabs: KeptTab[] }>(key))?.tabs ?? []

/** Those that were read or kept last. */
let latest: KeptOrders | undefined
export const keptOrders = () => own(latest)?.orders

/** The application does so as it starts, so that they are there when the workbench's script is. */
export async function readOrders() {
  latest = tryParseJson(await secrets.get(key).catch(logError))
}

export async function keepWorkbench(tabs: KeptTab[], orders: WorkOrder[]) {
  const person = owner()
  if (!person) return
  storage.set(key, { owner: person, tabs })
  latest = { owner: person, orders: orders.slice(0, fewOrders) }
  await secrets.set(key, JSON.stringify(latest)).catch(logError)
}
