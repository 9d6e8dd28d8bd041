/*
 * Acts as the user on the pages of the account, then looks for the effect where it has to arrive:
 * in `local.home.world`, in the events noted by the simulated phone, among the broker's clients or
 * in a request's body. Expectations on the page wait, and so give the world time to change. The
 * plain ones that follow look once, so their order counts. An error that a test provokes must be
 * taken out of `problems` before the end, or the fixture fails the test.
 */
import { expect, homeApp, shown, tapTwice, test } from '../fixtures'
import { bodiesOf, button, card, enter, leave, row, tap } from './steps'

test('the phone number changes with two codes, one of them read in another application', async ({
  openApp,
  local,
}) => {
  const { username } = local.home.world.users[0]!
  const newPhone = '13900000009'
  // Looks up the newest text message at each call and takes its first run of digits, so it must be
  // called after the code was asked for. Without any message it throws.
  const lastCode = () => {
    const { text } = local.phone.events.findLast(({ name }) => name === 'sms')!.data as { text: string }
    return text.match(/\d+/)![0]
  }

  const page = await openApp(homeApp, { page: 'pages/user/index' })
  // From here on the page's timers obey the test, and the countdown that starts below can be sent
  // a minute ahead.
  await page.clock.install()
  await row(page, '设置').tap()
  await row(page, '账号与安全').tap()
  await row(page, '手机号码').tap()
  await button(page, '获取验证码').tap()
  await expect(page.getByText('重新获取（')).toBeVisible()
  await local.phone.showApplication(false)
  await page.clock.fastForward(60_000)
  await local.phone.showApplication(true)
  // Takes 60 and 50 to 59, as the count may go on for some seconds before it is read.
  await expect(page.getByText(/重新获取（(60|5\d)）/)).toBeVisible()

  const code = page.getByPlaceholder('请输入短信验证码')
  await code.fill('1')
  await button(page, '下一步').tap()
  await expect(page.getByText('验证码错误')).toBeVisible()
  await code.fill(lastCode())
  await button(page, '下一步').tap()

  const number = page.getByPlaceholder('请输入新的手机号码')
  await number.fill(username)
  await button(page, '获取验证码').tap()
  await expect(page.getByText('新的手机号码不能与原手机号码相同')).toBeVisible()
  await number.fill(newPhone)
  await button(page, '获取验证码').tap()
  // The countdown is awaited before `lastCode` is called again, which could otherwise still find
  // the first code.
  await expect(page.getByText('重新获取（')).toBeVisible()
  await code.fill(lastCode())
  await button(page, '提交').tap()
  // The middle four digits are masked: 13900000009 becomes 139****0009.
  await expect(page.getByText('您的手机号码已成功修改为139****0009')).toBeVisible()
  await button(page, '确认').tap()
  await expect(row(page, '手机号码')).toContainText(newPhone)
})

test('the user gets another picture', async ({ openApp, local }) => {
  const page = await openApp(homeApp, { page: 'pages/setting/choose-avatar' })
  await page.getByRole('radio', { name: '通用2' }).tap()
  await button(page, '保存').tap()
  // Awaited first, because the look at the avatar below doesn't wait.
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/setting/user-info')
  expect(local.home.world.users[0]!.avatar).toContain('scenery-two')
})

test('a refused cancellation changes nothing; after logging out nothing of the user is left', async ({
  openApp,
  local,
  problems,
}) => {
  local.phone.events.length = 0
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  // The connection must stand before the cancellation is tried, so that one client afterwards
  // means that it was kept.
  await expect.poll(() => local.home.broker.clients()).toHaveLength(1)
  await button(page, '我的').tap()
  await row(page, '设置').tap()
  await row(page, '账号与安全').tap()
  await row(page, '注销账号').tap()
  local.faults.add({ path: '/app/appuser/cancel', status: 500, times: 1 })
  await button(page, '继续注销').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  // The failed request is reported once on the browser's console. `splice` checks that and also
  // empties the list for the fixture's own check at the end.
  expect(problems.splice(0)).toHaveLength(1)
  expect(local.home.broker.clients()).toHaveLength(1)
  await button(page, '返回').tap()
  await button(page, '返回').tap()

  const hasLoggedOut = () => local.phone.events.some(({ name }) => name === 'page_app_login')
  expect(hasLoggedOut()).toBe(false)
  // What is kept while the application rests goes too.
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await button(page, '退出登录').tap()
  await button(page, '确定').tap()
  await expect.poll(hasLoggedOut).toBe(true)
  await expect.poll(() => local.home.broker.clients()).toEqual([])
  // Rings when no client is left, and then hides the application again: whatever still listened or
  // saved would leave its trace in the storage read below.
  local.home.happenings!['Ring the doorbell']!('owner')
  await local.phone.showApplication(false)
  const { username, nickname, userId } = local.home.world.users[0]!
  const stored = await page.evaluate(() => JSON.stringify(localStorage))
  // Searches the storage as one text, so a value is found under whatever key and however deeply it
  // is nested.
  for (const text of [username, nickname, userId, 'secret:', '林家']) expect(stored).not.toContain(text)
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/setting/setting')
})

