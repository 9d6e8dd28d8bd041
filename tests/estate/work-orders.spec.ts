/*
 * Takes work orders through grabbing, execution, closing, urging, withdrawal and payment, and
 * checks how the lists load and refresh. The tests pick an order from local.estate, act on its
 * card or page, and then compare the screen with that same object, whose state the server changes.
 * Some set its state or content directly, to stand for something that happened elsewhere. The page
 * clock is moved by hand where the app acts after a delay.
 */
import type { Page } from '@playwright/test'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { orderOf, tab } from './steps'

// Runs before the test opens the app, so the page's timers start under the clock that runFor and
// fastForward move.
test.beforeEach(({ page }) => page.clock.install())

const card = (page: Page, content: string) => shown(page).locator('.p-repair-cell', { hasText: content })
const leave = (page: Page) => button(page, '返回').tap()

test('an order is grabbed from its card, executed on its page, and the workbench follows', async ({
  openApp,
  local,
  page,
}) => {
  const order = orderOf(local, '厨房水槽')
  await openApp(estateApp, { user: 'staff' })
  await card(page, order.no).getByText('抢单', { exact: true }).tap()
  await expect(page.getByText('抢单成功')).toBeVisible()
  await expect(card(page, order.no)).toHaveCount(0)

  await tab(page, '待处理').tap()
  await card(page, order.no).locator('h3').tap()
  await button(page, '执行').tap()
  await page.getByText('确认开始执行？').waitFor()
  await button(page, '是').tap()
  // The server must have the new state before the clock moves on; otherwise the delayed reading
  // could still fetch the old one.
  await expect.poll(() => order.state).toBe('processing')
  await page.clock.runFor(2000)
  await expect(button(page, '完工反馈')).toBeVisible()
  await expect(button(page, '执行')).toHaveCount(0)
  await shown(page).getByText('工单轨迹').tap()
  await expect(shown(page).getByText('开始执行', { exact: true })).toBeVisible()

  await leave(page)
  // Nothing reloads the list here: going back must be enough for the order to have left 待处理 and to
  // stand under 处理中.
  await expect(card(page, order.no)).toHaveCount(0)
  await tab(page, '处理中').tap()
  await expect(card(page, order.no)).toBeVisible()
})

test('closing takes a reason; a refused action leaves the order as it is', async ({
  openApp,
  local,
  page,
}) => {
  const order = orderOf(local, 'A区12号车位')
  await openApp(estateApp, { user: 'manager' })
  await card(page, order.no).locator('h3').tap()
  await button(page, '关单').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('请填写关单原因')).toBeVisible()
  const reason = page.getByPlaceholder('在这里填写关单备注信息(必填)')
  await reason.fill('重复报事')

  order.state = 'toAssign' // someone else was faster
  await button(page, '确定').tap()
  await expect(page.getByText('工单状态已变化，请刷新后再试')).toBeVisible()

  // Puts the order back so that the same dialog can succeed at the second try; the reason typed
  // before has to be kept.
  order.state = 'toGrab'
  await expect(reason).toHaveValue('重复报事')
  await button(page, '确定').tap()
  await expect(reason).toBeHidden()
  // The newest entry of the track is at index 0.
  expect(order.track[0]!.text).toBe('关单：重复报事')
  await page.clock.runFor(2000)
  await expect(shown(page).getByText('关单信息')).toBeVisible()
  await expect(button(page, '关单')).toHaveCount(0)
})

test("one's own report is urged and withdrawn from the list", async ({ openApp, local, page }) => {
  const order = orderOf(local, '东门垃圾桶')
  await openApp(estateApp, { user: 'staff', page: 'p-repair-list' })
  await tab(page, '待处理').tap()
  await card(page, order.no).getByText('催办', { exact: true }).tap()
  await page.getByPlaceholder('在这里填写催办备注信息(选填)').fill('味道很大')
  await button(page, '确定').tap()
  await expect.poll(() => order.track[0]!.text).toBe('催办：味道很大')

  await card(page, order.no).getByText('撤回', { exact: true }).tap()
  await button(page, '确定').tap()
  await expect(card(page, order.no)).toHaveCount(0)
  expect(order.state).toBe('withdrawn')
})

