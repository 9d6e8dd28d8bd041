/*
 * Follows device groups through their life: made from lamps, switched with and without the cloud,
 * renamed, emptied, filled, moved and dissolved. The tests act on the page and then read the
 * members' points or the group records in the local world, or change the world and wait for the
 * page to follow. Several install a fake clock before the app opens, so the page's timers move on
 * only as the test lets them. Others count or hold requests, or make them fail, to pin down what
 * the page shows while a group's record or the user's role is unknown.
 */
import type { Page } from '@playwright/test'
import { addGroup } from '../../local/home/tables/seed'
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { button, card, holdAnswers, leave, openMore, row, tap } from './steps'

const dialog = (page: Page) => page.getByRole('dialog').last()

test('three lamps become a group that switches them all, in the cloud and at home, and part again', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const lamps = world.devices
    .filter(({ component, productId }) => component === 'dimmerswitch-page' && productId)
    .slice(0, 3)
  // Reads the points anew at each call, which is what lets the polls below see a change.
  const states = () => lamps.map(({ points }) => points[0]!.value)
  lamps.forEach(lamp => world.change(lamp, { 1: false }))
  // Installed before the app opens, so that the timers the page sets at its start are under the
  // test's control too.
  await page.clock.install()
  await openApp(homeApp)

  await card(page, lamps[0]!.deviceName).tap()
  await shown(page).locator('.cus-nav-bar .right').tap()
  await shown(page).getByText('创建群组').tap()
  await button(page, `添加${lamps[1]!.deviceName}`).tap()
  await shown(page).getByAltText('如何使用群组').tap()
  await button(page, '返回').tap()
  await button(page, `添加${lamps[2]!.deviceName}`).tap()
  // The half-made group has to outlive a trip to the background: saving comes after it and needs
  // the lamps chosen before.
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await button(page, '保存').tap()
  await dialog(page).getByRole('textbox').fill('三盏灯')
  await dialog(page).getByText('确定').tap()

  await card(page, '三盏灯').tap()
  const power = shown(page).getByRole('switch', { name: '主灯' })
  await power.tap()
  // The page's clock passes only through such calls; 300 ms let the timers that follow a tap run
  // out.
  await page.clock.runFor(300)
  await expect.poll(states).toEqual([true, true, true])
  await expect(power).toBeChecked()

  local.faults.set({ cloudGone: true })
  // Forty seconds on the page's clock give it time to notice that the cloud is gone. The tap after
  // that must still reach all three lamps.
  await page.clock.runFor(40000)
  await power.tap()
  await page.clock.runFor(300)
  await expect.poll(states).toEqual([false, false, false])
  await expect(power).not.toBeChecked()
  // One lamp is turned on behind the page's back. The group's switch must then read as on,
  // although the two other lamps stay off.
  world.change(lamps[0]!, { 1: true })
  local.faults.clear()
  // The wait for the response starts together with the clock, since the request is sent while
  // those six seconds pass. Awaiting one after the other could miss it or wait for good.
  await Promise.all([page.waitForResponse('**/app/appcheck'), page.clock.runFor(6000)])
  await expect(power).toBeChecked()

  await button(page, '返回').tap()
  await expect(page.getByRole('tab', { name: '客厅' })).toBeVisible()
  await card(page, lamps[2]!.deviceName).tap()
  // The third lamp was not touched since the group went off, so its own page shows off while the
  // group shows on.
  await expect(shown(page).getByRole('switch', { name: '主灯' })).not.toBeChecked()
  await button(page, '返回').tap()

  await card(page, '三盏灯').tap()
  await button(page, '主灯').tap()
  await dialog(page).getByRole('textbox').fill('一起')
  await dialog(page).getByText('确定').tap()
  await expect(shown(page).getByRole('switch', { name: '一起' })).toBeVisible()
  await shown(page).locator('.cus-nav-bar .right').tap()
  await shown(page).getByText('群组设备').tap()
  await button(page, `移除${lamps[2]!.deviceName}`).tap()
  await button(page, '保存').tap()
  // The name typed before belongs to the switch, so the group is still found under its first name.
  // Three members less the removed one leave two.
  await expect
    .poll(() => world.groups.find(({ deviceName }) => deviceName === '三盏灯')?.memberIds)
    .toHaveLength(2)

  await card(page, '三盏灯').tap()
  await shown(page).locator('.cus-nav-bar .right').tap()
  await button(page, '解散群组').tap()
  await dialog(page).getByText('确定').tap()
  await expect(card(page, lamps[0]!.deviceName)).toBeVisible()
  await expect(card(page, '三盏灯')).toHaveCount(0)
  forgiveConnections(problems)
})

