import type { Page } from '@playwright/test'
import { inspectionRoute } from '../../local/estate/equipment/inspections'
import type { Local } from '../../local/server'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, reload } from './route'
import { tab } from './steps'

test.beforeEach(({ page }) => page.clock.install())

const panel = (page: Page, title: string) =>
  shown(page).locator('details', { has: page.getByRole('heading', { name: title }) })

async function take(page: Page, title: string, source: string) {
  await panel(page, title).getByRole('button', { name: '添加' }).tap()
  await button(page, source).tap()
}

async function agree(page: Page, action: string) {
  await button(page, action).tap()
  const answered = page.waitForResponse(response => response.request().method() === 'POST')
  await button(page, '是').tap()
  await answered
  await page.clock.runFor(2000)
  await expect(button(page, action)).toHaveCount(0)
}

test('a device is maintained with all kinds of answers and materials, and the order is finished', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = local.estate.orders.find(({ content }) => content === '1号客梯半月保养')!
  const [record] = local.estate.maintenance.filter(({ orderNo }) => orderNo === order.no)
  const { deviceName: name, deviceId } = record!.device
  await openApp(estateApp, { user: 'staff', page: 'p-maintain-record' })
  await shown(page).getByText(order.content).tap()
  await agree(page, '执行')
  await expect(button(page, '完成保养')).toBeDisabled()

  await local.phone.change({ camera: `id=${deviceId}&type=DEVICE_INFO` })
  await card(page, { name }).getByRole('button', { name: '签到' }).tap()
  await button(page, '完成').tap()
  await expect(page.getByText('请选择是/否！')).toBeVisible()

  await shown(page).getByRole('radio', { name: '是' }).tap()
  await expect(panel(page, '润滑油状态')).toContainText('正常')
  await panel(page, '已清洁的部位').getByText('请选择(多选)').tap()
  for (const part of ['轿厢', '机房']) await shown(page).getByRole('checkbox', { name: part }).tap()
  await shown(page).getByRole('button', { name: '关闭' }).tap()
  await shown(page).getByPlaceholder('请输入数字').fill('71.5')
  await shown(page).getByPlaceholder('在这里输入保养情况').fill('导轨已润滑')
  await take(page, '现场照片', '拍照')
  await page.getByRole('button', { name: 'Take' }).tap()
  await take(page, '运行视频', '录像')
  await page.getByRole('button', { name: 'Record' }).tap()
  await page.waitForTimeout(300) // the recording itself
  await page.getByRole('button', { name: 'Stop' }).tap()
  await expect(panel(page, '运行视频').getByRole('button', { name: '视频1' })).toBeVisible()

  for (const amount of ['12.5', '-3']) {
    await button(page, '添加物料').tap()
    await shown(page).getByPlaceholder('请输入物料说明').last().fill(`润滑脂${amount}`)
    await shown(page).getByPlaceholder('请输入价格(元)').last().fill(amount)
  }
  await button(page, '完成').tap()
  await expect(page.getByText('物料金额只能输入数字，且不能是负数！')).toBeVisible()
  await button(page, '删除物料2').tap()
  await expect(shown(page).getByText('物料金额合计：12.50元')).toBeVisible()

  // The server has kept it, but the line is lost: the answers stay, and going back shows the device as done.
  await page.route('**/complete/device', route => route.fetch().then(() => route.abort()), { times: 1 })
  await button(page, '完成').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '返回').tap()
  await expect(page.getByText('保养结果尚未提交，确定离开吗？')).toBeVisible()
  await button(page, '确定').tap()
  await reload(page)
  await expect(card(page, { name })).toContainText('已完成')
  expect(record!.items.map(({ result }) => result)).toEqual([
    '0',
    '正常',
    '机房;轿厢',
    '71.5',
    '导轨已润滑',
    '',
    '',
  ])
  expect(record!.items.map(item => (item.maintenanceItemAnnexList as object[]).length)).toEqual([
    0, 0, 0, 0, 0, 1, 1,
  ])
  expect(record!.materials).toEqual([{ desc: '润滑脂12.5', amount: '12.5' }])

  await button(page, '完成保养').tap()
  await expect.poll(() => order.state).toBe('done')
})

async function signIn(page: Page, local: Local, stop: ReturnType<typeof inspectionRoute>[number]) {
  await local.phone.change({ camera: `id=${stop.codeId}&type=${stop.target.qrCodeType}` })
  await card(page, stop.point).getByRole('button', { name: '签到' }).tap()
}

