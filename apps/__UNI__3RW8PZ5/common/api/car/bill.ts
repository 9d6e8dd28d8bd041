import { call } from '../call'

/** Field `orderType` of what is paid for a car. */
export const CarFeeType: Readonly<Record<string, string>> = { 1: '月卡缴费', 2: '临时车缴费' }

export interface CarPayment {
  payOrderNo: string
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
export const getCarBills = call<CarBillGroup[], { plateNumber: string; orderType?: string; date?: string }>(
  'GET',
  '/pmd/billingInfo/getCarBillingInfoHis',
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

export const getCarBillDetail = call<
  { orderType: string; list?: CarBillDetail[] },
  { plateNumber: string; payOrderNo: string }
>('GET', '/pmd/billingInfo/getCarBillingInfoDetail')