test('curtains that move as one are followed until they rest, and get their direction once more', async ({
  page,
  openApp,
  local,
}) => {
  const { world } = local.home
  addGroup(world, '两幅窗帘', 'curtain-page')
  const group = world.groups.at(-1)!
  const [first] = group.memberIds.map(id => world.device(id)!)
  world.change(first!, { 1: 1, 2: 0 })
  // Answers in waiting: each question takes the first position, and once the list is empty the
  // curtain stands at 90.
  const positions = [0, 0]
  let questions = 0
  await page.route('**/device/v1/group/control/list', async route => {
    questions++
    // The world changes before the request goes on, so the answer to this very question carries
    // the new position.
    world.change(first!, { 2: positions.shift() ?? 90 })
    await route.continue()
  })
  await page.clock.install()
  await openApp(homeApp, { page: `pages/group-page/group-detail?virtualGroupId=${group.deviceId}` })
  const position = shown(page)
    .getByText(/当前开度/)
    .first()
  await expect(position).toContainText('0%')
  // Replaces what is left of the two zeros, so the coming questions find 30, 60 and then 90, like
  // a curtain on its way to rest.
  positions.splice(0, 2, 30, 60)
  await shown(page).getByText('暂停').first().tap()
  // Each round lets 2.5 seconds pass on the page's clock and then looks for 300 ms of real time.
  // Rounds repeat until the curtain has come to its last position, however many questions that
  // takes.
  await expect(async () => {
    await page.clock.runFor(2500)
    await expect(position).toContainText('90%', { timeout: 300 })
  }).toPass()

  // Another command is sent and answered right before the app is hidden, so there is a movement to
  // follow at that moment.
  await Promise.all([
    page.waitForResponse('**/device/v1/group/control'),
    shown(page).getByText('暂停').first().tap(),
  ])
  await local.phone.showApplication(false)
  // Counting starts again only once the app is hidden; ten seconds on the page's clock must then
  // pass without a question.
  questions = 0
  await page.clock.runFor(10_000)
  expect(questions).toBe(0)
  await local.phone.showApplication(true)

  await shown(page).getByText('设置').tap()
  await row(page, '电机转向').tap()
  // Left without await until the tap is done: the listener has to stand before the request goes
  // out.
  const command = page.waitForRequest('**/device/v1/group/control')
  await button(page, '正向').tap()
  expect((await command).postDataJSON().dpControls).toEqual({ 8: 0 })
})

test('a group without devices says so once', async ({ page, openApp, local }) => {
  const group = local.home.world.groups[0]!
  await page.clock.install()
  await openApp(homeApp)
  // The phone knows it with its devices.
  await card(page, group.deviceName).tap()
  await expect(shown(page).getByRole('switch').first()).toBeVisible()
  await button(page, '返回').tap()
  // Emptied only after the first visit, so what the phone remembers and what the cloud knows now
  // differ.
  group.memberIds = []
  await card(page, group.deviceName).tap()
  await expect(dialog(page)).toContainText('该群组中无设备')
  let questions = 0
  // Counts from here on, after the dialog has come up, so the questions that led to it are left
  // out.
  await page.route('**/device/v1/group/control/list', route => {
    questions++
    return route.continue()
  })
  // A tap beside the dialog closes it. The page stays open below, and it must not take up its
  // questions again in the ten seconds that follow.
  await page.touchscreen.tap(10, 700)
  await expect(dialog(page)).toBeHidden()
  await page.clock.runFor(10_000)
  await button(page, '返回').tap()
  await expect(card(page, group.deviceName)).toBeVisible()
  expect(questions).toBe(0)
})

test('a group without devices can be dissolved as soon as the user’s role is known', async ({
  page,
  openApp,
  local,
}) => {
  const group = local.home.world.groups[0]!
  group.memberIds = []
  // The role's answer is held until tellRole is called, so the page first has to show the empty
  // group without it.
  const tellRole = await holdAnswers(page, '**/space/v1/member/space/role?*')
  await openApp(homeApp)
  await card(page, group.deviceName).tap()
  await expect(shown(page).getByText('该群组中无设备')).toBeVisible()
  tellRole()
  await button(page, '解散群组').tap()
  await expect(card(page, '客厅开关')).toBeVisible()
  expect(local.home.world.groups).not.toContain(group)
})