test('a site inspection is grabbed, walked by code and finished: a sign-in lost on the line, a problem that becomes a repair, a later one', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = local.estate.inspections.find(({ state }) => state === 'toGrab')!
  const open = () =>
    openApp(estateApp, { user: 'staff', page: `p-local-inspection-detail?orderNo=${order.no}` })
  const visits = () => local.estate.inspected.filter(({ orderNo }) => orderNo === order.no)
  const route = inspectionRoute(order)
  // One is known by its device, one by itself, one by its room.
  const [first, ...others] = route.slice(0, 3)
  await open()
  await agree(page, '抢单')
  await agree(page, '执行')

  await page.route('**/siteInspection/signIn*', route => route.fetch().then(() => route.abort()), {
    times: 1,
  })
  await signIn(page, local, first!)
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await signIn(page, local, first!)
  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  expect(visits()).toHaveLength(1)

  // The work goes on where it was left, without a second sign-in.
  await open()
  await card(page, first!.point).getByRole('button', { name: '签到' }).tap()
  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  await button(page, '记录问题').tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('道闸不落杆')
  await shown(page).getByRole('radio', { name: '是' }).tap()
  await button(page, '提交').tap()
  await expect(page.getByText('请完善报事类型后再提交')).toBeVisible()
  await shown(page).getByText('请选择报事类型').tap()
  await button(page, '消防设备').tap()
  await button(page, '消火栓漏水').tap()
  await button(page, '提交').tap()
  await reload(page)
  await expect(card(page, first!.point)).toContainText('点位异常')
  expect(local.estate.orders.at(-1)).toMatchObject({ content: '道闸不落杆', type: '2' })

  await card(page, first!.point).getByRole('button', { name: '追加问题' }).tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('指示灯不亮')
  await button(page, '提交').tap()
  await reload(page)
  expect(visits()[0]!.issues.map(({ issueDesc }) => issueDesc)).toEqual(['道闸不落杆', '指示灯不亮'])

  for (const stop of others) {
    await signIn(page, local, stop)
    await button(page, '合格').tap()
    await reload(page)
    await expect(card(page, stop.point)).toContainText('点位合格')
  }
  await expect(button(page, '完成巡检')).toBeDisabled()
  for (const { point } of route.slice(3)) {
    const result = { isAbnormal: false, abnormalItems: [] }
    local.estate.inspected.push({ orderNo: order.no, pointId: point.pointId, result, issues: [] })
  }
  await open()
  await button(page, '完成巡检').tap()
  await expect.poll(() => order.state).toBe('done')
})

test('a manager dispatches a site inspection and goes on with the next one', async ({
  openApp,
  local,
  page,
}) => {
  const [order, next] = local.estate.inspections.filter(({ state }) => state === 'toAssign')
  await openApp(estateApp, { user: 'manager', page: `p-local-inspection-detail?orderNo=${order!.no}` })
  await button(page, '派单').tap()
  await shown(page).getByText('王强').tap()
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await page.clock.runFor(500)
  await reload(page)
  await expect(shown(page).getByText(next!.content)).toBeVisible()
  expect([order!.handler?.name, next!.state]).toEqual(['王强', 'toAssign'])
})

test('what was done to a maintained device is read item by item, with its materials', async ({
  openApp,
  local,
  page,
}) => {
  const { orderNo, device } = local.estate.maintenance.find(({ isDone }) => isDone)!
  await openApp(estateApp, { user: 'staff', page: `p-device-maintain-detail?orderNo=${orderNo}` })
  await card(page, { name: device.deviceName }).getByRole('button').tap()
  await expect(panel(page, '运行是否平稳、无异响').getByText('是', { exact: true })).toBeVisible()
  for (const [name, title, answer] of [
    ['保养项三', '已清洁的部位', '控制柜；机房'],
    ['保养项四', '电机温度', '42，阈值[10, 65]'],
    ['保养项五', '情况说明', '已按规程完成保养保养描述更换了老化的密封圈'],
  ] as const) {
    await tab(page, name).tap()
    await expect(panel(page, title)).toContainText(answer)
  }
  await tab(page, '保养项六').tap()
  await expect(panel(page, '现场照片').getByRole('button', { name: '图片1' })).toBeVisible()
  await expect(shown(page).getByText('物料金额合计：35.50元')).toBeVisible()
})

test('the dashboard shows its figures under the chosen organisation, day and kind of orders', async ({
  openApp,
  page,
}) => {
  await page.clock.setSystemTime('2026-05-20T10:00:00+08:00')
  await openApp(estateApp, { user: 'manager', page: 'p-remote-inspection-dashboard' })
  await button(page, '厦门分公司').tap()
  await button(page, '澜湾花园').last().tap()
  await button(page, '确认').tap()
  await button(page, '2026-05-20').tap()
  await expect(
    shown(page)
      .getByRole('dialog')
      .getByText(/^\d+日$/)
      .last(),
  ).toHaveText('20日')
  await shown(page).getByText('19日').tap()
  await button(page, '确定').tap()
  await expect(shown(page).locator('main > header').getByRole('button')).toHaveText([
    '澜湾花园',
    '2026-05-19',
  ])
  await button(page, '处理中').tap()
  await expect(shown(page).getByRole('button', { pressed: true })).toHaveText('处理中')
  await expect(shown(page).locator('article').first()).toHaveText(/混合水泵房.*98.*正常76.*异常22/)
  await expect(shown(page).locator('.inspection-report-chart')).toContainText('1233')
  await expect(shown(page).locator('.device')).toHaveText([/在线设备.*90%.*2340/, /离线设备.*10%.*260/])
})
