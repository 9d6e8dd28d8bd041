/*
 * Plays through families, their rooms and members, and the messages about them, as a user would on
 * the phone. Taps and typed text go through the page, while `local.home.world` is the server's
 * state: tests change it directly to act as another phone, and read it to see what was really
 * saved. Small helpers here and in the steps carry the page from screen to screen, so each expects
 * a certain screen to be open. Faults are set between two steps, at the point where the request to
 * be hit is the next one of its kind. Tests that provoke errors empty `problems` themselves.
 */
import type { Browser, Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { expect, homeApp, loseAnswer, shown, test } from '../fixtures'
import { bodiesOf, button, card, enter, leave, row, tap } from './steps'

/** Another phone beside the one of the test. */
async function openPhone(browser: Browser, local: Local, options: Record<string, string>) {
  // A context of its own keeps cookies and storage apart, so two users can be signed in side by
  // side. The caller has to close that context.
  const phone = await (await browser.newContext()).newPage()
  await phone.goto(`${local.address}/apps/${homeApp}/?${new URLSearchParams(options)}`)
  return phone
}

const type = (page: Page, label: string, text: string) => shown(page).getByLabel(label).fill(text)

/** Drags the third room to the top. */
async function moveThirdRoom(page: Page) {
  // The position is read once, before the drag, and stays the reference while the row moves. With
  // the handle's top at 300 the mouse goes down at 320, passes 240 and lets go at 200, above the
  // first two rows.
  const handle = shown(page).getByRole('button', { name: '拖动排序' }).nth(2)
  const { x, y } = (await handle.boundingBox())!
  await page.mouse.move(x + 20, y + 20)
  await page.mouse.down()
  await page.mouse.move(x + 20, y - 60, { steps: 3 })
  await page.mouse.move(x + 20, y - 100)
  await page.mouse.up()
}

/** From the home screen to the settings of a family. */
async function openFamily(page: Page, current: string, name: string) {
  // `current` is the family the home screen shows at the moment, `name` the one to open; they may
  // differ. Starting from any other screen fails, as the button with the family's name is looked
  // for first.
  await button(page, current).tap()
  await button(page, '家庭管理').tap()
  await row(page, name).tap()
  await expect(row(page, '家庭名称')).toContainText(name)
}

test('a friend is invited, promoted, gets the family, and sees its former owner leave', async ({
  openApp,
  local,
  browser,
}) => {
  const family = local.home.world.families.find(({ spaceName }) => spaceName === '新房')!
  const page = await openApp(homeApp)
  await openFamily(page, '林家', '新房')
  await row(page, '添加成员').tap()
  await type(page, '名称', '小陈')
  await type(page, '账号', '13800000009')
  await button(page, '保存').tap()
  await expect(shown(page).getByText('该用户不存在')).toBeVisible()
  await button(page, '确定').tap()
  // Only the account is typed again: the form keeps the name after the refusal, and the member
  // appears under it below.
  await type(page, '账号', '13800000003')
  await button(page, '保存').tap()
  await expect(row(page, '小陈')).toContainText('等待接受')

  const friend = await openPhone(browser, local, { user: 'friend', page: 'pages/message/message' })
  await friend.getByText('林晓邀请您加入“新房”').tap()
  await button(friend, '同意').tap()
  await expect(friend.getByText('林晓邀请您加入“新房”')).toBeVisible()
  await leave(friend)
  await button(friend, '首页').tap()
  await expect(button(friend, '新房')).toBeVisible()
  await expect(friend.getByText('暂无设备')).toBeVisible()
  // An ordinary member can't add devices. The same button is looked for again after the promotion,
  // which makes the change of role visible on this phone.
  await expect(button(friend, '添加设备')).toHaveCount(0)
  const topic = `/smart-home-device/${family.spaceId}/device/list/change`
  // The role may change only once someone listens to this family's topic. Nothing is tapped on the
  // friend's phone between here and the new button, so it has to appear by itself.
  await expect
    .poll(() => [...local.home.world.subscriptions.values()].some(topics => topics.has(topic)))
    .toBe(true)

  await row(page, '小陈').tap()
  await row(page, '家庭角色').tap()
  await row(page, '除使用设备外').tap()
  await expect(row(page, '家庭角色')).toContainText('管理员')
  await expect(button(friend, '添加设备')).toBeVisible()

  await leave(page)
  await button(page, '转移家庭所有权').tap()
  await type(page, '请输入接受转移人手机账号', '13800000003')
  await button(page, '确定').tap()
  await button(page, '确认转移').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('家庭转移成功')).toBeVisible()
  // Both phones are told: the one that gave the family away and the one that got it. The notice
  // has to be closed before the friend's phone can be used further.
  await expect(friend.getByText('新房家庭 已转移给您')).toBeVisible()
  await button(friend, '确定').tap()

  await button(page, '返回').tap()
  await row(page, '新房').tap()
  // Comes after the transfer, since by then the family has another owner and the former one is a
  // plain participant who can go.
  await button(page, '离开家庭').tap()
  await button(page, '确定').tap()
  await expect(row(page, '林家')).toBeVisible()
  await expect(row(page, '新房')).toHaveCount(0)

  await openFamily(friend, '新房', '新房')
  await expect(row(friend, '陈晨')).toContainText('家庭所有者')
  await expect(row(friend, '林晓')).toHaveCount(0)
  await friend.context().close()
})

