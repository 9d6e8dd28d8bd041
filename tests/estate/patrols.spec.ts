import type { Page } from '@playwright/test'
import type { WorkOrder } from '../../local/estate/orders/work-order'
import { routeOf, visitOf, type Point } from '../../local/estate/patrols/points'
import { photo } from '../../local/estate/photos'
import type { Local } from '../../local/server'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, reload } from './route'
import { chooseNext, orderOf, sentBy } from './steps'

test.beforeEach(({ page }) => page.clock.install())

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
  await card(page, point).getByRole('button', { name: entry }).tap()
  if (point.signType === '2') {
    await expect(shown(page).getByText(/请在60S内前往设备/)).toBeVisible()
    await expect(shown(page).getByText('门禁')).toBeVisible()
    await expect.poll(() => local.estate.signIns.listeners.size).toBe(1)
    local.estate.happenings['Sign in at the device']('staff')
  }
  await expect(button(page, '合格')).toBeVisible()
}

test('a patrol is grabbed, walked and finished, though the app starts anew half-way', async ({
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
    await expect(card(page, point)).toContainText('点位合格')
  }
  await button(page, '完成巡更').tap()
  await expect.poll(() => order.state).toBe('done')
  expect(local.estate.checks.filter(({ orderNo }) => orderNo === order.no)).toHaveLength(route.length)
})

test('an inspection: a sign-in lost on the line, a late one at the device, a skipped point, a problem that becomes a repair', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = orderOf(local, '配电房夜班巡检')
  const [first, byCode, byDevice, skipped, ...others] = routeOf(order) as [Point, Point, Point, Point]
  const visits = () => local.estate.checks.filter(({ orderNo }) => orderNo === order.no)
  await openApp(estateApp, { user: 'staff' })
  await grab(page, order)

  await expect(card(page, byCode).getByRole('button', { name: '扫码签到' })).toBeDisabled()
  await signIn(page, local, first)
  await button(page, '合格').tap()
  await reload(page)

  // The server has counted it, but its answer never arrives.
  await page.route('**/signIn/QRCodeScan*', route => route.fetch().then(() => route.abort()), { times: 1 })
  await local.phone.change({ camera: `id=${byCode.pointId}&type=INSPECTION_POINT` })
  await card(page, byCode).getByRole('button', { name: '扫码签到' }).tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await signIn(page, local, byCode)
  expect(visits()).toHaveLength(2)

  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  await button(page, '记录问题').tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('地面积水约两平方米')
  await shown(page).getByRole('radio', { name: '是' }).tap()
  await shown(page).getByText('请选择服务类型').tap()
  await button(page, '消防设备').tap()
  await button(page, '消火栓漏水').tap()
  await expect(shown(page).getByText('消防设备-消火栓漏水')).toBeVisible()
  await button(page, '提交').tap()
  await reload(page)
  await expect(card(page, byCode)).toContainText('点位异常')
  expect(local.estate.orders.at(-1)).toMatchObject({ content: '地面积水约两平方米', type: '2' })

  await card(page, byDevice).getByRole('button', { name: '设备签到' }).tap()
  await expect.poll(() => local.estate.signIns.listeners.size).toBe(1)
  await page.clock.runFor(121_000)
  await expect(page.getByText('未检测到签到信息，请在60S内重新在设备进行签到！')).toBeVisible()
  local.estate.happenings['Sign in at the device']('staff')
  await button(page, '合格').tap()
  await reload(page)

  await card(page, skipped).getByRole('button', { name: '跳过' }).tap()
  await shown(page).getByRole('radio', { name: '二维码失效' }).tap()
  await button(page, '确定').tap()
  await reload(page)
  await card(page, skipped).getByRole('button', { name: '查看原因' }).tap()
  await expect(shown(page).getByText('二维码失效')).toBeVisible()
  await button(page, '确定').tap()

  for (const point of others) {
    await signIn(page, local, point)
    await button(page, '合格').tap()
    await reload(page)
  }
  await button(page, '完成巡检').tap()
  await expect.poll(() => order.state).toBe('done')
  expect(visits()).toHaveLength(10)
})

