/*
 * Follows the road between panel and device in both directions: a tap has to end in the device's
 * points, a report has to end on the page. The tests disturb it with `local.faults`, by holding an
 * answer back, or by leaving the page half-way, and then ask whether the page still tells the
 * truth. `reportTopics` has one entry while the panel listens to its device and none after the
 * panel was left, which tells a test when a report can arrive.
 */
import type { Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { expect, forgiveConnections, homeApp, test } from '../fixtures'
import { card, commandsOf, leave, reportTopics } from './steps'

/**
 * The `!` only quiets the type checker: a name that isn't in the world fails at the first use of
 * the result.
 */
const deviceOf = (local: Local, name: string) => local.home.world.device(name)!

const channel = (page: Page, name: string) => page.getByRole('switch', { name })

test('a switch is found, switched, and followed when somebody else switches it', async ({
  openApp,
  local,
}) => {
  const device = deviceOf(local, '客厅开关')
  local.home.world.change(device, { 1: true, 2: false, 3: false })
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await expect(channel(page, '开关1')).toBeChecked()

  // The change below is made only once the page listens, so that it must arrive as a report.
  await expect.poll(() => reportTopics(local, device)).toHaveLength(1)
  local.home.world.change(device, { 1: false })
  await expect(channel(page, '开关1')).not.toBeChecked()

  await channel(page, '开关2').tap()
  await expect(channel(page, '开关2')).toBeChecked()
  // Read from the device itself: the first value comes from the other person's change, the second
  // from the tap.
  await expect.poll(() => device.points.slice(0, 3).map(point => point.value)).toEqual([false, true, false])
})

test('what a device reports while its record is on its way is not lost', async ({ openApp, local }) => {
  const device = deviceOf(local, '客厅开关')
  local.home.world.change(device, { 1: false })
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await expect(channel(page, '开关1')).not.toBeChecked()
  await leave(page)
  // The first visit must have stopped listening; otherwise the topic awaited in the route below
  // could be a leftover from it.
  await expect.poll(() => reportTopics(local, device)).toEqual([])
  await page.route(`**/device/detail/${device.deviceId}`, async route => {
    // The record is fetched while the channel is still off, and then held. The device reports on,
    // the page shows it, and only then does the old record arrive. Fetched after the change, it
    // would say on as well and prove nothing.
    const response = await route.fetch()
    await expect.poll(() => reportTopics(local, device)).toHaveLength(1)
    local.home.world.change(device, { 1: true })
    await expect(channel(page, '开关1')).toBeChecked()
    await route.fulfill({ response })
  })
  await card(page, '客厅开关').tap()
  await page.waitForResponse('**/firmware/list?*')
  await expect(channel(page, '开关1')).toBeChecked()
  // The record is read once more.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('changes of a channel merge, another one hurries them, and leaving does too', async ({
  openApp,
  local,
}) => {
  const device = deviceOf(local, '客厅开关')
  local.home.world.change(device, { 1: false, 2: false, 3: false })
  const page = await openApp(homeApp)
  const commands = commandsOf(page)
  await card(page, '客厅开关').tap()
  await channel(page, '开关1').tap()
  await channel(page, '开关1').tap()
  await channel(page, '开关1').tap()
  // Three taps lead from off to on, off and on again, and wait as one change. Touching another
  // channel sends that change at once, while the new one begins to wait itself.
  await channel(page, '开关2').tap()
  await expect.poll(() => commands).toEqual([{ 1: true }])
  // Leaving must send what is still waiting, here `{ 2: true }`, instead of dropping it with the
  // page.
  await leave(page)
  await expect.poll(() => commands).toEqual([{ 1: true }, { 2: true }])
  await expect.poll(() => device.points.slice(0, 3).map(point => point.value)).toEqual([true, true, false])
})

test('a refused command is told, and the panel goes back to the truth', async ({
  openApp,
  local,
  problems,
}) => {
  const device = deviceOf(local, '客厅开关')
  local.home.world.change(device, { 1: false })
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  local.faults.add({ path: '/device/v1/device/control', status: 500, times: 1 })
  await channel(page, '开关1').tap()
  // The switch turns before the answer is there. This has to be seen first, or the last check
  // could pass without any going back.
  await expect(channel(page, '开关1')).toBeChecked()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  await expect(channel(page, '开关1')).not.toBeChecked()
  expect(problems.splice(0)).toHaveLength(1)
})

test('an answer that comes late shows nothing on the next page', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  const { deviceId } = deviceOf(local, '客厅开关')
  await expect(card(page, '客厅开关')).toBeVisible()
  local.faults.add({ path: `/device/detail/${deviceId}`, delay: 1200, times: 1 })
  await card(page, '客厅开关').tap()
  // The answer is held for 1200, so the wait can still begin after the tap. Awaiting it only once
  // the other panel is open puts the late answer on the wrong page.
  const late = page.waitForResponse(response => response.url().endsWith(deviceId))
  await leave(page)
  await card(page, '客厅空调').tap()
  await late
  await expect(page.getByRole('heading', { name: '客厅空调' })).toBeVisible()
  await expect(page.getByText('温度设置')).toBeVisible()
  await expect(channel(page, '开关1')).toHaveCount(0)
})

test('a late list of one room never shows under another', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  // This has to be the room behind the tab 客厅, since only its list is delayed; that of 主卧
  // overtakes it.
  const roomId = local.home.world.families[0]!.rooms[0]!.roomId
  local.faults.add({ path: `roomId=${roomId}`, delay: 800, times: 1 })
  const late = page.waitForResponse(response => response.url().includes(`roomId=${roomId}`))
  await page.getByRole('tab', { name: '客厅' }).tap()
  await page.getByRole('tab', { name: '主卧' }).tap()
  await late
  await expect(page.getByText('主卧多功能面板')).toBeVisible()
  await expect(card(page, '客厅开关')).toHaveCount(0)
})

test('with the cloud gone the same switch works over the home network', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const device = deviceOf(local, '客厅开关')
  local.home.world.change(device, { 1: false, 2: false, 3: false })
  // Installed before the app opens, so that the app's own timers obey `runFor`.
  await page.clock.install()
  await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await expect(channel(page, '开关1')).not.toBeChecked()

  local.faults.set({ cloudGone: true })
  // Gives the app 30 seconds of its own time to notice that the cloud is gone.
  await page.clock.runFor(30000)
  // Recording begins only here. The list must stay empty although the device changes, which shows
  // that the tap took another way than the usual command.
  const commands = commandsOf(page)
  await channel(page, '开关1').tap()
  await expect.poll(() => device.points[0]!.value).toBe(true)
  local.home.world.change(device, { 2: true })
  // Without the cloud, a change made at the device has to show within 7 seconds of app time.
  await page.clock.runFor(7000)
  await expect(channel(page, '开关2')).toBeChecked()
  expect(commands).toEqual([])

  local.faults.clear()
  await page.clock.runFor(10000)
  await leave(page)
  await expect(page.getByRole('tab', { name: '客厅' })).toBeVisible()
  forgiveConnections(problems)
})
