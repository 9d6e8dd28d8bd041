/*
 * Reads what was paid for a car, first as groups of payments, then one payment in detail. The
 * `payOrderNo` of a listed payment, with the plate number, is what the detail request needs.
 */
import { call, callList } from '../call'

export interface CarPayment {
  payOrderNo: string
  /** "1" monthly card, "2" guest. */
  orderType: string
  /** In yuan. */
  payment?: number
}

export interface CarBillGroup {
  name: string
  countFee?: number | string
  list: CarPayment[]
}

/** `date` is a month, "YYYY-MM". */
export const getCarBills = callList<CarBillGroup, { plateNumber: string; orderType?: string; date?: string }>(
  'GET /pmd/billingInfo/getCarBillingInfoHis',
)

export interface CarBillDetail {
  /** "2024-01-01~2024-01-31" */
  orderPeriod?: string
  actAmount?: number | string
  monthlyRent?: number | string
  intervalPeriod?: string
  payAbleAmount?: number | string
  promotionAmount?: number | string
}

/**
 * A success without data becomes an empty `list`, so callers can loop over it unchecked;
 * `orderType` is then undefined.
 */
export const getCarBillDetail = call<
  { orderType?: string; list: CarBillDetail[] },
  { plateNumber: string; payOrderNo: string }
>('GET /pmd/billingInfo/getCarBillingInfoDetail', { empty: { list: [] } })