test('a round of 300 points stays where it was scrolled to when a point is done', async ({
  openApp,
  local,
  page,
}) => {
  const order = orderOf(local, '全区巡更')
  const far = routeOf(order)[200]!
  await openApp(estateApp, { user: 'staff', page: 'p-patrol-detail' })
  await expect(shown(page).locator('.route-card li')).toHaveCount(300)
  const cards = shown(page).locator('.dv-cards')
  await card(page, far).evaluate(card => card.scrollIntoView({ block: 'center' }))
  const place = () => cards.evaluate(list => list.scrollTop)
  const before = await place()
  await signIn(page, local, far)
  await button(page, '合格').tap()
  await reload(page)
  await expect(card(page, far)).toContainText('点位合格')
  expect(await place()).toBe(before)
})

test('a point that is done shows its items and leads to its problems, in a patrol and in an inspection', async ({
  openApp,
  local,
  page,
}) => {
  for (const [word, content, detail, demands] of [
    ['巡更', '夜间巡更第二班', 'p-patrol-detail', '巡更标准内容'],
    ['巡检', '配电房日巡检', 'p-inspect-detail', '巡检要求'],
  ] as const) {
    const order = orderOf(local, content)
    const point = routeOf(order)[1]!
    visitOf(local.estate.checks, order, point)!.result = {
      isAbnormal: true,
      abnormal: [point.items[1]!.itemId],
      issues: [
        { resultDesc: '灯坏了50% & 线外露', annexes: [{ fileType: '1', filePath: photo('lamp') }] },
        { resultDesc: '开关松动', annexes: [] },
      ],
    }
    await openApp(estateApp, { user: 'manager', page: `${detail}?orderNo=${order.no}` })
    await button(page, point.name).tap()
    await expect(shown(page).getByRole('heading', { name: `${point.name}${word}` })).toBeVisible()
    await expect(shown(page).locator('.figure-row > div')).toHaveText(['3 应巡项', '1 异常项'])
    await expect(shown(page).getByText(demands)).toBeVisible()
    await expect(shown(page).locator('.item.abnormal')).toHaveText([point.items[1]!.name])
    await button(page, point.items[1]!.name).tap()
    await expect(shown(page).getByText(`${word}点位：${point.name}`)).toBeVisible()
    await expect(shown(page).locator('details')).toHaveText(['问题一灯坏了50% & 线外露', '问题二开关松动'])
    await button(page, '图片1').tap()
    await expect(page.locator('dialog img')).toHaveAttribute('src', /lamp/)
  }
})

for (const [task, detail, service] of [
  ['夜间巡更第三班', 'p-patrol-detail', '/updatePatrolOmitReason'],
  ['配电房远程巡检', 'p-inspect-detail', '/updateInspectOmitReason'],
] as const)
  test(`the reason for a missed round is given on ${detail}`, async ({ openApp, local }) => {
    const order = Object.assign(orderOf(local, task), { state: 'missed' })
    const page = await openApp(estateApp, { user: 'staff', page: `${detail}?orderNo=${order.no}` })
    await sentBy(page, service, () => chooseNext(page, button(page, '漏巡原因')))
    expect(order).toMatchObject({ state: 'closed', missedReason: '临时紧急任务' })
  })

for (const [task, detail, service] of [
  ['地库晚班巡更', 'p-patrol-detail', '/patrol/saveAdditionalProblem'],
  ['配电房远程巡检', 'p-inspect-detail', '/inspectTask/saveAdditionalProblem'],
] as const)
  test(`a further problem is added to a point of ${detail}`, async ({ openApp, local }) => {
    const handler = local.estate.people.get('staff')
    const order = Object.assign(orderOf(local, task), { state: 'processing', handler })
    const point = routeOf(order)[1]!
    const result = { isAbnormal: true, abnormal: [], issues: [] }
    local.estate.checks = [{ orderNo: order.no, pointId: point.pointId, result }]
    const page = await openApp(estateApp, { user: 'staff', page: `${detail}?orderNo=${order.no}` })
    await card(page, point).getByRole('button', { name: '追加问题' }).tap()
    await shown(page).getByPlaceholder('请输入问题描述').fill('灯不亮')
    await button(page, '添加').first().tap()
    await button(page, '拍照').tap()
    await page.getByRole('button', { name: 'Take' }).tap()
    await expect(button(page, '图片1')).toBeVisible()
    await sentBy(page, service, () => button(page, '提交').tap())
    expect(result.issues).toMatchObject([{ resultDesc: '灯不亮', annexes: [{ fileName: point.name }] }])
  })
