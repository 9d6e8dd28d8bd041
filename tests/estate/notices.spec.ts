import { button, estateApp, expect, shown, tapTwice, test } from '../fixtures'

test('a notice with pictures for chosen groups is read by an owner, markup as text', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const typed = '请勿堆放杂物 <img src=x onerror="window.isHacked = true">'
  await openApp(estateApp, { user: 'manager', page: 'p-notice-list' })
  await button(page, '去发布').tap()
  await shown(page).getByPlaceholder('请输入通知标题').fill('消防通道 & 楼道')
  await shown(page).getByPlaceholder('请输入内容').fill(typed)
  await button(page, '完成').tap()
  await expect(page.getByText('请确认信息')).toBeVisible()

  await shown(page).getByText('请选择发布对象').tap()
  await button(page, '东区服务站').tap()
  await button(page, '完成').tap()
  await expect(shown(page).getByText('邓佳 冯晓东')).toBeVisible()
  await shown(page).getByText('邓佳 冯晓东').tap()
  await expect(shown(page).getByRole('checkbox', { name: '邓佳' })).toBeChecked()
  await button(page, '返回').tap()

  await button(page, '添加').tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take' }).tap()
  await expect(button(page, '图片1')).toBeVisible()
  local.faults.add({ path: 'byBucket', status: 500, times: 1 })
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('张图片上传失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '完成').tap()
  await tapTwice(page, button(page, '确定').last())
  await expect(page.getByText('发布成功')).toBeVisible()
  await expect(shown(page).getByText('消防通道 & 楼道')).toHaveCount(1)
  await shown(page).getByText('消防通道 & 楼道').tap()
  await expect(shown(page).getByText(typed)).toBeVisible()

  await openApp(estateApp, { user: 'owner', page: 'h-message-notification' })
  await shown(page).getByText('消防通道 & 楼道').tap()
  await expect(shown(page).getByText(typed)).toBeVisible()
  await expect(shown(page).locator('img[src*="/files/uploads/"]')).toBeVisible()
  expect(await page.evaluate(() => 'isHacked' in window)).toBe(false)
})

test('a reminder is assigned, followed, handed on and stopped', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const card = shown(page).locator('.record-card:visible', { hasText: '2栋2单元601房' }).first()
  await openApp(estateApp, { user: 'manager', page: 'p-urged-payment' })
  await card.tap()
  await expect(shown(page).getByText('任务待分配')).toBeVisible()
  await button(page, '分配').tap()
  await button(page, '王强').tap()
  await button(page, '确定').tap()
  await expect(shown(page).getByText('已分配给王强')).toBeVisible()

  await openApp(estateApp, { user: 'staff', page: 'p-urged-payment' })
  await card.getByRole('button', { name: '催缴反馈' }).tap()
  const text = page.getByPlaceholder('请输入催缴反馈（5-100字）')
  await text.fill('已通知')
  await button(page, '确定').tap()
  await expect(page.getByText('填写内容不能少于5个字')).toBeVisible()
  await text.fill('业主答应周五缴清')
  local.faults.add({ path: 'urgedPayment/feedback', status: 500, times: 1 })
  await button(page, '确定').tap()
  await expect.poll(() => problems.splice(0).length).toBe(1)
  await expect(text).toHaveValue('业主答应周五缴清')
  await button(page, '确定').tap()
  await expect(text).toBeHidden()

  await openApp(estateApp, { user: 'manager', page: 'p-urged-payment' })
  await card.tap()
  await expect(shown(page).getByText('业主答应周五缴清')).toBeVisible()
  await button(page, '重新分配').tap()
  await button(page, '王强').tap()
  await expect(page.getByText('王强 已在该任务中，请选择其他人员')).toBeVisible()
  await button(page, '李志明').tap()
  await button(page, '确定').tap()
  // It goes on under another id.
  await expect(shown(page).getByText('已分配给李志明')).toBeVisible()
  await button(page, '终止').tap()
  await page.getByPlaceholder('请输入终止原因（5-100字）').fill('业主已经搬离小区')
  await button(page, '确定').tap()
  await expect(button(page, '终止')).toHaveCount(0)
  await button(page, '返回').tap()
  await expect(card.getByText('业主已经搬离小区')).toBeVisible()
})

test("a month's figures, and the work behind them", async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'manager', page: 'p-work-situation' })
  await button(page, '王强').tap()
  await expect(shown(page).getByText('任务完成率')).toBeVisible()
  await expect(shown(page).locator('.row', { hasText: '巡检' }).getByText('完成率 100%')).toBeVisible()

  await openApp(estateApp, { user: 'staff', page: 'p-work-record' })
  await shown(page).getByRole('button', { name: '报修服务' }).tap()
  await shown(page).getByText('厨房水管接口渗水').tap()
  await expect(shown(page).getByText('已更换密封圈')).toBeVisible()
})
