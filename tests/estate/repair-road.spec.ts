import type { Page } from '@playwright/test'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, orderOf, row, sentBy, tab } from './steps'

const act = (page: Page, no: string, action: string) =>
  card(page, no).getByRole('button', { name: action, exact: true }).tap()
const person = (page: Page, name: string) => shown(page).getByRole('radio', { name }).first()

test.beforeEach(({ page }) => page.clock.install())

test('a repair from the report to the rating, through the hands of four people', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { orders } = local.estate
  const count = orders.length

  await openApp(estateApp, { user: 'owner', page: 'h-repair-list' })
  await button(page, '报事').tap()
  await button(page, '门窗维修').tap()
  await button(page, '窗户漏风').tap()
  await shown(page).getByPlaceholder('请输入描述内容').fill('客厅窗户关不严')
  await button(page, '添加').tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take' }).tap()
  await expect(button(page, '图片1')).toBeVisible()
  local.faults.add({ path: 'byBucket', status: 500, times: 1 })
  await button(page, '提交').tap()
  await expect(page.getByText('张图片上传失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '提交').tap()
  await expect(shown(page).getByText('工单编号')).toBeVisible()
  expect(orders.length).toBe(count + 1)
  const order = orders.at(-1)!
  expect(order).toMatchObject({
    content: '客厅窗户关不严',
    service: { name: '门窗维修-窗户漏风' },
    place: { name: '1栋2单元1201' },
  })
  expect(order.pictures).toHaveLength(1)
  await button(page, '返回').tap()
  await tab(page, '待处理').tap()
  await expect(card(page, order.no)).toBeVisible()

  await openApp(estateApp, { user: 'manager' })
  await tab(page, '待分派').tap()
  await act(page, order.no, '分派')
  await person(page, '王强').tap()
  await button(page, '完成').tap()
  await expect.poll(() => order.handler?.name).toBe('王强')
  await page.clock.runFor(500)
  await expect(tab(page, '待分派')).toBeVisible()
  await expect(card(page, order.no)).toHaveCount(0)

  await openApp(estateApp, { user: 'staff' })
  await tab(page, '待接单').tap()
  await act(page, order.no, '接收')
  await expect(card(page, order.no)).toHaveCount(0)
  await tab(page, '待处理').tap()
  await act(page, order.no, '转单')
  await button(page, '转单').tap()
  await expect(page.getByText('请选择转交人', { exact: true }).last()).toBeVisible()
  await shown(page).getByText('转交人', { exact: true }).tap()
  await person(page, '李志明').tap()
  await button(page, '完成').tap()
  await shown(page).getByPlaceholder('在这里填写转单原因(必填)').fill('今天休息')
  await button(page, '转单').tap()
  await expect.poll(() => order.candidate?.name).toBe('李志明')

  await openApp(estateApp, { user: 'colleague' })
  await tab(page, '待接单').tap()
  await act(page, order.no, '接收')
  await expect.poll(() => order.state).toBe('toProcess')

  await openApp(estateApp, { user: 'manager', page: `p-repair-detail?repairNo=${order.no}` })
  await button(page, '挂起').tap()
  await shown(page).getByPlaceholder('在这里填写挂起理由(必填)').fill('等待配件')
  await button(page, '挂起').tap()
  await expect.poll(() => order.state).toBe('hungUp')
  await page.clock.runFor(2000)
  await expect(shown(page).getByText('挂起信息')).toBeVisible()

  await openApp(estateApp, { user: 'colleague', page: `p-repair-detail?repairNo=${order.no}` })
  await button(page, '激活').tap()
  await expect.poll(() => order.state).toBe('toProcess')
  await page.clock.runFor(2000)
  await button(page, '执行').tap()
  await button(page, '是').tap()
  await expect.poll(() => order.state).toBe('processing')
  await page.clock.runFor(2000)
  await button(page, '完工反馈').tap()
  await expect(shown(page).getByText('门窗维修-窗户漏风')).toBeVisible()
  await shown(page).getByRole('switch').tap()
  await shown(page).getByLabel('材料费').fill('45.5')
  await button(page, '提交').tap()
  await expect(shown(page).getByText('维修费用：￥ 45.50')).toBeVisible()
  await button(page, '提交').last().tap()
  await expect.poll(() => order.state).toBe('unpaid')

  await openApp(estateApp, { user: 'owner', page: 'h-repair-list' })
  await act(page, order.no, '支付')
  await button(page, '确认支付').tap()
  await page.getByRole('button', { name: 'Pay', exact: true }).tap()
  await expect.poll(() => order.state).toBe('unrated')
  await tab(page, '已完成').tap()
  await act(page, order.no, '评价')
  await shown(page).locator('.van-rate__item').nth(4).tap()
  await button(page, '提交').tap()
  await expect.poll(() => order.rating?.stars).toBe(5)
  await expect(card(page, order.no)).toBeVisible()
  await expect(card(page, order.no).getByText('评价')).toHaveCount(0)
})

test('without a network every step waits, and then happens once', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { orders } = local.estate
  /** Tries it without a network, then with one. */
  async function twice(step: () => Promise<unknown>, hasHappened: () => unknown) {
    local.faults.set({ cloudGone: true })
    await step()
    await expect(page.locator('.toast')).toBeVisible()
    local.faults.clear()
    expect(hasHappened()).toBeFalsy()
    await page.clock.runFor(3000)
    await step()
    await expect.poll(hasHappened).toBeTruthy()
    problems.length = 0
  }

  const count = orders.length
  await openApp(estateApp, { user: 'staff', page: 'p-repair-register' })
  await shown(page).getByText('房屋', { exact: true }).tap()
  await shown(page).getByText('请选择报事位置').tap()
  await expect(shown(page).getByPlaceholder('请输入姓名')).toHaveValue('林晓梅')
  await shown(page).getByText('请选择报事类型').tap()
  await button(page, '水电维修').tap()
  await button(page, '照明故障').tap()
  await shown(page).getByPlaceholder('在这里输入关于报事的详细描述(必填)').fill('走廊灯闪')
  await shown(page).getByText('请选择处理人').tap()
  await person(page, '王强').tap()
  await button(page, '完成').tap()
  await expect(shown(page).getByText('王强')).toBeVisible()
  await twice(
    () => button(page, '提交').tap(),
    () => orders.length > count,
  )
  await expect(button(page, '接收')).toBeVisible()
  const order = orders.at(-1)!
  expect([orders.length, order.content, order.reporter.name]).toEqual([count + 1, '走廊灯闪', '林晓梅'])

  await openApp(estateApp, { user: 'manager', page: `p-repair-detail?repairNo=${order.no}` })
  await button(page, '派单').tap()
  await button(page, '是').tap()
  await person(page, '李志明').tap()
  await twice(
    () => button(page, '完成').tap(),
    () => order.handler?.name === '李志明',
  )
  await shown(page).getByText('是否继续分配其他任务？').waitFor()
  await page.keyboard.press('Escape') // the phone's back key: the order is dispatched all the same
  await page.clock.runFor(500)
  await expect(button(page, '完成')).toHaveCount(0)
  await page.clock.runFor(2000)
  await expect(shown(page).getByText('李志明', { exact: true })).toBeVisible()

  order.state = 'processing'
  await openApp(estateApp, { user: 'colleague', page: `p-repair-detail?repairNo=${order.no}` })
  await button(page, '完工反馈').tap()
  await expect(shown(page).getByText('水电维修-照明故障')).toBeVisible()
  await shown(page).locator('textarea').fill('换了灯管')
  await twice(
    () => button(page, '提交').tap(),
    () => order.finish?.content === '换了灯管',
  )
  expect(order.track.filter(({ text }) => text.startsWith('完工'))).toHaveLength(1)
})

