/*
 * Runs the real steps of the different pages through the action runner, with the server, the
 * router and the dialogs mocked. A test sets what the user answers in `answers` and what the
 * server returns in `send`, runs an action by its key, and then looks at the requests, the opened
 * pages, the toast and the calls on `surface`. The mocks and `answers` are shared, so `beforeEach`
 * has to bring them back to a state where the user agrees and the server succeeds.
 */
import { shownToast } from '@platform/toast'
import { beforeEach, expect, test, vi } from 'vitest'
import * as services from '@estate/common/api/work-order/work-order'
import { navigateToPage } from '@estate/router/router'
import { makeEstateResult } from '@estate/common/api/request'
import { ask } from '../ask'
import DvBottomSingleDialog from '../dv-bottom-single-dialog/dv-bottom-single-dialog.vue'
import DvConfirmDialog from '../dv-confirm-dialog/dv-confirm-dialog.vue'
import DvInputDialog from '../dv-input-dialog/dv-input-dialog.vue'
import { createActionRunner } from './action-runner'
import DvPaymentDialog from './dv-payment-dialog/dv-payment-dialog.vue'
import { deviceRepairSteps, repairListSteps, repairSteps, workbenchSteps, type Steps } from './steps'

// Vitest hoists these calls above the imports, so the steps and the runner already get the mocked
// modules.
vi.mock('@estate/common/api/work-order/work-order')
vi.mock('@estate/router/router')
vi.mock('../ask')

const send = vi.mocked(services.doWorkOrderAction)
const open = vi.mocked(navigateToPage)
/**
 * These three fields identify the order in a request; the tests expect them to come from the order
 * passed to the runner.
 */
const reference = { workOrderNo: 'R1', workOrderStatus: 4, workOrderType: 1 }
const missed = [{ reasonId: '7', reasonText: '天气恶劣' }]

/** What the user answers to each dialog. */
const answers = new Map<unknown, unknown>()
/**
 * `finished` is optional for a surface and is left out here.
 */
const surface = { changed: vi.fn(), failed: vi.fn(), reported: vi.fn() }
const runner = (steps: Steps) => createActionRunner(steps, surface)

beforeEach(() => {
  // Clears recorded calls and answers, those of `surface` too, so the defaults have to be set
  // after it.
  vi.resetAllMocks()
  const success = makeEstateResult('', undefined, true)
  send.mockResolvedValue(success)
  vi.mocked(services.updatePatrolOmitReason).mockResolvedValue(success)
  vi.mocked(services.getPatrolOmitReasons).mockResolvedValue({ ...success, data: missed })
  answers.clear()
  // The 0 picks the first of the offered reasons, and "ok" is the text that later turns up as
  // `content`.
  answers.set(DvConfirmDialog, true).set(DvInputDialog, 'ok').set(DvBottomSingleDialog, 0)
  vi.mocked(ask).mockImplementation(async (dialog, options?: { accept?: (text: unknown) => unknown }) => {
    const answer = answers.get(dialog)
    // `sendText` starts its request inside `accept`. Without this call nothing would be sent, and
    // the runner would not have the page follow.
    await options?.accept?.(answer)
    return answer
  })
})

test.each<[string, Steps, number, question: string | undefined, sent: object]>([
  ['grabbing on a detail', repairSteps, 1, '是否抢单', {}],
  ['grabbing on a card', workbenchSteps, 1, undefined, {}],
  ['closing', repairSteps, 5, '请填写关单原因', { content: 'ok' }],
  ['rejecting a transfer', workbenchSteps, 20, '请填写拒绝原因', { content: 'ok' }],
  ['urging', repairListSteps, 12, '催办', { content: 'ok' }],
  ['approving', deviceRepairSteps, 17, '确认审核通过', { content: 'ok' }],
])('%s sends the order on screen', async (_name, steps, nodeKey, question, more) => {
  // The key goes in as text and must come out as a number in `nodeKey`. The order's own `content`
  // must not slip into the request: grabbing sends none, and closing sends the user's text.
  await runner(steps)({ ...reference, content: '漏水' }, String(nodeKey))
  // The options are searched as one text, so it doesn't matter which of them holds the question.
  // An empty list means that no dialog was opened.
  const asked = JSON.stringify(vi.mocked(ask).mock.calls.map(([, options]) => options))
  if (question) expect(asked).toContain(question)
  else expect(asked).toBe('[]')
  expect(send.mock.calls).toEqual([[{ nodeKey, ...reference, ...more }]])
  expect(surface.changed).toHaveBeenCalledWith(0)
})

