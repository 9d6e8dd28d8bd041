import { expect, homeApp, test } from '../fixtures'

test('two keys drive one lamp; a quick move to another key leaves their group alone', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const [lamp, ...panels] = ['客厅开关', '开关面板3', '开关面板4'].map(name => world.device(name)!)
  const states = () => [lamp!, ...panels].map(({ points }) => points[0]!.value)
  for (const device of [lamp!, ...panels]) world.change(device, { 1: false })

  const page = await openApp(homeApp, {
    page: `pages/control-association/control-association?deviceId=${lamp!.deviceId}`,
  })
  const shown = page.locator('[data-route]:not([inert])')
  const button = (name: string) => shown.getByRole('button', { name, exact: true }).last()
  async function couple(panel: string, key: string) {
    await button('关联开关').tap()
    await shown.getByText(panel, { exact: true }).tap()
    await shown.getByRole('checkbox', { name: key }).tap()
    await button('保存').tap()
  }
  for (const { deviceName } of panels) await couple(deviceName, '开关1')
  await expect(shown.locator('.swipe-row')).toHaveCount(3)
  world.change(panels[1]!, { 1: true })
  await expect.poll(states).toEqual([true, true, true])

  local.faults.add({ path: '/get/by/property', delay: 500, times: 1 })
  await button('开关2').tap()
  await expect(button('关联开关')).toBeDisabled()
  await expect(shown.getByRole('switch')).toHaveCount(0)
  await couple('开关面板3', '开关2')
  await expect(shown.locator('.swipe-row')).toHaveCount(2)
  await shown.getByRole('switch').tap()
  await expect(shown.getByRole('switch')).not.toBeChecked()

  await button('开关1').tap()
  await expect(shown.locator('.swipe-row')).toHaveCount(3)
  await expect(shown.getByRole('switch')).toBeChecked()
})