test('a device is reported from its page in the ledger', async ({ openApp, local, page }) => {
  const { orders } = local.estate
  const count = orders.length
  const region = orders.find(({ device, place }) => device && place.id)!.place
  const query = new URLSearchParams({
    workOrderType: '2',
    deviceName: '客梯1号',
    deviceSn: 'SN1',
    regionId: region.id,
  })
  await openApp(estateApp, { user: 'staff', page: `p-repair-register?${query}` })
  await shown(page).getByText('请选择报事类型').tap()
  await button(page, '电梯设备').tap()
  await button(page, '电梯异响').tap()
  await shown(page).getByPlaceholder('在这里输入关于报事的详细描述(必填)').fill('运行有异响')
  await button(page, '提交').tap()
  await expect(page.getByText('请上传图片！')).toBeVisible()
  await button(page, '添加').tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take' }).tap()
  await expect(button(page, '图片1')).toBeVisible()
  await button(page, '提交').tap()
  await expect(shown(page).getByText('工单信息')).toBeVisible()
  expect(orders.slice(count)).toMatchObject([
    { type: '2', device: { name: '客梯1号', serial: 'SN1' }, place: { id: region.id } },
  ])
})

test('a second report is linked to an earlier order, found in the history', async ({
  openApp,
  local,
  page,
}) => {
  const { orders } = local.estate
  const count = orders.length
  const earlier = orders.find(({ content }) => content === '单元门刷卡没有反应。')!
  const listed = shown(page).locator('article')
  await openApp(estateApp, { user: 'manager', page: 'p-repair-register?workOrderType=1' })
  await shown(page).getByRole('switch', { name: '二次报事' }).tap()
  await row(page, '关联工单').tap()
  await expect(listed.first().getByRole('radio')).toBeChecked()
  await expect(listed.first()).not.toContainText(earlier.no)
  await shown(page).getByRole('textbox').fill(earlier.no)
  await button(page, '搜索').tap()
  await expect(listed).toHaveText([/门禁故障.*陈思远/])
  await listed.getByText(earlier.content).tap()
  await expect(shown(page).getByText('工单轨迹')).toBeVisible()
  await button(page, '返回').tap()
  await expect(listed.getByRole('radio')).toBeChecked()
  await shown(page).getByRole('textbox').fill('')
  await button(page, '搜索').tap()
  await expect(listed.first()).not.toContainText(earlier.no)
  await button(page, '完成').tap()
  await expect(row(page, '关联工单')).toContainText(earlier.no)

  await row(page, '报事位置').tap()
  for (const name of ['楼栋', '2栋', '1单元']) await button(page, name).tap()
  await shown(page).getByText('请选择报事类型').tap()
  await button(page, '公共设施').tap()
  await button(page, '门禁故障').tap()
  await shown(page).getByPlaceholder('在这里输入关于报事的详细描述(必填)').fill('刷卡又没有反应')
  await button(page, '提交').tap()
  await expect
    .poll(() => orders.slice(count))
    .toMatchObject([{ content: '刷卡又没有反应', linkedNo: earlier.no }])
})

