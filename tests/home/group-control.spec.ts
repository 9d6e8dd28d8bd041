/*
 * Builds scenes that steer several devices at once and drives each of them as a single control.
 * The first test puts two lamps together by hand, with the app sent away and back halfway, and
 * checks the lamps' points in the local world. The second changes a curtain group that the world
 * already holds and checks the bodies of the run requests instead.
 */
import { expect, homeApp, test } from '../fixtures'
import { bodiesOf, button, enter, slide, tap } from './steps'

test('lights are put together, keep their name on the way, and are dimmed and deleted as one', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const lamps = ['客厅调光灯', '调光面板3'].map(name => world.device(name)!)
  const page = await openApp(homeApp, { page: 'pages/scene/create' })
  const shown = page.locator('[data-route]:not([inert])')
  // Shadows the imported helper of the same name: this one looks in the route that is not inert
  // and takes the last match.
  const button = (name: string | RegExp) => shown.getByRole('button', { name }).last()
  const dialog = page.getByRole('dialog').last()

  await button(/循环执行/).tap()
  await button('保存').tap()
  await dialog.getByRole('textbox').fill('晚餐')
  await dialog.getByText('确定').tap()
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await expect(button(/场景名称/)).toContainText('晚餐')
  await button('添加').tap()
  await button('调温调光').tap()
  for (const [index, { deviceName }] of lamps.entries()) {
    // The add button was tapped before the loop, so index 0 must not tap it again.
    if (index) await button('添加').tap()
    await button(deviceName).tap()
    await shown.getByRole('checkbox', { name: '主灯' }).tap()
    await button('下一步').tap()
  }
  await expect(button(/场景名称/)).toContainText('晚餐')
  await button('保存').tap()

  await button('控制晚餐').tap()
  const power = shown.getByRole('switch', { name: '开关' })
  // Both lamps start off, so that true afterwards can come from the tap alone.
  lamps.forEach(lamp => world.change(lamp, { 1: false }))
  await power.tap()
  await expect.poll(() => lamps.map(({ points }) => points[0]!.value)).toEqual([true, true])
  const { x, y, width } = (await shown.locator('.van-slider').first().boundingBox())!
  await page.touchscreen.tap(x + width / 2, y)
  // A Set folds equal values, so the single entry 51 proves that both lamps got the same
  // brightness.
  await expect.poll(() => new Set(lamps.map(({ points }) => points[1]!.value))).toEqual(new Set([51]))

  await button('返回').tap()
  await shown.getByText('晚餐', { exact: true }).tap()
  await button('删除').tap()
  await dialog.getByText('确定').tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(shown.getByText('晚餐')).toHaveCount(0)
})

test('a group control of curtains gets another name and a motor, and moves them all', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const group = world.groupControls[2]!
  const page = await openApp(homeApp)
  const runs = bodiesOf(page, 'POST', '/group/control/scene/run')
  await tap(page, '场景', '全屋窗帘', '场景名称')
  await enter(page, '南窗')
  await button(page, '添加').tap()
  await tap(page, '主卧窗帘电机', '电机', '下一步')
  await tap(page, '保存')
  await button(page, '控制南窗').tap()
  // Read after saving, so that the added motor is among them; their order is also the order of
  // deviceList below.
  const devices = group.groupActions.map(({ deviceId }) => world.device(deviceId)!)
  expect(devices.map(({ deviceName }) => deviceName)).toEqual([
    '客厅窗帘',
    expect.any(String),
    '主卧窗帘电机',
  ])

  await tap(page, '暂停')
  await expect(page.getByText('执行成功')).toBeVisible()
  await slide(page, 0.4)
  const run = (type: string, keyId: number, keyValue: number) => ({
    id: group.id,
    type,
    keyValue,
    deviceList: devices.map(({ deviceId }) => ({ deviceId, keyId })),
  })
  // The slide to 0.4 arrives as the keyValue 40, under another type and keyId than the pause.
  await expect.poll(() => runs).toEqual([run('curtainOpenedStatus', 1, 1), run('curtainPercentage', 2, 40)])
})
