/*
 * Takes complaints through the estate app as its different users and checks both the pages and the
 * records behind them. The first test hands one complaint from owner to manager to staff and back,
 * opening the app anew for each user. The state they share is `local.estate`: a complaint object
 * fetched from it stays live, so a later check sees what the server has changed in it. The other
 * two tests cover a list's layout after the screen grows and the taking of a job from its card.
 */
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, tab } from './steps'

test('a complaint from the owner over dispatch and finishing to the rating', async ({
  openApp,
  local,
  page,
}) => {
  await openApp(estateApp, { user: 'owner', page: 'h-complain-list' })
  await button(page, '投诉').tap()
  await expect(shown(page).getByText('1栋2单元1201')).toBeVisible()
  // Seven characters repeated 20 times make 140, so a counter of 100/100 shows that the field cuts
  // the text off at its limit.
  await shown(page).getByPlaceholder('请输入投诉内容').fill('门禁夜里一直响'.repeat(20))
  await expect(shown(page).getByText('100/100')).toBeVisible()
  await button(page, '确认投诉').tap()
  await expect(page.getByText('投诉类型不能为空')).toBeVisible()
  // Confirming the picker without moving it takes the entry it stands on, which the record below
  // holds as complaintType '0'.
  await shown(page).getByText('请选择投诉类型').tap()
  await button(page, '确定').tap()
  await shown(page).getByPlaceholder('请输入投诉内容').fill('门禁夜里一直响')
  const refusal = { code: 1, msg: '今日投诉已达上限', data: 2 }
  // With `times: 1` the refusal answers just the next request. The second tap on the same form
  // reaches the local server and succeeds, so a refusal must leave the form filled in.
  await page.route('**/complain/request', route => route.fulfill({ json: refusal }), { times: 1 })
  await button(page, '确认投诉').tap()
  await expect(page.getByText('今日投诉已达上限')).toBeVisible()
  await button(page, '确认投诉').tap()
  await expect(card(page, '门禁夜里一直响')).toBeVisible()
  const complaint = local.estate.complaints.at(-1)!
  expect(complaint).toMatchObject({ status: '0', complaintType: '0', currentHouseName: '1栋2单元1201' })

  await openApp(estateApp, { user: 'manager', page: 'p-complain-list' })
  await card(page, '门禁夜里一直响').tap()
  await button(page, '派单').tap()
  await button(page, '王强').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('派单成功')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-route', /p-complain-list/)
  await expect(card(page, '门禁夜里一直响').getByText('王强')).toBeVisible()
  await card(page, '门禁夜里一直响').tap()
  await expect(shown(page).getByText('投诉业主')).toBeVisible()
  // Checked after 投诉业主 has appeared, since a page still empty would also have no such button.
  await expect(button(page, '下一步')).toHaveCount(0)

  await openApp(estateApp, { user: 'staff', page: 'p-complain-list' })
  await tab(page, '待我处理').tap()
  await expect(card(page, '门禁夜里一直响')).toHaveCount(2)
  // Two cards match here, and Playwright refuses to tap a locator that matches more than one
  // element, hence `last()`.
  await card(page, '门禁夜里一直响').last().tap()
  await button(page, '下一步').tap()
  await shown(page).getByPlaceholder('请输入处理结果').fill('已更换蜂鸣器')
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('完成处理')).toBeVisible()
  expect(complaint).toMatchObject({ status: '2', replyContent: '已更换蜂鸣器' })

  await openApp(estateApp, { user: 'owner', page: 'h-complain-list' })
  await card(page, '门禁夜里一直响').getByRole('button', { name: '评分' }).tap()
  await button(page, '提交').tap()
  await expect(page.getByText('您还未打分')).toBeVisible()
  // `nth` counts from zero, so 3 is the fourth star and the detail page later shows ★★★★☆.
  await shown(page).locator('.van-rate__item').nth(3).tap()
  await button(page, '提交').tap()
  await expect(card(page, '门禁夜里一直响').getByRole('button', { name: '评分' })).toHaveCount(0)
  await card(page, '门禁夜里一直响').tap()
  await expect(shown(page).getByText('★★★★☆')).toBeVisible()
})

test('lists under tabs fill a screen that was unfolded while another page lay on them', async ({
  openApp,
  page,
}) => {
  await openApp(estateApp, { user: 'manager', page: 'p-complain-list' })
  await card(page, '电梯按键失灵').tap()
  await expect(shown(page).getByText('投诉业主')).toBeVisible()
  // The list lies under the detail page while the width changes. A card still laid out for a
  // narrower screen would end short of 550 of the 600 pixels.
  await page.setViewportSize({ width: 600, height: 812 })
  await page.goBack()
  const width = () => card(page, '电梯按键失灵').evaluate(element => element.getBoundingClientRect().right)
  await expect.poll(width).toBeGreaterThan(550)
})

test('a complaint is grabbed from its card', async ({ openApp, local }) => {
  const complaint = local.estate.complaints[1]!
  const page = await openApp(estateApp, { user: 'staff', page: 'p-complain-list' })
  await card(page, complaint.content).getByRole('button', { name: '接单' }).tap()
  await button(page, '确定').tap()
  await expect(card(page, complaint.content)).toContainText('王强')
  expect(complaint).toMatchObject({ status: '1', handlerName: '王强' })
})
