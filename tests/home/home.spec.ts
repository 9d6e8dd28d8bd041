/*
 * Checks what the home screen shows and what it asks the cloud for. Changes in the local world
 * reach the page through topics it subscribes to, so tests that rely on them first wait for the
 * subscriptions. Others switch between families, fail or hold back answers, or start the app again
 * without the cloud, and check that rights, rooms and devices of one family do not linger in
 * another. Requests are recorded from a chosen moment, which lets a test count just those that one
 * action causes.
 */
import type { Page } from '@playwright/test'
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { button, card, holdAnswers, leave } from './steps'

async function changeFamily(page: Page, from: string, to: string) {
  // The button bears the name of the family on screen, so `from` has to be the current one or the
  // tap waits in vain.
  await page.getByRole('button', { name: from, exact: true }).tap()
  await page.getByRole('button', { name: to, exact: true }).tap()
}

/** The last parts of the paths that the page asks the cloud for, as they come. */
function requestsOf(page: Page) {
  const paths: string[] = []
  // Keeps two segments and drops the query: a path that ends in /device/group/list becomes
  // group/list. The array goes on filling after it is returned, so it can be polled.
  page.on('request', request => paths.push(new URL(request.url()).pathname.split('/').slice(-2).join('/')))
  return paths
}

test('cards follow their devices; coming back costs one question', async ({ openApp, local }) => {
  const { world } = local.home
  const lamp = world.device('客厅调光灯')!
  const page = await openApp(homeApp)
  await expect(card(page, '客厅调光灯')).toContainText('在线')
  // More than five topics on one connection show that the page listens to its devices. A change
  // made earlier could go by unheard.
  await expect.poll(() => [...world.subscriptions.values()].some(topics => topics.size > 5)).toBe(true)
  world.setOnline(lamp, false)
  await expect(card(page, '客厅调光灯')).toContainText('离线')

  await card(page, '客厅开关').tap()
  await expect(page.getByText('全开')).toBeVisible()
  world.setOnline(lamp, true)
  // Starts while the device's page is open, so only what the way back costs is recorded: the short
  // id/list, and not the whole group/list.
  const requests = requestsOf(page)
  await leave(page)
  await expect.poll(() => requests).toContain('id/list')
  await expect(card(page, '客厅调光灯')).toContainText('在线')
  expect(requests).not.toContain('group/list')
})

test('many changes of the device list cause one reload', async ({ openApp, local }) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await expect.poll(() => [...world.subscriptions.values()].some(topics => topics.size > 5)).toBe(true)
  // The lists loaded at the start have to be through before recording begins, or they would be
  // counted as reloads.
  await page.waitForLoadState('networkidle')
  const requests = requestsOf(page)
  for (const deviceName of ['加装1', '加装2', '加装3'])
    world.addDevice({ ...world.device('客厅开关')!, deviceId: world.newId(), deviceName })
  // The last of the three must be there before counting. With it on the page, the single
  // group/list has brought the additions.
  await expect(card(page, '加装3')).toBeAttached()
  expect(requests.filter(path => path === 'group/list')).toHaveLength(1)
})

test('what is added while a room is on screen changes its state there', async ({ openApp, local }) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  await page.getByRole('tab', { name: '主卧' }).tap()
  await expect(card(page, '主卧多功能面板')).toBeVisible()
  const { roomId, spaceId } = world.device('主卧多功能面板')!
  // The topics of all connections in one list, read anew at each poll.
  const topics = () => [...world.subscriptions.values()].flatMap(client => [...client])
  // From then on the page hears what happens in the family.
  await expect.poll(topics).toContainEqual(expect.stringContaining(`${spaceId}/device/list/change`))
  // The room is taken from the panel on screen, so the new card belongs on the tab that is open.
  const added = { ...world.device('多模网关')!, deviceId: world.newId(), deviceName: '新网关', roomId }
  world.addDevice(added)
  await expect(card(page, '新网关')).toContainText('在线')
  // The new device needs a subscription of its own, and going offline has to wait for it.
  await expect.poll(topics).toContainEqual(expect.stringContaining(added.deviceId))
  world.setOnline(added, false)
  await expect(card(page, '新网关')).toContainText('离线')
})