test('a payment is collected; the notice of another order does nothing to it', async ({
  openApp,
  local,
  page,
}) => {
  const { payments, happenings } = local.estate
  const [first, second] = ['厨房龙头漏水', '书房插座'].map(content => orderOf(local, content))
  const code = page.getByAltText('付款码')
  await openApp(estateApp, { user: 'manager' })
  await tab(page, '待支付').tap()
  await card(page, first!.no).getByText('收款').tap()
  await expect(code).toBeVisible()
  // Read once the code is visible, as the payment exists by then; it is the last in the list until
  // the next one is made.
  const earlier = payments.list.at(-1)!
  await button(page, '取消').tap()
  await expect.poll(() => earlier.state).toBe('cancelled')

  await card(page, second!.no).getByText('收款').tap()
  await expect(shown(page).getByText('￥30.00')).toBeVisible()
  await expect(code).toBeVisible()
  const before = await code.getAttribute('src')
  // The notice names the cancelled payment of the first order while the code of the second is on
  // screen. If the page took it for its own, the code would disappear.
  payments.notify(earlier, { status: 'success', orderId: earlier.no })
  // Jumps 80 seconds ahead, after which the picture must have another address: the code was
  // renewed and collecting goes on.
  await page.clock.fastForward(80000)
  await expect.poll(() => code.getAttribute('src')).not.toBe(before)
  await expect(code).toBeVisible()

  happenings['Pay the fee that is being collected']()
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(code).toBeHidden()
  // The states are compared together: the second order has moved on to unrated, and the first is
  // still unpaid in spite of the notice.
  expect([first!.state, second!.state]).toEqual(['unpaid', 'unrated'])
  await page.clock.runFor(2000)
  await expect(card(page, second!.no)).toHaveCount(0)
})

test('a search goes on behind an exhausted tab, and a failed page is asked again', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const done = local.estate.orders.filter(order => order.state === 'done')
  const oldest = done[0]!
  const oldestOfLin = done.find(order => order.reporter.name === '林晓梅')!
  const lists = page.locator('.dv-scroll-view')
  const scrollDownTo = ({ no }: { no: string }) =>
    expect(async () => {
      // Going up a little first makes the jump to the bottom a real scroll even when the list
      // already stands there. The whole step repeats until the card shows, as further pages
      // lengthen the list; the short timeout keeps a vain attempt brief.
      await lists.evaluateAll(found => found.forEach(list => list.scrollBy(0, -400)))
      await lists.evaluateAll(found => found.forEach(list => list.scrollTo(0, list.scrollHeight)))
      await expect(card(page, no)).toBeVisible({ timeout: 300 })
    }).toPass()

  await openApp(estateApp, { user: 'manager' })
  await tab(page, '已完成').tap()
  await scrollDownTo(oldest)

  await page.getByPlaceholder('报事人姓名、手机号、工单编号').fill('林晓梅')
  await button(page, '搜索').tap()
  await expect(tab(page, '已完成')).toHaveCount(0)
  // Fails one page in the middle of the scrolling. The repeated scrolls must make the app ask for
  // it again, or the oldest match would not be reached.
  local.faults.add({ path: 'worktablePageNew', status: 500, times: 1 })
  await scrollDownTo(oldestOfLin)
  expect(problems.splice(0)).toHaveLength(1)
})

test('a list fills the screen after a refresh too, and a failed refresh says so above its rows', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const oldest = local.estate.orders.find(order => order.state === 'unrated')!
  // So tall a screen leaves room for many rows, and the list has to load further pages without
  // being scrolled.
  await page.setViewportSize({ width: 375, height: 16000 })
  let answers = 0
  // Number turns the match into 1 or 0, so answers grows just for responses of the list.
  page.on('response', answer => void (answers += Number(answer.url().includes('worktablePageNew'))))
  await openApp(estateApp, { user: 'manager' })
  await tab(page, '待评价').tap()
  await expect(card(page, oldest.no)).toBeVisible()
  // The fault is for the refresh, not for the last page that the tall list still asks for.
  const isQuiet = async () => {
    const before = answers
    // Waits in real time, which the installed page clock does not affect. Two equal counts 400 ms
    // apart are taken as quiet.
    await page.waitForTimeout(400)
    return answers === before
  }
  await expect.poll(isQuiet).toBe(true)

  local.faults.add({ path: 'worktablePageNew', status: 500, times: 1 })
  // The tab is already chosen, so this tap refreshes the list, and the refresh meets the fault.
  await tab(page, '待评价').tap()
  const retry = page.getByText('加载失败，点击重试')
  await expect(retry).toBeVisible()
  await expect(card(page, oldest.no)).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)

  // Changed on the server after the failure, so the new text can come only from a fresh answer and
  // not from the rows kept on screen.
  oldest.content = '又看了一次'
  await retry.tap()
  await expect(card(page, oldest.no)).toContainText('又看了一次')
})