test('an invitation that is answered after its page was left has its failure told, or stands in the list', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp)
  await openFamily(page, '林家', '新房')
  await row(page, '添加成员').tap()
  await type(page, '名称', '小陈')
  await type(page, '账号', '13800000009')
  // Two uses, one for each invitation below. The delay leaves time to go back before the answer
  // arrives, which is the situation under test.
  local.faults.add({ path: '/space/v1/member/invite', delay: 1500, times: 2 })
  await button(page, '保存').tap()
  await page.goBack()
  await expect(page.getByText('该用户不存在')).toBeVisible()

  await row(page, '添加成员').tap()
  await type(page, '名称', '小陈')
  await type(page, '账号', '13800000003')
  await button(page, '保存').tap()
  await page.goBack()
  await expect(row(page, '家庭名称')).toContainText('新房')
  // First without the new member, then with him: the list was shown before the delayed answer
  // came, and has to take him up without being opened again.
  await expect(row(page, '小陈')).toHaveCount(0)
  await expect(row(page, '小陈')).toContainText('等待接受')
})

test('a refused deletion changes nothing; rooms keep their new order, also after a restart', async ({
  openApp,
  local,
}) => {
  const family = local.home.world.families[0]!
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await openFamily(page, '林家', '林家')
  await button(page, '删除家庭').tap()
  // Changed on the server while the question is already open, so the page still takes the user for
  // the owner and the refusal can only come from the server. The role is given back afterwards,
  // because sorting the rooms needs it.
  family.members[0]!.roleCode = 'ROLE_ADMIN'
  await button(page, '确定').tap()
  await expect(page.getByText('没有权限')).toBeVisible()
  family.members[0]!.roleCode = 'ROLE_OWNER'

  await row(page, '林家').tap()
  await row(page, '房间管理').tap()
  await button(page, '排序').tap()
  await moveThirdRoom(page)
  await button(page, '完成').tap()
  await expect(row(page, '书房')).toBeVisible()
  // Three screens back: from the rooms to the family, from there to the list of families, and then
  // home.
  await leave(page)
  await leave(page)
  await leave(page)
  const order = ['所有设备', '书房', '客厅', '主卧', '厨房', '玄关', '阳台']
  await expect(page.getByRole('tab')).toHaveText(order)
  await expect(button(page, '林家')).toBeVisible()
  // Starts the app again, so the order has to come from what was stored and not from the page's
  // memory.
  await page.reload()
  await expect(page.getByRole('tab')).toHaveText(order)
})

