/*
 * Describes a person's bills for the shared record pages, as a tabbed list and as a single bill. A
 * list is made from a promise of the person's id, which every load awaits before it asks for a
 * page of bills. Opening a bill passes on its type and its order number, and the detail page needs
 * both to load it. The helpers for amounts, payment types, item names and headings work on the
 * same bill fields.
 */
import { dayOf, momentOf } from '@platform/dates'
import type { RequestResult } from '@platform/http'
import {
  getBillingDetails,
  getPersonBilling,
  type Bill,
  type BillDetail,
  type BillItem,
} from '@estate/common/api/bill/bill'
import type { RecordDetail, RecordList } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { yuan } from '@estate/utils/money'

/**
 * Compared as text, so the number 1 and the text "1" both count.
 */
const isCar = ({ billingType }: Bill) => String(billingType) === '1'

/** Nothing was paid for a cancelled order. */
export const paidText = ({ actAmount, orderStatus }: Bill) =>
  `￥${yuan(String(orderStatus) === '2' ? undefined : actAmount)}`

/**
 * Serves the tap on a card as well as the step under it, so both lead to the same page.
 */
const open = ({ billingType, payOrderNo }: Bill) =>
  navigateToPage('h-order-detail', { billingType, payOrderNo })

/** All tabs wait for one answer about the person: the user reads each refusal. */
export const billsOf = (person: Promise<RequestResult<string>>): RecordList<Bill> => ({
  tabs: [
    { name: '全部订单', status: '' },
    { name: '房屋缴费', status: '0' },
    { name: '车辆缴费', status: '1' },
  ],
  // Awaiting the same promise again costs no second request. An answer without data gives an empty
  // personId, and the request is still sent, so that its refusal reaches the user.
  async load({ status, current, size }) {
    const { data: personId = '' } = await person
    return getPersonBilling({ personId, status, current, size })
  },
  // Object keys are texts, so a code finds its entry as a number or as a text; an unknown code
  // gives undefined.
  title: ({ billingType }) => ({ 0: '房屋缴费', 1: '车辆缴费' })[billingType],
  icon: ({ billingType }) =>
    ({ 0: 'common/icon_order_house.png', 1: 'common/icon_order_car.png' })[billingType],
  // Statuses 0 and 2 share the closure stamp; 1 is the paid one.
  stamp: ({ orderStatus }) =>
    ({
      0: 'common/icon_order_closure.png',
      1: 'common/icon_payment_successful.png',
      2: 'common/icon_order_closure.png',
    })[orderStatus],
  rows: [
    ['实付款', paidText],
    ['日期', ({ createTime }) => dayOf(createTime)],
  ],
  open,
  steps: () => [{ name: '查看详情', run: open }],
})

const payTypes: Record<string, string> = {
  1: '现金/转账',
  2: '线下微信',
  3: '线下支付宝',
  4: '微信',
  5: '支付宝',
  6: '其他',
}

/**
 * Type 4 becomes "微信支付". The check before the template keeps an unknown or missing type undefined,
 * where it would otherwise read "undefined支付".
 */
export const payTypeText = ({ payType = '' }: Partial<BillDetail>) =>
  payTypes[payType] && `${payTypes[payType]}支付`

export function itemName(bill: BillDetail, { feeName, orderType, delayStartTime, delayEndTime }: BillItem) {
  // A bill with a house name takes the fee's name, one without takes the order type. Only null and
  // undefined fall back to the dash; an empty name stays empty.
  const name = (bill.houseName ? feeName : orderType) ?? '-'
  // The term needs a car bill and both of its ends; with one end missing the plain name is
  // returned.
  if (!isCar(bill) || !delayStartTime || !delayEndTime) return name
  return `${name} (${dayOf(delayStartTime)}-${dayOf(delayEndTime)})`
}

/**
 * A car bill is headed by its plate number, any other by the name of its house.
 */
export const headingOf = (bill: BillDetail) =>
  isCar(bill)
    ? { icon: 'common/icon_car_detailed.png', name: bill.plateNumber }
    : { icon: 'common/icon_house_detailed.png', name: bill.houseName }

export const billDetail: RecordDetail<BillDetail> = {
  // Both values come from the query that open has filled; a missing one is sent as an empty text.
  load: ({ billingType = '', payOrderNo = '' }) => getBillingDetails({ billingType, payOrderNo }),
  rows: [
    ['应收金额', ({ payAbleAmount }) => `￥${yuan(payAbleAmount)}`],
    ['优惠金额', ({ promotionAmount }) => `￥${yuan(promotionAmount)}`],
    ['实付金额', ({ actAmount }) => `￥${yuan(actAmount)}`],
    ['当前状态', ({ orderStatus }) => (String(orderStatus) === '1' ? '支付成功' : '订单取消')],
    ['支付时间', ({ payTime }) => momentOf(payTime)],
    ['支付方式', payTypeText],
    ['订单号', ({ payOrderNo }) => payOrderNo],
  ],
}
