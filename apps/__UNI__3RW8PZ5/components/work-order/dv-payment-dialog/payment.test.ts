/*
 * Plays through one opening of the payment dialog with fake timers, a fake WebSocket and a mocked
 * server. `pay` starts a payment and records what the view shows, while the tests act as the
 * server through `channels` and `wyPay`. What matters is how a payment ends: with its number, with
 * an empty text when the order may have been paid unheard, or with undefined. The count of
 * `cancel` tells whether the open payment was withdrawn on the server.
 */
import { hideToast, shownToast } from '@platform/toast'
import { beforeEach, expect, test, vi } from 'vitest'
import * as services from '@estate/common/api/work-order/work-order'
import { makeEstateResult } from '@estate/common/api/request'
import { startPayment } from './payment'

// Rejects without a text, so an answer that lacks `qrCodeUrl` leads to a code that can't be drawn.
vi.mock('./qr-code', () => ({
  async drawQrCode(text?: string) {
    if (!text) throw new Error('No text')
    return text
  },
}))
vi.mock('@estate/common/api/work-order/work-order')

/**
 * Sockets in the order of their codes, the oldest first; emptied before each test.
 */
const channels: Channel[] = []
class Channel {
  close = vi.fn()
  onmessage: (event: { data: string }) => void = () => {}
  onerror = () => {}
  constructor(readonly url: string) {
    channels.push(this)
  }
  tell = (notice: unknown) =>
    this.onmessage({ data: typeof notice === 'string' ? notice : JSON.stringify(notice) })
}

const wyPay = vi.mocked(services.wyPay)
const cancel = vi.mocked(services.closeRepairPayOrder)
/**
 * Holds for one request only; the next one gets a code again from the default answer.
 */
const refuse = (data: string) => wyPay.mockResolvedValueOnce(makeEstateResult('refused', data) as never)

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Channel)
  channels.length = 0
  hideToast()
  let number = 0
  wyPay.mockReset().mockImplementation(async () => {
    const outTradeNo = `pay ${++number}`
    return makeEstateResult('', { outTradeNo, qrCodeUrl: `code ${number}` }, true)
  })
  cancel.mockReset().mockResolvedValue(makeEstateResult('', null, true))
})

/** Starts a payment; `shown` is what the user sees of it. */
async function pay(answer?: boolean) {
  const shown = { code: '', isOpen: false }
  const payment = startPayment('R1', '50.00', {
    // Called without a code, the dialog opens with the one it already has.
    show(code = shown.code) {
      Object.assign(shown, { code, isOpen: true })
    },
    hide: () => (shown.isOpen = false),
    askToCancelOther: async () => answer,
  })
  // Lets the pending promises of the first request settle, so the code is shown or refused before
  // the test goes on.
  await vi.advanceTimersByTimeAsync(0)
  return { ...payment, shown }
}

test('the code is renewed every 80 seconds, and an earlier one still pays', async () => {
  const { shown, result } = await pay()
  // Renewals fall at 80 and 160 seconds, which makes three codes by 170.
  await vi.advanceTimersByTimeAsync(170000)
  expect([shown.code, channels.length]).toEqual(['code 3', 3])
  expect(channels[0]!.url).toMatch(/\/payws\/wsNotify\?orderId=pay%201$/)

  // Neither a text that can't be parsed nor another status may end the payment.
  channels[0]!.tell('no JSON')
  channels[0]!.tell({ status: 'waiting' })
  expect(shown.isOpen).toBe(true)
  channels[0]!.tell({ status: 'success', orderId: 'pay 1' })
  expect([await result, shown.isOpen]).toEqual(['pay 1', false])
  channels.forEach(channel => expect(channel.close).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(80000)
  // Ending clears the timer, so no fourth code is requested.
  expect(wyPay).toHaveBeenCalledTimes(3)
})

test('once closed, neither notices, errors nor a late code do anything', async () => {
  const { shown, end, result } = await pay()
  // The synchronous advance fires the timer but doesn't wait for the answer, so the dialog closes
  // in between.
  vi.advanceTimersByTime(80000) // a renewal is under way
  end()
  expect(cancel).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(80000)
  // The second cancellation belongs to the late code: the server has opened a payment for it that
  // nobody can see any more.
  expect([wyPay.mock.calls.length, cancel.mock.calls.length]).toEqual([2, 2])
  channels[0]!.tell({ status: 'success', orderId: 'pay 1' })
  channels[0]!.onerror()
  expect([await result, shown.isOpen, shownToast.value]).toEqual([undefined, false, undefined])
  expect(cancel).toHaveBeenCalledTimes(2)
})

test('a broken connection ends the payment and says so', async () => {
  const { shown, result } = await pay()
  channels[0]!.onerror()
  // The result is an empty text, not undefined, since the payer may have paid without a notice
  // reaching us.
  expect([await result, shown.isOpen, cancel.mock.calls.length]).toEqual(['', false, 1])
  expect(shownToast.value?.text).toBe('操作失败，请刷新工单信息后再试！')
})

test('a payment whose code cannot be drawn is cancelled and says so', async () => {
  // The server has opened this payment although no code can be shown, so it has to be cancelled.
  wyPay.mockResolvedValueOnce(makeEstateResult('', { outTradeNo: 'pay' }, true) as never)
  const { shown, result } = await pay()
  expect([await result, shown.isOpen, cancel.mock.calls.length]).toEqual(['', false, 1])
  expect(shownToast.value?.text).toBe('操作失败，请刷新工单信息后再试！')
})

// A001 means paid and gives an empty text; any other refusal of the first request ends with
// undefined. No code was issued in either case, so there is nothing to cancel.
test.each([
  ['A001', '该订单已被支付', ''],
  ['other', 'refused', undefined],
])('refused with %s, no dialog opens', async (data, message, paymentNo) => {
  refuse(data)
  const { shown, result } = await pay()
  expect([await result, shown.isOpen, shownToast.value?.text]).toEqual([paymentNo, false, message])
  expect(cancel).not.toHaveBeenCalled()
})

test('a payment whose notice was lost shows at the next renewal', async () => {
  const { shown, result } = await pay()
  refuse('A001')
  await vi.advanceTimersByTimeAsync(80000)
  // Unlike after a broken connection, nothing is cancelled, because the order is already paid.
  expect([await result, shown.isOpen, cancel.mock.calls.length]).toEqual(['', false, 0])
  expect(shownToast.value?.text).toBe('该订单已被支付')
})

test('a payment of somebody else is cancelled only when the user agrees', async () => {
  refuse('A002')
  const declined = await pay(false)
  // Declining leaves the other person's payment alone and closes the dialog that was opened for
  // the question.
  expect([await declined.result, declined.shown.isOpen]).toEqual([undefined, false])
  expect(cancel).not.toHaveBeenCalled()

  refuse('A003')
  const { shown } = await pay(true)
  expect(cancel).toHaveBeenCalledTimes(1)
  // After the cancellation the request is repeated. It gets "code 1" because refused requests
  // don't raise the counter.
  expect(shown).toEqual({ code: 'code 1', isOpen: true })
})