test('a group that was filled shows its devices, also if its record can’t be had', async ({
  openApp,
  local,
  problems,
}) => {
  const group = local.home.world.groups[0]!
  group.memberIds = []
  const page = await openApp(homeApp)
  await card(page, group.deviceName).tap()
  await button(page, '管理群组').tap()
  // The locator is resolved anew for each tap, so the second tap goes to whichever add button is
  // first by then.
  for (const _ of ['first', 'second']) await shown(page).getByRole('button', { name: '添加' }).first().tap()
  // Set up before saving, as the request may be answered before the next line runs. The group is
  // reopened only after the home screen has the new details.
  const isKnownAtHome = page.waitForResponse('**/device/v1/list/device/group/detail')
  await button(page, '保存').tap()
  await isKnownAtHome

  local.faults.add({ path: 'group/control/list', status: 500, times: 1 })
  await card(page, group.deviceName).tap()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  await expect(shown(page).getByRole('switch')).toBeVisible()
  await expect(button(page, '解散群组')).toHaveCount(0)
  // The failed answer was wanted here. The array is emptied in place, because the fixture that
  // handed it over holds the same one.
  problems.length = 0
})

test('a group isn’t offered for dissolving while its record can’t be had', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const group = local.home.world.groups[0]!
  group.memberIds = []
  // Fails once only, so the refresh further down gets a real answer and the button to dissolve can
  // appear.
  local.faults.add({ path: 'group/control/list', status: 500, times: 1 })
  const isKnownAtHome = page.waitForResponse('**/device/v1/list/device/group/detail')
  await openApp(homeApp)
  await isKnownAtHome
  await card(page, group.deviceName).tap()
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  await expect(button(page, '解散群组')).toHaveCount(0)
  await shown(page).getByRole('button', { name: '刷新' }).tap()
  await expect(button(page, '解散群组')).toBeVisible()
  problems.length = 0
})

test('a group moves to another room', async ({ openApp, local }) => {
  const { groups, families } = local.home.world
  const page = await openApp(homeApp)
  await card(page, '全屋开关').tap()
  await openMore(page)
  await row(page, '全屋开关').tap()
  await tap(page, '位置', '书房')
  await tap(page, '确认')
  await expect(row(page, '位置')).toContainText('书房')
  expect(groups[0]!.roomId).toBe(families[0]!.rooms[2]!.roomId)
  // Three pages were opened on the way in, so three steps lead back to the home screen.
  for (const _ of ['basics', 'more', 'group']) await leave(page)
  await page.getByRole('tab', { name: '书房' }).tap()
  await expect(card(page, '全屋开关')).toBeVisible()
})

/** Every panel that groups can have → a text that only it shows. */
const panels = {
  'canelswitch-page': '全关',
  'curtain-page': '开窗',
  'sceneswitch-page': '按键1',
  'curtainmotor-page': '当前开度｜',
  'smokealarm-page': '电池电量',
  'doorcontact-page': '"开"',
  'emergencybutton-page': '"低"',
  'waterimmersion-page': '电池电量',
  'gas-page': '告警管理',
  'humanmotion-page': '检测有人移动',
  'humanpresence-page': '感应记录',
  'dimmerswitch-page': '亮度值',
  'multifunction-page': '开关1',
}

test('every panel that groups can have opens for a group', async ({ openApp, local }) => {
  const { world } = local.home
  // One group for each panel, named after its component, so the loop below can find its card by
  // text.
  for (const component of Object.keys(panels)) addGroup(world, `群组${component}`, component)
  // The states are set before the app opens, so the panels find them at their first look.
  world.change(world.device('走廊人体感应')!, { 1: 0 })
  world.change(world.device('入户门磁')!, { 1: true })
  world.change(world.device('卧室紧急按钮')!, { 3: 8 })
  const page = await openApp(homeApp)
  for (const [component, text] of Object.entries(panels)) {
    // A step of its own puts the component's name into the report when its panel fails.
    await test.step(component, async () => {
      await page.getByText(`群组${component}`, { exact: true }).tap()
      // Quotes inside a text matter to the text selector: "开" in quotes has to be the whole text,
      // while 全关 without them may be part of a longer one.
      await shown(page).locator(`text=${text}`).first().waitFor()
      await button(page, '返回').tap()
    })
  }
})