test('another family brings its own rights, rooms and devices, even when half of the answers fail', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(homeApp, { user: 'member' })
  await expect(card(page, '客厅开关')).toBeVisible()
  // A member has no button for adding in the first family but has one in the second, so its
  // presence tells whose rights are in force.
  await expect(page.getByRole('button', { name: '添加' })).toHaveCount(0)

  await changeFamily(page, '林家', '父母家')
  await expect(card(page, '父母客厅开关')).toBeVisible()
  await expect(card(page, '客厅调光灯')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '添加' })).toBeVisible()

  // Role and rooms fail on the way back while the devices still arrive. The button gained in the
  // other family has to go even though no role came, and no tab of its rooms may stay.
  local.faults.add({ path: '/space/v1/member/space/role', status: 500 })
  local.faults.add({ path: '/space/v1/room/list', status: 500 })
  await changeFamily(page, '父母家', '林家')
  await expect(card(page, '客厅调光灯')).toBeVisible()
  await expect(page.getByRole('button', { name: '添加' })).toHaveCount(0)
  await expect(page.getByRole('tab')).toHaveCount(0)
  // Takes the problems out and counts them in one go: one for each of the two failing requests.
  expect(problems.splice(0)).toHaveLength(2)
})

test('a list that fails can be asked for again', async ({ openApp, local, problems }) => {
  // A new connection to the broker would have the list asked for by itself.
  local.faults.set({ brokerRefuses: true })
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await page.waitForLoadState('networkidle')
  // Only one answer fails, so the tap on the refresh button gets the list.
  local.faults.add({ path: '/device/group/list', status: 504, times: 1 })
  await page.getByRole('tab', { name: '主卧' }).tap()
  await page.getByRole('button', { name: '刷新' }).tap()
  await expect(card(page, '主卧多功能面板')).toBeVisible()
  forgiveConnections(problems)
})

test('a family without devices offers to add one', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await changeFamily(page, '林家', '新房')
  await page.getByRole('button', { name: '添加设备' }).tap()
  await expect(card(page, '新开关')).toBeVisible()
})

test('the scanner needs the camera, and a lasting refusal leads to the settings', async ({ openApp }) => {
  // With the permission blocked for good, the page has to explain this, as asking again would lead
  // nowhere.
  const page = await openApp(homeApp, { permissions: 'blocked' })
  await page.getByRole('button', { name: '添加' }).tap()
  await page.getByText('扫一扫').tap()
  await expect(page.getByText('你已禁止授权Zanvo智能相机权限')).toBeVisible()
})

test('a family chosen on the scene tab is the one at home too, with the rights at its devices', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await page.getByRole('button', { name: '场景', exact: true }).tap()
  // Set without a number of times, so it keeps failing until the faults are cleared: both the
  // scene tab and the home screen run into it.
  local.faults.add({ path: '/device/group/list', status: 504 })
  // A function, because one wait ends with one response and two refusals are awaited.
  const isRefused = () => page.waitForResponse('**/device/group/list?*')
  await Promise.all([isRefused(), changeFamily(page, '林家', '父母家')])
  // The home screen asks once more by itself.
  await Promise.all([isRefused(), button(page, '首页').tap()])
  await expect(button(page, '父母家')).toBeVisible()
  await expect(button(page, '刷新')).toBeVisible()
  await expect(page.locator('.device-card')).toHaveCount(0)

  local.faults.clear()
  // The button may go just before the tap, as the home screen asks by itself, too.
  await Promise.race([button(page, '刷新').tap(), card(page, '父母客厅开关').waitFor()])
  await card(page, '父母客厅开关').tap()
  await shown(page).locator('.cus-nav-bar .right button').tap()
  await expect(page.getByText('移除设备')).toBeVisible()
  forgiveConnections(problems)
})