// For the same key 3, the detail passes on `nodeKey` 14 and the repair card 3. The type of the
// order also decides which page opens: 1 leads to the staff choice for repairs, 3 to the one for
// maintenance.
test.each<[Steps, number, type: number, page: string, query: object]>([
  [repairSteps, 3, 1, 'c-repair-select-staff', { ...reference, nodeKey: 14, showContinue: true }],
  [repairSteps, 9, 1, 'p-repair-putup', { ...reference, nodeKey: 9 }],
  [deviceRepairSteps, 19, 2, 'p-device-repair-finish-feedback', { createTime: 'now' }],
  [workbenchSteps, 3, 1, 'c-repair-select-staff', { ...reference, nodeKey: 3, historyKey: 'repair-send' }],
  [workbenchSteps, 3, 3, 'c-maintain-select-staff', { orderId: 'R1', status: 4 }],
  [workbenchSteps, 7, 2, 'p-device-repair-transfer-order', { workOrderNo: 'R1' }],
])('a sub-page gets the order and reports (%#)', async (steps, key, workOrderType, page, query) => {
  const order = { ...reference, workOrderType, buttons: [3, 14], createTime: 'now' }
  await runner(steps)(order, key)
  const [opened, sent, events] = open.mock.calls[0]!
  // Only the listed fields are compared, so a page may be given more than these.
  expect([opened, sent]).toEqual([page, expect.objectContaining({ ...query })])
  // Plays the part of the opened page by calling the listener that the runner handed over,
  // whatever its event is called.
  Object.values(events!)[0]!({ newOrderId: 'R2' })
  expect(surface.reported).toHaveBeenCalledWith({ newOrderId: 'R2' })
})

test('an order that someone works on is dispatched anew only after a question', async () => {
  answers.set(DvConfirmDialog, false)
  // The status is given as text here, and the question has to come all the same.
  await runner(repairSteps)({ ...reference, workOrderStatus: '5' }, 3)
  expect(open).not.toHaveBeenCalled()
})

test.each([
  ['工单状态已变化', '工单状态已变化'],
  ['', '系统异常，请稍后再试'],
])('an action refused with "%s" says why, and the page looks again', async (errMsg, message) => {
  // An answer without a message falls back to the general text, so the user is never left with an
  // empty toast.
  send.mockResolvedValue(makeEstateResult(errMsg))
  await runner(workbenchSteps)(reference, 2)
  expect([surface.changed, surface.failed].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
  expect(shownToast.value?.text).toBe(message)
})

test('no second action on an order until the page has followed the first; others answer', async () => {
  let follow = () => {}
  // The page's refresh stays pending until `follow` is called, and so long the runner keeps R1
  // among the orders that are changing.
  surface.changed.mockReturnValueOnce(new Promise<void>(resolve => (follow = resolve)))
  const run = runner(workbenchSteps)
  // The second call comes while the first is still running and is dropped, not queued.
  await Promise.all([run(reference, 2), run(reference, 2)])
  // The first action is over by now; it is the pending refresh that holds this one back.
  await run(reference, 4)
  expect(send).toHaveBeenCalledTimes(1)
  // Orders are held back by their number, so R2 goes through while R1 still waits.
  await run({ ...reference, workOrderNo: 'R2' }, 4)
  expect(send).toHaveBeenCalledTimes(2)
  follow()
  // Gives the runner one turn to wake from the refresh and release R1; without it the next action
  // could still be dropped.
  await Promise.resolve()
  await run(reference, 4)
  expect(send).toHaveBeenCalledTimes(3)
})

test('a collected payment is followed a little later, a cancelled one not', async () => {
  const run = runner(workbenchSteps)
  // `answers` has no entry for the payment dialog yet, so it returns undefined, as when the user
  // cancels.
  await run({ ...reference, totalPrice: '50.00' }, 22)
  expect(surface.changed).not.toHaveBeenCalled()
  answers.set(DvPaymentDialog, 'pay 1')
  const order = { ...reference, totalPrice: '50.00' }
  await run(order, 22)
  expect(ask).toHaveBeenLastCalledWith(DvPaymentDialog, order)
  // The single call has the delay of 1500 milliseconds, where other actions follow with 0.
  expect([surface.changed.mock.calls, shownToast.value?.text]).toEqual([[[1500]], '支付成功'])
})

test('a missed patrol is explained with one of the known reasons', async () => {
  await runner(workbenchSteps)({ ...reference, workOrderType: 5 }, 27)
  // The answer 0 selects `missed[0]`, whose id and text are both sent.
  expect(services.updatePatrolOmitReason).toHaveBeenCalledExactlyOnceWith({ workOrderNo: 'R1', ...missed[0] })

  vi.mocked(services.getPatrolOmitReasons).mockResolvedValue({ success: false, errMsg: '网络连接失败' })
  await runner(workbenchSteps)({ ...reference, workOrderType: 5 }, 27)
  // Still the one call from before: without a list of reasons nothing is sent, and the failure is
  // shown instead.
  expect(services.updatePatrolOmitReason).toHaveBeenCalledOnce()
  expect(shownToast.value?.text).toBe('网络连接失败')
})

// Whether an action exists depends on the page's steps and, on cards, on the type of the order as
// well; rows without a type use 1.
test.each([
  ['a pending application', repairSteps, 24],
  ['a payment of a device repair', deviceRepairSteps, 22],
  ['finishing maintenance on a card', workbenchSteps, 19, 3],
  ['a missed patrol on a repair', workbenchSteps, 27],
])('%s does nothing', async (_name, steps, key, workOrderType = 1) => {
  await runner(steps)({ ...reference, workOrderType }, key)
  expect([send, open, surface.changed].flatMap(({ mock }) => mock.calls as unknown[])).toEqual([])
})
