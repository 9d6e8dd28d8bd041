/*
 * Runs the home app in a browser against a simulated home and breaks something on purpose:
 * commands that get lost, requests that are refused, scripts that don't load. Faults come from two
 * places, the server's list in `local.faults` and routes set on the page itself. The moment a
 * fault is set matters, because whatever was loaded before it has still succeeded. After the fault
 * the tests look at what the user sees: a message, and the last state known to be true or a way to
 * try again.
 */
import type { Page } from '@playwright/test'
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { card, leave, reportTopics } from './steps'

const failureText = '系统异常，请稍后再试'

const channel = (page: Page) => page.getByRole('switch', { name: '开关1' })

/** What goes wrong here on purpose is also logged. */
test.afterEach(({ problems }) => forgiveConnections(problems))

test('a command that is lost leaves the last confirmed state, also when the page is opened again', async ({
  page,
  openApp,
  local,
}) => {
  local.home.world.change(local.home.world.device('客厅开关')!, { 1: false })
  await openApp(homeApp, { network: '4g' })
  await page.waitForResponse('**/list/device/group/detail')
  await card(page, '客厅开关').tap()
  await page.waitForResponse('**/firmware/list?*')

  local.faults.set({ cloudGone: true })
  await channel(page).tap()
  // The switch turns on before anything has confirmed it and then falls back. Without this check
  // the next one could pass before the tap had any effect, as the switch started out off.
  await expect(channel(page)).toBeChecked()
  await expect(channel(page)).not.toBeChecked()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await leave(page)
  await card(page, '客厅开关').tap()
  await expect(channel(page)).not.toBeChecked()
})

test('so does one that no gateway takes', async ({ page, openApp, local }) => {
  local.home.world.change(local.home.world.device('客厅开关')!, { 1: false })
  // Has to come before the app is opened, so that the timers the app starts are the ones `runFor`
  // moves.
  await page.clock.install()
  await openApp(homeApp)
  await page.waitForResponse('**/list/device/group/detail')
  await card(page, '客厅开关').tap()
  await expect(channel(page)).not.toBeChecked()
  local.faults.set({ cloudGone: true })
  // These thirty seconds pass with the cloud gone but the gateways still there. They are taken
  // away only afterwards, so the command finds neither way open.
  await page.clock.runFor(30000)
  local.phone.lan.gateways = []

  await channel(page).tap()
  await expect(channel(page)).toBeChecked()
  await page.clock.runFor(1000)
  await expect(page.getByText('网络异常，请稍后再试')).toBeVisible()
  await expect(channel(page)).not.toBeChecked()
  await leave(page)
  await card(page, '客厅开关').tap()
  await expect(channel(page)).not.toBeChecked()
})

test('the slider of a motor that refuses to move goes back to where the motor is', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const motor = world.devices.find(({ productId }) => productId === '0ZVCT000030X')!
  world.change(motor, { 2: 30, 3: 30 })
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${motor.deviceId}` })
  const slider = page.getByRole('slider')
  await expect(slider).toHaveAttribute('aria-valuenow', '70')
  local.faults.add({ path: '/device/v1/device/control', status: 500, times: 1 })
  const { x, y, width } = (await page.locator('.van-slider').boundingBox())!
  // The slider shows 100 minus the motor's value, so 30 reads as 70. A tap at nine tenths of the
  // width gives 90, and the single refused request brings back 70.
  await page.touchscreen.tap(x + width * 0.9, y)
  await expect(slider).toHaveAttribute('aria-valuenow', '90')
  await expect(page.getByText(failureText)).toBeVisible()
  await expect(slider).toHaveAttribute('aria-valuenow', '70')
})

test('a gateway that can’t be loaded shows what the phone knows of it, or offers another try', async ({
  page,
  openApp,
  local,
}) => {
  const { deviceId } = local.home.world.device('多模网关')!
  const isLost = { path: `/device/detail/${deviceId}`, status: 500 }
  local.faults.add(isLost)
  await openApp(homeApp, { page: `pages/detail/getway-detail?deviceId=${deviceId}` })
  await expect(page.getByText('加载失败')).toBeVisible()
  // Until the broker is there the page asks by itself; then only the user does.
  await expect.poll(local.home.broker.clients).toHaveLength(1)
  await page.waitForTimeout(1000)
  // Removed only after the page has stopped asking by itself, so that the content below is owed to
  // the tap.
  local.faults.remove(isLost)
  await page.getByText('刷新').tap()
  await expect(page.getByText('已添加设备')).toBeVisible()

  await leave(page)
  local.faults.add(isLost)
  await card(page, '多模网关').tap()
  await expect(page.getByText(failureText)).toBeVisible()
  await expect(page.getByText('已添加设备')).toBeVisible()
})

test('a panel that the catalogue names late hears its device', async ({ page, openApp, local }) => {
  const device = local.home.world.device('厨房插座')!
  local.home.world.change(device, { 1: false })
  // Does nothing until the route has caught the request; from then on it lets that request
  // through.
  let sendCatalogue = () => {}
  await page.route('**/product/common/config', route => {
    sendCatalogue = () => void route.continue()
  })
  await openApp(homeApp, { page: `pages/detail/detail?deviceId=${device.deviceId}` })
  await expect(page.getByText('暂无当前设备信息').first()).toBeVisible()
  sendCatalogue()
  await expect(page.getByText('插座已关闭')).toBeVisible()
  // The change below must not happen before the panel listens, or its report could go unheard.
  await expect.poll(() => reportTopics(local, device)).toHaveLength(1)
  local.home.world.change(device, { 1: true })
  await expect(page.getByText('插座已开启')).toBeVisible()
})

test('a page or panel whose script is lost comes at the second try', async ({ page, openApp, local }) => {
  const { deviceId } = local.home.world.device('厨房插座')!
  const lost = /assets\/(device-page|device-timing)/
  await page.route(lost, route => route.abort())
  await openApp(homeApp, { page: `pages/detail/detail?deviceId=${deviceId}` })
  const again = page.getByText('加载失败，点击重试')
  await expect(again).toBeVisible()
  await page.unroute(lost)
  await again.tap()
  await expect(page.getByText('定时')).toBeVisible()
  // The page's script has arrived by now, so this time only the panel behind the tapped entry is
  // hit.
  await page.route(lost, route => route.abort())
  await page.getByText('定时').tap()
  await expect(again).toBeVisible()
  await page.unroute(lost)
  await again.tap()
  // Browsers that keep in mind what was lost have the application start anew, with its first page.
  await expect(shown(page).getByText('定时').first()).toBeVisible()
})
