/*
 * Checks the outcome of payRepair when the phone's payment succeeds, when it is given up, and when
 * the owner leaves the order before the payment starts. The service and the phone's payment are
 * replaced; the navigation is real.
 */
import { host } from '@platform/host'
import { back, open, setPageTable, start } from '@platform/navigation'
import { beforeEach, expect, test, vi, type MockInstance } from 'vitest'
import { yzPay } from '@estate/common/api/work-order/owner-repair'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import { makeEstateResult } from '@estate/common/api/request'
import { payRepair } from './pay-repair'

vi.mock('@estate/common/api/work-order/owner-repair')
let pay: MockInstance<typeof host.device.pay>

const order = { workOrderNo: 'A', totalPrice: '12.00' } as WorkOrder
const parameters = { prepay: 1 }

beforeEach(() => {
  vi.mocked(yzPay).mockResolvedValue(makeEstateResult('', parameters, true))
  pay = vi.spyOn(host.device, 'pay').mockResolvedValue()
  // Two pages are needed: payRepair remembers the top one, and back can close it only with another
  // beneath.
  setPageTable({ pages: [{ path: 'list' }, { path: 'detail' }], tabs: [], component: () => ({}) })
  start('list')
  open('detail')
})

test.each([
  ['paid', undefined, true],
  ['given up', new Error('cancel'), false],
])('a payment that is %s', async (_name, error, isPaid) => {
  // Replaces the success set up before each test.
  if (error) pay.mockRejectedValue(error)
  expect(await payRepair(order)).toBe(isPaid)
  expect(pay).toHaveBeenCalledWith('wxpay', parameters)
})

test('who has left the order meanwhile is not asked to pay', async () => {
  const payment = payRepair(order)
  // The page closes while the service's answer is still awaited, so payRepair has to stop before
  // it reaches the phone.
  await back()
  expect([await payment, pay.mock.calls]).toEqual([false, []])
})