test('rooms get their new order, though another phone has deleted one of them', async ({
  openApp,
  local,
}) => {
  const family = local.home.world.families[0]!
  const page = await openApp(homeApp, {
    page: `pages/family/room-list-movable?spaceId=${family.spaceId}`,
  })
  await moveThirdRoom(page)
  // Happens after the page has loaded its rooms, so the order it sends still names the deleted
  // one.
  family.rooms = family.rooms.filter(({ roomName }) => roomName !== '玄关')
  // Reads the rooms anew at each call, whereas `former` keeps the names as they were before the
  // first attempt.
  const names = () => family.rooms.map(({ roomName }) => roomName)
  const former = names()
  await button(page, '完成').tap()
  await expect(page.getByText('房间不存在')).toBeVisible()
  // A refused order must not be applied in part: 客厅, 主卧, 书房, 厨房, 阳台 stay as they were. The page
  // drops the deleted room but keeps the dragged order, so the second attempt puts 书房 first
  // without another drag.
  expect(names()).toEqual(former)
  await expect(button(page, '删除玄关')).toHaveCount(0)
  await button(page, '完成').tap()
  await expect(row(page, '书房')).toBeVisible()
  expect(names()).toEqual(['书房', '客厅', '主卧', '厨房', '阳台'])
})

test('rooms whose new order was saved though the answer got lost are done at the second try', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const { spaceId } = local.home.world.families[0]!
  await openApp(homeApp, { page: `pages/family/room-list-movable?spaceId=${spaceId}` })
  await moveThirdRoom(page)
  await loseAnswer(page, '/space/v1/room/list')
  // Waited for from before the tap, as a response that comes earlier than the wait would go
  // unnoticed. The second tap must follow the renewed list.
  const isRenewed = page.waitForResponse('**/space/v1/room/list?*')
  await button(page, '完成').tap()
  await isRenewed
  await button(page, '完成').tap()
  await expect(row(page, '书房')).toBeVisible()
  // Emptied in place, because the fixture holds the same array; a new array would leave the logged
  // errors where they are.
  problems.length = 0
})

test('a family that another phone has deleted says so', async ({ openApp, local }) => {
  // Takes the last family out of the world and keeps its id, so the page is opened for something
  // that no longer exists.
  const { spaceId } = local.home.world.families.pop()!
  const page = await openApp(homeApp, { page: `pages/family/family-setting?spaceId=${spaceId}` })
  await expect(page.locator('.toast')).toHaveText('家庭不存在')
  await expect(page.getByText('加载失败')).toBeVisible()
})

