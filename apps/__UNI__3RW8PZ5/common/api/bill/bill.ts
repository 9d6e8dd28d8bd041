import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

/** A payment that was made. */
export interface Bill {
  /** "0" for a house, "1" for a car. */
  billingType: string
  payOrderNo: string
  /** "1" paid, "0" and "2" closed. */
  orderStatus: string
  actAmount?: number
  createTime?: string
}

export interface BillItem {
  billingNo: string
  feeName?: string
  orderType?: string
  payAbleAmount?: number
  delayStartTime?: string
  delayEndTime?: string
}

export interface BillDetail extends Bill {
  houseName?: string
  plateNumber?: string
  payTime?: string
  payType?: number | string
  payAbleAmount?: number
  promotionAmount?: number
  details?: BillItem[]
}

/** An empty status for all, else a `billingType`. */
export const getPersonBilling = callPage<Bill, PageQuery & { personId: string; status: string }>(
  'GET /pmd/billingInfo/getPersonBilling',
)

export const getBillingDetails = call<BillDetail, { billingType: string; payOrderNo: string }>(
  'GET /pmd/billingInfo/getBillingDetails',
)
