import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

/** A house in arrears whose owner is to be reminded. */
export interface UrgedTask {
  urgedId?: string
  houseId: string
  /** "9" awaits assignment, "0" in progress, "2" succeeded, "1" stopped. */
  status: string
  buildingName?: string
  unitName?: string
  houseName?: string
  personId?: string
  personName?: string
  telephone?: string
  /** What is owed; after a success, what was paid. */
  uncollected?: number | string
  /** Months. */
  arrearsDuration?: number | string
  /** Who reminds. */
  staffId?: string
  staffName?: string
  /** Why it was stopped. */
  remark?: string
  details?: { createTime?: string; remark?: string }[]
}

/** `all`: "1" = those of the project, "0" = the signed-in user's own. */
export const getUrgedTaskPage = callPage<UrgedTask, PageQuery & { status: string; all: '0' | '1' }>(
  'GET /pmd/urgedPayment/page',
)

export const getUrgedTaskDetail = call<
  UrgedTask,
  { urgedId: string; houseId: string; currentTabIndex: string }
>('GET /pmd/urgedPayment/detail')

export const stopUrgedTask = call<unknown, { houseId: string; remark: string }>(
  'POST /pmd/urgedPayment/endUrged',
)

export const submitUrgedFeedback = call<unknown, { urgedId?: string; remark: string }>(
  'POST /pmd/urgedPayment/feedback',
)

/** Answers with the id under which the reminder goes on. */
export const assignUrgedTask = call<string, { houseId: string; staffId: string; urgedId?: string }>(
  'POST /pmd/urgedPayment/urged',
)

export interface MonthBills {
  /** Month → fee → its bills. */
  mapList: Record<string, Record<string, { feeName?: string; payAbleAmount?: number }[] | undefined>>
}

const getBillsOfTask = call<MonthBills, { urgedId: string }>(
  'GET /pmd/billingInfo/urgedExpenseDetail/:urgedId',
  { empty: { mapList: {} } },
)
const getBillsOfHouse = call<MonthBills, { houseId: string }>(
  'GET /pmd/billingInfo/list-on-promotion/:houseId',
  { empty: { mapList: {} } },
)

export const getUrgedBills = (urgedId: string | undefined, houseId: string) =>
  urgedId ? getBillsOfTask({ urgedId }) : getBillsOfHouse({ houseId })