test('a message that comes in between leaves the form as it is', async ({ openApp, local }) => {
  const page = await openApp(homeApp, { page: 'pages/feedback/feedback' })
  await page.getByLabel('问题描述').fill('灯坏了')
  for (const _ of [1, 2]) {
    await local.phone.send('event_uni_push', JSON.stringify({ content: { type: 'notice' } }))
    await expect(shown(page).getByText('消息管理')).toBeVisible()
    // So long after the first one, the second is an opening of its own.
    await page.waitForTimeout(1100)
  }
  // Two messages came, yet one step back is all that is taken to the form.
  await button(page, '返回').tap()
  await expect(page.getByLabel('问题描述')).toHaveValue('灯坏了')
})

test('a central control screen gets into the family by the code that it shows', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp, { camera: 'SCREEN1&1' })
  await expect(card(page, '客厅开关')).toBeVisible()
  await local.phone.send('event_uni_scan', {})
  await button(page, '确定').tap()
  await expect(page.getByText('设备连接失败，您可以尝试：')).toBeVisible()
  await button(page, '返回').tap()

  await local.phone.change({ camera: 'room' })
  await local.phone.send('event_uni_scan', {})
  // Image 1 holds no code that is recognized. The album can then be opened again from the same
  // place, and image 5 leads to the question.
  await button(page, '相册').tap()
  await page.getByRole('button', { name: 'image 1' }).tap()
  await expect(page.getByText('未识别到二维码')).toBeVisible()
  await button(page, '相册').tap()
  await page.getByRole('button', { name: 'image 5' }).tap()
  await expect(page.getByText('正在尝试登录“中控屏”')).toBeVisible()
  // Both taps land on the button with the page's real movements and times. A second login would
  // show as a second message, which the count of one rules out.
  await tapTwice(page, button(page, '确定'))
  await expect(page.getByText('设备登录成功')).toHaveCount(1)
  // Who taps the message away finds no question beneath it.
  await expect(page.getByText('正在尝试登录“中控屏”')).toHaveCount(0)
  await button(page, '确定(3s)').tap()
  await expect(card(page, '新中控屏')).toBeAttached()
})

test('the platform of doors and windows is unlinked, and linked again on its own page', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp, { page: 'pages/tripartite-platform/tripartite-platform' })
  await expect(page.getByText('已绑定账号平台')).toBeVisible()
  await row(page, '易慧家').tap()
  await expect(page.getByText('阳台推窗器')).toBeVisible()
  await button(page, '取消授权控制').tap()
  await expect(page.getByText('未绑定账号平台')).toBeVisible()
  expect(local.home.world.device('阳台推窗器')).toBeUndefined()

  await row(page, '易慧家').tap()
  // Without consent this tap brings just the message; the same button goes on to the login once
  // the box is ticked.
  await button(page, '账号授权').tap()
  await expect(page.getByText('请先同意授权声明')).toBeVisible()
  await page.getByRole('checkbox').tap()
  await button(page, '账号授权').tap()
  await page.frameLocator('iframe').getByRole('button', { name: '登录并授权' }).tap()
  await expect(page.getByText('阳台推窗器')).toBeVisible()
  expect(local.home.world.device('阳台推窗器')).toBeDefined()
  // The pages of the login are no steps back any more.
  await page.goBack()
  await expect(page.getByText('已绑定账号平台')).toBeVisible()
})

test('the user gets another name, and sends feedback', async ({ openApp, local }) => {
  const user = local.home.world.users[0]!
  const page = await openApp(homeApp)
  // Listens before anything is sent. The list fills while the test goes on and is compared at the
  // end.
  const sent = bodiesOf(page, 'POST', '/user/feedback')
  await tap(page, '我的', '林晓', '昵称')
  await enter(page, '小林')
  await expect(row(page, '昵称')).toContainText('小林')
  expect(user.nickname).toBe('小林')
  await leave(page)
  await expect(shown(page).getByText('小林')).toBeVisible()

  await tap(page, '意见反馈', '使用困难')
  await page.getByLabel('问题描述').fill(' 找不到定时 ')
  await tap(page, '提交')
  await expect(page.getByText('请按照要求填写')).toBeVisible()
  await page.getByLabel('联系方式').fill('13800000001 ')
  await tap(page, '提交')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/user/index')
  // One body after two taps on the button: the first, without a contact, sent nothing. The spaces
  // typed around the description and after the number are gone.
  expect(sent).toEqual([{ userId: user.userId, type: 2, description: '找不到定时', phone: '13800000001' }])
})

test('a login is unlinked, and the record of another phone removed', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  await tap(page, '我的', '设置', '账号与安全', '账号关联', 'QQ账号')
  await tap(page, '解除绑定')
  await expect(row(page, 'QQ账号')).toContainText('未绑定')
  expect(local.home.world.users[0]!.qqOpenid).toBe('')

  await leave(page)
  await tap(page, '设备管理', 'Tablet 8')
  await tap(page, '删除')
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(row(page, 'Tablet 8')).toHaveCount(0)
  await leave(page)
  await tap(page, '设备管理')
  // A row that is there shows that the list has loaded; before that, the absence of the other one
  // would prove nothing.
  await expect(row(page, 'Pocket 12')).toBeVisible()
  await expect(row(page, 'Tablet 8')).toHaveCount(0)
})

test('the code for the voice assistant is shown and copied', async ({ page, openApp }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await openApp(homeApp)
  // Waits from before the taps, as the answer could otherwise be missed. It isn't awaited here,
  // since the taps are what brings it.
  const answer = page.waitForResponse('**/get/pass/code')
  await tap(page, '我的', '小度', '获取')
  const { data: code } = await (await answer).json()
  await expect(page.getByText(code)).toBeVisible()
  await tap(page, '复制')
  await expect(page.getByText(code)).toBeHidden()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code)
})