test('an owner pays a repair on its page', async ({ openApp, local }) => {
  const order = orderOf(local, '厨房龙头漏水')
  const page = await openApp(estateApp, { user: 'owner', page: 'h-repair-list' })
  await card(page, order.no).locator('h3').tap()
  const sent = await sentBy(page, '/yzPay', () => button(page, '付款').tap())
  expect(sent).toEqual({ repairNo: order.no, totalPrice: '178.50', payType: '4' })
  await page.getByRole('button', { name: 'Pay', exact: true }).tap()
  await expect(button(page, '评价')).toBeVisible()
  expect(order.state).toBe('unrated')
})

test('a payment that staff have cancelled meanwhile is refused', async ({ openApp, local }) => {
  const order = orderOf(local, '厨房龙头漏水')
  const page = await openApp(estateApp, { user: 'owner', page: `h-repair-detail?repairNo=${order.no}` })
  await sentBy(page, '/yzPay', () => button(page, '付款').tap())
  local.estate.payments.cancel(order)
  await page.getByRole('button', { name: 'Pay', exact: true }).tap()
  await expect(page.getByText('订单已关闭')).toBeVisible()
  expect(order.state).toBe('unpaid')
})

test('the repair of a device is reported as done, and another one is rated', async ({ openApp, local }) => {
  const order = orderOf(local, 'A相接头发热')
  const page = await openApp(estateApp, {
    user: 'staff',
    page: `p-device-repair-detail?workOrderNo=${order.no}`,
  })
  await button(page, '完工反馈').tap()
  await row(page, '维修类型').tap()
  for (const name of ['供配电设备', '配电柜过热'])
    await shown(page).getByText(name, { exact: true }).last().tap()
  await expect(row(page, '维修类型')).toContainText('配电柜过热')
  await button(page, '提交').tap()
  await expect.poll(() => order.state).toBe('done')

  const done = orderOf(local, '消火栓箱')
  Object.assign(done, { state: 'unrated', registrar: order.handler })
  await openApp(estateApp, { user: 'staff', page: `c-device-repair-appraise?repairNo=${done.no}` })
  await shown(page).locator('.van-rate__item').nth(3).tap()
  await button(page, '提交').tap()
  await expect.poll(() => done.rating?.stars).toBe(4)
})