test('2,000 messages of three kinds: tabs in a hurry, a page that fails, what is marked and deleted', async ({
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const count = world.notifications.length
  const page = await openApp(homeApp, { page: 'pages/message/message' })
  const messages = shown(page).locator('.message-card')
  const toEnd = () =>
    shown(page)
      .locator('.scroll-list')
      .evaluate(list => list.scrollTo(0, list.scrollHeight))
  await expect(messages.first()).toContainText('度假屋')

  // Holds back the first answer for the family tab until the user has moved on to the next tab.
  local.faults.add({ path: 'notificationType=home_message', delay: 500, times: 1 })
  const late = page.waitForResponse(/home_message/)
  await page.getByRole('tab', { name: '家庭' }).tap()
  await page.getByRole('tab', { name: '通知' }).tap()
  await expect(messages.first()).toContainText('通知')
  await late
  // Checked once the late answer is in: it belongs to a tab that is no longer chosen and must not
  // put its rows among these.
  await expect(messages.filter({ hasNotText: '通知' })).toHaveCount(0)

  // Its rows are still there; the fault is for the page after them.
  const renewed = page.waitForResponse(/notificationType=all/)
  await page.getByRole('tab', { name: '全部' }).tap()
  await renewed
  await expect(messages.first()).toContainText('度假屋')
  local.faults.add({ path: '/notification/v1/page', status: 500, times: 1 })
  await toEnd()
  await page.getByText('加载失败，点击重试').tap()
  await expect(page.getByText('加载失败，点击重试')).toHaveCount(0)
  await expect(messages.first()).toBeVisible()
  // `splice` hands over the logged problems and clears them in one go. There is exactly one, from
  // the single refused page.
  expect(problems.splice(0)).toHaveLength(1)

  let further = 0
  page.on('request', request => (further += Number(request.url().includes('/notification/v1/page'))))
  await toEnd()
  await expect.poll(() => further).toBe(1)
  // Gives surplus requests time to show up. Reaching the end must load one page, not start a chain
  // through the whole list.
  await page.waitForTimeout(500)
  expect(further, 'one more page, not all of them').toBe(1)

  await button(page, '编辑').tap()
  await button(page, '删除').tap()
  await expect(page.getByText('请选择需要删除的消息')).toBeVisible()
  // Back to the top, where the two messages to be deleted stand.
  await shown(page)
    .locator('.scroll-list')
    .evaluate(list => list.scrollTo(0, 0))
  await shown(page).getByRole('checkbox', { name: '周宁邀请您加入“度假屋”' }).tap()
  await shown(page).getByRole('checkbox', { name: '阳台检测到漏水' }).tap()
  await button(page, '删除').tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(messages.first()).toContainText('紧急求助')
  expect(world.notifications).toHaveLength(count - 2)

  await button(page, '编辑').tap()
  await shown(page).getByRole('checkbox', { name: '全选' }).tap()
  // More rows are loaded after everything was selected. They have to count as selected too, since
  // no unread mark may be left after the next step.
  const shownAgain = page.waitForResponse(/notification\/v1\/page/)
  await toEnd()
  await shownAgain
  await button(page, '已读').tap()
  await expect(page.getByText('全部已读成功')).toBeVisible()
  await expect(shown(page).getByLabel('未读')).toHaveCount(0)
})

test('a place from the map goes into the form of a new family, which is then created and renamed', async ({
  openApp,
}) => {
  const page = await openApp(homeApp, { page: 'pages/map-page/map-page?from=add-family' })
  await shown(page).getByText('北京市东城区长安街北侧天安门').tap()
  await page.getByRole('button', { name: 'Choose' }).tap()
  await expect(row(page, '家庭位置')).toContainText('路')
  await button(page, '保存').tap()
  await expect(page.getByText('家庭名称不能为空')).toBeVisible()
  await row(page, '家庭名称').tap()
  await page.getByPlaceholder('请输入').fill('海边')
  await button(page, '确定').tap()
  // Takes this room out of the ones suggested for the new family. That is why, at the end, 主卧 is
  // there and 客厅 is not.
  await row(page, '客厅').tap()
  await button(page, '保存').tap()
  await row(page, '海边').tap()
  await row(page, '家庭名称').tap()
  await page.getByPlaceholder('请输入').fill('海边小屋')
  await button(page, '确定').tap()
  await expect(row(page, '家庭名称')).toContainText('海边小屋')
  await row(page, '房间管理').tap()
  await expect(row(page, '主卧')).toBeVisible()
  await expect(row(page, '客厅')).toHaveCount(0)
})

test('another place on the map keeps everything else of a family’s stored address', async ({
  openApp,
  local,
}) => {
  const family = local.home.world.families[0]!
  // The id is larger than a JavaScript number can hold exactly: parsed and written again it would
  // become 1234567890123456800. Together with the `null` it shows whether the stored text is kept
  // as it is.
  family.spaceAddress =
    '{"adds":"深圳","latitude":22.54,"longitude":114.05,"street":null,"id":1234567890123456789}'
  const page = await openApp(homeApp, {
    page: `pages/map-page/map-page?from=family-setting&spaceId=${family.spaceId}`,
  })
  await button(page, '深圳').tap()
  await page.getByRole('button', { name: 'Choose' }).tap()
  await expect(row(page, '家庭位置')).toContainText('路')
  // Compared as one piece of text, so the order of the fields counts as well. Only `adds`, which
  // stands before it, may differ.
  expect(family.spaceAddress).toContain(
    '"latitude":22.54,"longitude":114.05,"street":null,"id":1234567890123456789',
  )
})

test('what was saved shows, also when nothing can be loaded after it', async ({
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  await openFamily(page, '林家', '林家')
  const friend = world.families[0]!.members.find(({ user }) => user === 'member')!
  const lost = ['/space/v1/list', `/space/v1/${world.families[0]!.spaceId}`, '/space/v1/member/179']
  await row(page, '家庭名称').tap()
  // Set once the dialog is open, so everything up to there has loaded. The faults have no `times`
  // and last until they are cleared; the new name can't come from a fresh load on any of the
  // screens that follow.
  lost.forEach(path => local.faults.add({ path, status: 500 }))
  await enter(page, '海边')
  await expect(row(page, '家庭名称')).toContainText('海边')
  await leave(page)
  await expect(row(page, '海边')).toBeVisible()
  await leave(page)
  await expect(button(page, '海边')).toBeVisible()
  local.faults.clear()

  await openFamily(page, '海边', '海边')
  await row(page, friend.nickname).tap()
  await row(page, '昵称').tap()
  lost.forEach(path => local.faults.add({ path, status: 500 }))
  await enter(page, '阿姨')
  await expect(row(page, '昵称')).toContainText('阿姨')
  problems.length = 0
})

test('a deleted message is gone, also when no new list can be had', async ({ openApp, local, problems }) => {
  const page = await openApp(homeApp, { page: 'pages/message/message' })
  await button(page, '编辑').tap()
  await page.getByRole('checkbox', { name: '阳台检测到漏水' }).tap()
  // Only the list is refused, not the deletion itself. The page has to take the row away on its
  // own account.
  local.faults.add({ path: '/notification/v1/page', status: 500 })
  await button(page, '删除').tap()
  await expect(page.getByText('加载失败')).toBeVisible()
  await expect(page.getByText('阳台检测到漏水')).toHaveCount(0)
  problems.length = 0
})

test('the switches of the messages show what was saved, too, and the name of a group', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  await openApp(homeApp, { page: 'pages/message/message-setting' })
  const alarms = page.getByRole('switch', { name: '告警' })
  await expect(alarms).toBeVisible()
  const wasOn = await alarms.isChecked()
  const reading = (route: { request(): { method(): string } }) => route.request().method() === 'GET'
  // Saving goes through and only reading fails, so the switch can't be confirmed by a new load.
  // The route is set after the first load, which the page needs to show the switches at all.
  await page.route('**/notification/v1/user/setting', route =>
    reading(route) ? route.abort() : route.continue(),
  )
  await alarms.tap()
  await expect(alarms).toBeChecked({ checked: !wasOn })
  // The failed reading may come after the switch has moved; the second check makes sure that it
  // doesn't turn the switch back.
  await page.waitForTimeout(300)
  await expect(alarms).toBeChecked({ checked: !wasOn })

  await openApp(homeApp)
  await card(page, local.home.world.groups[0]!.deviceName).tap()
  await shown(page).locator('.cus-nav-bar .right button').tap()
  await shown(page).locator('.item-header .cus-list-item').tap()
  await row(page, '名称').tap()
  local.faults.add({ path: '/device/v1/group/detail', status: 500 })
  await page.getByPlaceholder('请输入').fill('全部的灯')
  await button(page, '保存').tap()
  await expect(row(page, '名称')).toContainText('全部的灯')
  // These lists could bring the name to the screens behind this one. With both refused, the
  // heading and the card must get it from what was saved.
  for (const path of ['/group/control/list', '/device/group/list']) local.faults.add({ path, status: 500 })
  await leave(page)
  await leave(page)
  await expect(shown(page).getByRole('heading', { name: '全部的灯' })).toBeVisible()
  await leave(page)
  await expect(page.locator('.device-card', { hasText: '全部的灯' })).toBeAttached()
  problems.length = 0
})

test('a room is added, and the one on the home screen is deleted', async ({ openApp, local }) => {
  const family = local.home.world.families[0]!
  const page = await openApp(homeApp)
  // Chooses the room that is deleted later, so that the home screen is left with a tab that no
  // longer exists.
  await page.getByRole('tab', { name: '厨房' }).tap()
  await tap(page, '我的', '家庭管理', '林家', '房间管理', '添加房间')
  await enter(page, '车库')
  await expect(row(page, '车库')).toBeVisible()
  await button(page, '排序').tap()
  await button(page, '删除厨房').tap()
  await button(page, '确定').tap()
  await expect(button(page, '删除未分配')).toBeVisible()
  const names = ['客厅', '主卧', '书房', '玄关', '阳台', '车库', '未分配']
  expect(family.rooms.map(({ roomName }) => roomName)).toEqual(names)
  // The new room came seventh and keeps that number. Deleting 厨房 moves it to index 5 but doesn't
  // renumber the rest.
  expect(family.rooms[5]!.sortOrder).toBe(7)

  // The words name the screens being left, one step back for each; the button for the home screen
  // is reached only after all four.
  for (const _ of ['order', 'rooms', 'family', 'families']) await leave(page)
  await button(page, '首页').tap()
  await expect(page.getByRole('tab')).toHaveText(['所有设备', ...names])
  await expect(page.getByRole('tab', { selected: true })).toHaveText('所有设备')
})

test('the chosen tab is in sight after the room of the one before was deleted', async ({ openApp }) => {
  const page = await openApp(homeApp)
  // The last of the rooms, so its tab stands at the far end of the bar, while the one chosen after
  // the deletion stands at the very start.
  await page.getByRole('tab', { name: '阳台' }).tap()
  await expect(card(page, '阳台晾衣架')).toBeVisible()
  await tap(page, '我的', '家庭管理', '林家', '房间管理')
  await button(page, '排序').tap()
  await button(page, '删除阳台').tap()
  await button(page, '确定').tap()
  await expect(button(page, '删除未分配')).toBeVisible()
  for (const _ of ['order', 'rooms', 'family', 'families']) await leave(page)
  await button(page, '首页').tap()
  const chosen = page.getByRole('tab', { selected: true })
  await expect(chosen).toHaveText('所有设备')
  // Being selected isn't enough: nine tenths of the tab must be inside the visible area, so a bar
  // that stays scrolled to its end fails here.
  await expect(chosen).toBeInViewport({ ratio: 0.9 })
})

test('a member is removed from the family', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  await tap(page, '我的', '家庭管理', '林家', '周宁', '移除成员')
  await expect(page.getByText('是否移除成员')).toBeVisible()
  await button(page, '确定').tap()
  await expect(row(page, '林晓')).toBeVisible()
  await expect(row(page, '周宁')).toHaveCount(0)
  // `toMatchObject` ignores further fields of a member but not further members, so this also
  // proves that nobody else is left.
  expect(local.home.world.families[0]!.members).toMatchObject([{ user: 'owner' }])
})

