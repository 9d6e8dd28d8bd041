/*
 * Drives the wall screen's page, opened directly by the screen's device id. One test hides and
 * restores rows and compares them with the screen's stored points; the other walks to a device,
 * the built-in switch and a thermostat, and back. Faults are set for a single request, and the
 * problem each one causes is then taken out of `problems`.
 */
import { expect, homeApp, test } from '../fixtures'
import { swipeAside } from './steps'

test('what is hidden from the wall screen stays so after another row was refused, until it is restored', async ({
  openApp,
  local,
  problems,
}) => {
  const screen = local.home.world.device('客厅中控屏')!
  const page = await openApp(homeApp, {
    page: `pages/detail/getway-detail?deviceId=${screen.deviceId}`,
  })
  // Locators are looked up anew at each use, so this one follows the navigation to whichever page
  // is not inert.
  const shown = page.locator('[data-route]:not([inert])')
  const button = (name: string) => shown.getByRole('button', { name, exact: true }).last()
  const row = (name: string) =>
    shown.locator('.swipe-row').filter({ has: page.getByText(name, { exact: true }) })
  const dialog = page.getByRole('dialog').last()
  async function hide(name: string) {
    await swipeAside(row(name))
    await row(name).getByText('隐藏').tap()
    await dialog.getByText('确定', { exact: true }).tap()
  }

  for (const { entry, gone, refused, dpid } of [
    { entry: '设备', gone: '客厅开关', refused: '客厅窗帘', dpid: 2 },
    { entry: '场景', gone: '回家', refused: '离家', dpid: 1 },
  ]) {
    await button(entry).tap()
    await hide(gone)
    await dialog.getByText('确认').tap()
    await expect(row(gone)).toHaveCount(0)

    // It hits the next control request only, so the accepted hiding must be through by now; the
    // vanished row above makes sure of that.
    local.faults.add({ path: '/device/v1/device/control', status: 500, times: 1 })
    await hide(refused)
    await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
    await expect(row(refused)).toBeVisible()
    await expect(row(gone)).toHaveCount(0)
    // The stored value must name the refused row again and still leave out the hidden one: with
    // 客厅窗帘 alone it passes, with 客厅开关 beside it the lookahead fails.
    await expect
      .poll(() => String(screen.points.find(point => point.dpid === dpid)?.value))
      .toMatch(new RegExp(`^(?!.*${gone}).*${refused}`))

    await button('恢复显示').tap()
    await shown.getByRole('checkbox', { name: gone }).tap()
    await button('确定').tap()
    await expect(row(gone)).toBeVisible()
    await button('返回').tap()
  }
  // One refused request in each of the two rounds; `splice` also empties the list.
  expect(problems.splice(0)).toHaveLength(2)
})

test('the wall screen leads to its devices, its switch and its thermostats, and they lead back', async ({
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const [screen, builtIn] = ['客厅中控屏', '中控屏开关'].map(name => world.device(name)!)
  // Starts off, so that one tap must turn the stored value to true.
  world.change(builtIn!, { 1: false })
  const page = await openApp(homeApp, {
    page: `pages/detail/getway-detail?deviceId=${screen!.deviceId}`,
  })
  const shown = page.locator('[data-route]:not([inert])')
  const button = (name: string) => shown.getByRole('button', { name, exact: true }).last()
  const title = (text: string) =>
    expect(shown.getByRole('heading', { name: text, exact: true })).toBeVisible()

  await button('设备').tap()
  const row = shown.locator('.swipe-row', { hasText: '客厅空调' })
  await expect(row).toBeVisible()
  local.faults.add({ path: '/space/v1/ccp/device/list', status: 500, times: 1 })
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  // Waits until the reload on return has failed. The row is used right afterwards, so the list has
  // to survive that failure.
  await expect.poll(() => problems.splice(0)).toHaveLength(1)
  await swipeAside(row)
  await row.getByText('控制').tap()
  await title('客厅空调')
  await button('返回').tap()
  await expect(row).toBeVisible()
  await button('返回').tap()

  await button('开关').tap()
  await shown.getByRole('switch', { name: '开关1' }).tap()
  await expect.poll(() => builtIn!.points[0]!.value).toBe(true)
  await button('返回').tap()

  await button('温控器').tap()
  await button('中控屏空调温控器').tap()
  await expect(shown.getByText('模式')).toBeVisible()
  await button('返回').tap()
  await title('客厅中控屏')
})
