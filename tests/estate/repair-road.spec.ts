import type { Page } from '@playwright/test'
import { estateApp, expect, test } from '../fixtures'

const shown = (page: Page) => page.locator('.page:not(.hidden)')
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true })
const tab = (page: Page, name: string) => shown(page).getByRole('tab', { name })
const card = (page: Page, no: string) => shown(page).locator('.order-card:visible', { hasText: no })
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

  await openApp(estateApp, { user: 'owner' })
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
  await button(page, '更多').tap()
  await shown(page).locator('.tiles').getByText('挂起').tap()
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

  await openApp(estateApp, { user: 'owner' })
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