test('an alarm is confirmed, all messages of a tab are read, and one kind is switched off', async ({
  openApp,
  local,
}) => {
  const { notifications, users } = local.home.world
  const page = await openApp(homeApp)
  // Recording starts before the first tap, so the lists hold what is sent from here on.
  const reads = bodiesOf(page, 'POST', '/update/user/read/status')
  const settings = bodiesOf(page, 'PUT', '/user/setting')
  await tap(page, '我的', '消息管理', '阳台检测到漏水', '确定')
  await page.getByRole('tab', { name: '告警' }).tap()
  expect(notifications[1]!.notifyStatus).toBe('warn_confirm')
  await expect(shown(page).getByLabel('未读').first()).toBeVisible()
  await button(page, '编辑').tap()
  await button(page, '全部已读').tap()
  await expect(page.getByText('全部已读成功')).toBeVisible()
  await expect(shown(page).getByLabel('未读')).toHaveCount(0)
  // One entry only: confirming the single alarm sends nothing to this path, and marking all as
  // read is limited to the kind of the open tab.
  expect(reads).toEqual([{ notificationType: 'warn_message', userId: users[0]!.userId }])

  await button(page, '设置').tap()
  await page.getByRole('switch', { name: '家庭' }).tap()
  await expect(page.getByRole('switch', { name: '家庭' })).not.toBeChecked()
  // Polled, as the switch may move before its request is out. Only the changed setting is sent,
  // not the whole set.
  await expect.poll(() => settings).toEqual([{ homeMessage: false }])
})
