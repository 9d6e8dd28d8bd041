/*
 * Checks keys of several devices that share one value, both on the association page and in the
 * simulated home. Each test takes its devices from `local.home.world` by name, prepares key values
 * or whole groups there, works the page by touch, and compares what the page shows or the world
 * holds. A member of a group is a pair of `deviceId` and `dpid`, so a group can be planted without
 * coupling anything on the page first.
 */
import { expect, homeApp, shown, test } from '../fixtures'
import { card, enter, openMore, row, swipeAside, tap } from './steps'

test('two keys drive one lamp; a quick move to another key leaves their group alone', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const [lamp, ...panels] = ['客厅开关', '开关面板3', '开关面板4'].map(name => world.device(name)!)
  const states = () => [lamp!, ...panels].map(({ points }) => points[0]!.value)
  // All three start off, so the later change of the third device alone has to bring the other two
  // to true.
  for (const device of [lamp!, ...panels]) world.change(device, { 1: false })

  const page = await openApp(homeApp, {
    page: `pages/control-association/control-association?deviceId=${lamp!.deviceId}`,
  })
  // Hides the imported helper of the same name within this test. It matches the route that isn't
  // inert, so a page lying under another one isn't touched.
  const shown = page.locator('[data-route]:not([inert])')
  const button = (name: string) => shown.getByRole('button', { name, exact: true }).last()
  async function couple(panel: string, key: string) {
    await button('关联开关').tap()
    await shown.getByText(panel, { exact: true }).tap()
    await shown.getByRole('checkbox', { name: key }).tap()
    await button('保存').tap()
  }
  // Both panels join the lamp's first key, which makes three rows: the lamp's own key and one for
  // each panel.
  for (const { deviceName } of panels) await couple(deviceName, '开关1')
  await expect(shown.locator('.swipe-row')).toHaveCount(3)
  world.change(panels[1]!, { 1: true })
  await expect.poll(states).toEqual([true, true, true])

  // Holds back one lookup, so that the page has to show 开关2 while its group is still unknown.
  // Until the answer comes, coupling must be disabled and no switch shown, or a tap would reach
  // the group of 开关1.
  local.faults.add({ path: '/get/by/property', delay: 500, times: 1 })
  await button('开关2').tap()
  await expect(button('关联开关')).toBeDisabled()
  await expect(shown.getByRole('switch')).toHaveCount(0)
  await couple('开关面板3', '开关2')
  await expect(shown.locator('.swipe-row')).toHaveCount(2)
  await shown.getByRole('switch').tap()
  await expect(shown.getByRole('switch')).not.toBeChecked()

  await button('开关1').tap()
  // Three rows and a checked switch show that neither coupling nor switching off 开关2 has reached
  // the first group.
  await expect(shown.locator('.swipe-row')).toHaveCount(3)
  await expect(shown.getByRole('switch')).toBeChecked()
})

test('a key leaves its multi-control group, which is then renamed', async ({ openApp, local }) => {
  const { world } = local.home
  const keys = ['客厅开关', '开关面板3', '开关面板4'].map(name => ({
    deviceId: world.device(name)!.deviceId,
    dpid: 1,
  }))
  world.keyGroups.push({ id: world.newId(), name: '楼梯', isOn: true, keys })
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await openMore(page)
  await tap(page, '多控关联')
  const member = shown(page).locator('.swipe-row', { hasText: '开关面板3' })
  await swipeAside(member)
  await member.getByText('删除').tap()
  await expect(member).toHaveCount(0)
  await row(page, '楼梯').tap()
  await enter(page, '走廊')
  await expect(row(page, '走廊')).toBeVisible()
  // The arrays must agree in length, so this also proves that the middle key is gone and the other
  // two kept their order.
  expect(world.keyGroups).toMatchObject([{ name: '走廊', isOn: true, keys: [keys[0], keys[2]] }])
})

test('a key that the other device has left alone is coupled with another one', async ({ openApp, local }) => {
  const { world } = local.home
  const [lamp, panel, other] = ['客厅开关', '开关面板3', '开关面板4'].map(name => world.device(name)!)
  const keys = [lamp!, panel!].map(({ deviceId }) => ({ deviceId, dpid: 1 }))
  world.keyGroups.push({ id: world.newId(), name: '楼梯', isOn: true, keys })
  world.removeDevice(panel!)
  const keysOf = (device: typeof lamp) =>
    openApp(homeApp, {
      page: `pages/control-association/control-association?deviceId=${device!.deviceId}`,
    })
  // The page from this call is used further after the second call, whose result is dropped: both
  // must give the same page.
  const page = await keysOf(lamp)
  await expect(shown(page).locator('.swipe-row')).toHaveText([/客厅开关/])
  await keysOf(other)
  await tap(page, '关联开关', '客厅开关')
  await shown(page).getByRole('checkbox', { name: '开关1' }).tap()
  await tap(page, '保存')
  await expect(shown(page).locator('.swipe-row')).toHaveText([/开关面板4/, /客厅开关/])
})
