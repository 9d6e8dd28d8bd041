import type { Page } from '@playwright/test'
import { seedOrders } from '../../local/estate/orders/seed'
import type { WorkOrder } from '../../local/estate/orders/work-order'
import { routeOf, type Point } from '../../local/estate/patrols/points'
import type { Local } from '../../local/server'
import { estateApp, expect, test } from '../fixtures'

test.beforeEach(async ({ local, page }) => {
  local.estate.orders = seedOrders(local.estate.payments)
  local.estate.checks = []
  await page.clock.install()
})

const orderOf = (local: Local, content: string) =>
  local.estate.orders.find(order => order.content === content)!

const shown = (page: Page) => page.locator('.page:not(.hidden)')
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true })
const pointCard = (page: Page, { name }: Point) =>
  shown(page).locator('.route-card li', { has: page.getByText(name, { exact: true }) })

/** The order is read again two seconds after a change. */
async function reload(page: Page) {
  await shown(page).locator('.dv-cards').waitFor()
  await page.clock.runFor(2000)
}

async function grab(page: Page, order: WorkOrder) {
  await shown(page).locator('.p-repair-cell', { hasText: order.service.name }).locator('h3').tap()
  for (const name of ['抢单', '执行']) {
    await button(page, name).tap()
    await button(page, '是').tap()
    await expect(button(page, name)).toHaveCount(1)
    await page.clock.runFor(2000)
    await expect(button(page, name)).toHaveCount(0)
  }
}

/** From the route to the items of a point. */
async function signIn(page: Page, local: Local, point: Point) {
  const entry = { 1: '扫码签到', 2: '设备签到', 3: /^巡[更检]$/ }[point.signType]
  if (point.signType === '1')
    await local.phone.change({ camera: `id=${point.pointId}&type=INSPECTION_POINT` })
  await pointCard(page, point).getByRole('button', { name: entry }).tap()
  if (point.signType === '2') {
    await expect(shown(page).getByText(/请在60S内前往设备/)).toBeVisible()
    await expect(shown(page).getByText('门禁')).toBeVisible()
    await expect.poll(() => local.estate.signIns.listeners.size).toBe(1)
    local.estate.happenings['Sign in at the device']('staff')
  }
  await expect(button(page, '合格')).toBeVisible()
}

test('a patrol is grabbed, walked and finished; the line fails, and the app starts anew half-way', async ({
  openApp,
  local,
  page,
}) => {
  const order = orderOf(local, '地库晚班巡更')
  const route = routeOf(order)
  await openApp(estateApp, { user: 'staff' })
  await grab(page, order)
  await expect(button(page, '完成巡更')).toBeDisabled()

  for (const [index, point] of route.entries()) {
    if (index === 5) await openApp(estateApp, { user: 'staff', page: `p-patrol-detail?orderNo=${order.no}` })
    await signIn(page, local, point)
    await button(page, '合格').tap()
    await reload(page)
    await expect(pointCard(page, point)).toContainText('点位合格')
  }
  await button(page, '完成巡更').tap()
  await expect.poll(() => order.state).toBe('done')
  expect(local.estate.checks.filter(({ orderNo }) => orderNo === order.no)).toHaveLength(route.length)
})