test('a scene that is tapped before the role in its family is known opens as soon as it is', async ({
  openApp,
}) => {
  const page = await openApp(homeApp)
  await changeFamily(page, '林家', '父母家')
  await expect(card(page, '父母客厅开关')).toBeVisible()
  await button(page, '场景').tap()
  // Put in place after the other family has loaded, so it is the role asked for by the next change
  // of family that is held back.
  const tellRole = await holdAnswers(page, '**/space/v1/member/space/role?*')
  await changeFamily(page, '父母家', '林家')
  await shown(page).getByText('回家', { exact: true }).tap()
  await expect(page.getByRole('progressbar')).toBeVisible()
  tellRole()
  await expect(shown(page).getByText('编辑场景')).toBeVisible()
})

test('a list of scenes that was asked for before an automation was switched doesn’t undo it', async ({
  page,
  openApp,
}) => {
  const path = '**/scene/v1/list?*'
  // With 1 as the limit, the first list is held while a later one is answered, which the wait
  // further down depends on.
  const tellScenes = await holdAnswers(page, path, 1)
  const isAsked = page.waitForRequest(path)
  await openApp(homeApp)
  const request = await isAsked
  await button(page, '场景').tap()
  const automation = shown(page).getByRole('switch', { name: '开门亮灯' })
  await automation.tap()
  await expect(page.getByText('禁用成功')).toBeVisible()
  // The newer list is in before the old one is let go, so the stale answer comes last and would
  // win if the page simply took it.
  await page.waitForResponse(path)
  tellScenes()
  // Waits until the whole body has arrived. The short pause after it gives the page time to act on
  // the old list; without it the check could pass too early.
  await (await request.response())!.finished()
  await page.waitForTimeout(100)
  await expect(automation).not.toBeChecked()
})

test('the last device of a family, once removed, is gone at the next start', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const { spaceId } = world.device('父母客厅开关')!
  const [last, ...others] = world.devices.filter(device => device.spaceId === spaceId)
  // One device is left in the family, so removing it later takes the list from one to none.
  others.forEach(device => world.removeDevice(device))
  await openApp(homeApp)
  await changeFamily(page, '林家', '父母家')
  await expect(card(page, last!.deviceName)).toBeVisible()
  world.removeDevice(last!)
  await page.reload()
  await expect(page.getByText('暂无设备')).toBeVisible()
  await local.phone.showApplication(false)
  // The second start gets no answers, so it shows what the page has kept. The removed device must
  // not come back from there.
  local.faults.add({ path: '/', drop: true })
  await openApp(homeApp)
  await expect(button(page, '父母家')).toBeVisible()
  await expect(button(page, '刷新')).toBeVisible()
  await expect(page.locator('.device-card')).toHaveCount(0)
  problems.length = 0
})

test('with the cloud gone or slow at the start, the last home stands there with its chosen room', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  await openApp(homeApp)
  await page.getByRole('tab', { name: '主卧' }).tap()
  await expect(card(page, '主卧多功能面板')).toBeVisible()
  await local.phone.showApplication(false)
  // The choice of the tab has to be in storage before the app starts again, since the next starts
  // can learn it from nowhere else.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('currTabActive')
  for (const fault of [{ delay: 60_000 }, { drop: true }]) {
    // Replaces the list instead of adding to it, so the second round drops requests without the
    // delay of the first.
    local.faults.list = [{ path: '/', ...fault }]
    await openApp(homeApp)
    await expect(card(page, '主卧多功能面板')).toBeVisible()
    await expect(page.getByRole('tab', { selected: true })).toHaveText('主卧')
    await expect(button(page, '林家')).toBeVisible()
  }
  problems.length = 0
})
