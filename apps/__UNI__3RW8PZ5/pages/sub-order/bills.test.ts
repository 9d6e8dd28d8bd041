/*
 * Checks how a bill words its amount, its way of payment and the names of its items. Each case
 * changes a few fields of one paid house bill with the amount 0.
 */
import { expect, test } from 'vitest'
import type { BillDetail } from '@estate/common/api/bill/bill'
import { itemName, paidText, payTypeText } from './bills'

const bill: BillDetail = { billingType: '0', payOrderNo: '1', orderStatus: '1', actAmount: 0 }

test('a cancelled order shows no amount, a free one does', () => {
  expect(paidText(bill)).toBe('￥0.00')
  // The amount of 80 is there but hidden, because status 2 hands undefined to yuan.
  expect(paidText({ ...bill, orderStatus: '2', actAmount: 80 })).toBe('￥-')
  // 4 is in the table of payment types, 7 is not and gives undefined rather than a half-built
  // text.
  expect([payTypeText({ payType: 4 }), payTypeText({ payType: 7 })]).toEqual(['微信支付', undefined])
})

test('only the items of cars name their term', () => {
  const item = {
    billingNo: '1',
    feeName: '物业服务费',
    orderType: '车辆延期',
    delayStartTime: '2024-05-01 00:00:00',
    delayEndTime: '2024-05-31 23:59:59',
  }
  // The item has both dates, yet billing type 0 keeps them out of the name.
  expect(itemName({ ...bill, houseName: '1栋' }, item)).toBe('物业服务费')
  expect(itemName({ ...bill, billingType: '1' }, item)).toBe('车辆延期 (2024-05-01-2024-05-31)')
})
