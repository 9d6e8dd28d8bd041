import { expect, forgiveConnections, homeApp, test } from '../fixtures'
import { commandsOf } from './steps'

test('the air conditioner steps, refuses and chooses', async ({ openApp, local }) => {
  const { world } = local.home
  const device = world.device('客厅空调')!
  world.change(device, { 1: true, 2: 280, 4: 2 })
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${device.deviceId}` })
  const commands = commandsOf(page)
  const warmer = page.getByRole('button', { name: '升高温度' })
  await expect(page.getByText('28.0')).toBeVisible()
  // Quick enough for one command, however busy the machine is.
  await warmer.evaluate(async (button: HTMLElement) => {
    for (let tap = 0; tap < 3; tap++) {
      button.click()
      await new Promise(requestAnimationFrame)
    }
  })
  await expect(page.getByText('当前为最高温度')).toBeVisible()
  await page.getByText('模式').tap()
  await page.getByRole('radio', { name: '制热' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('制热').first()).toBeVisible()
  await page.getByRole('switch', { name: '开关' }).tap()
  await warmer.tap()
  await expect(page.getByText('请先打开开关')).toBeVisible()
  await expect.poll(() => commands).toEqual([{ 2: 300 }, { 4: 3 }, { 1: false }])
})

test('an immediate command keeps its value only when the device took it', async ({
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const device = world.devices.find(({ component }) => component === 'gas-valve-page')!
  world.change(device, { 1: false })
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${device.deviceId}` })
  const power = page.getByRole('switch', { name: '开关' })
  await power.tap()
  await expect(power).toBeChecked()

  local.faults.add({ path: '/device/v1/device/control', status: 500, times: 1 })
  await power.tap()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  await expect(power).toBeChecked()
  expect(problems.splice(0)).toHaveLength(1)
})

test('the merging demonstration needs no server', async ({ openApp, problems }) => {
  const page = await openApp(homeApp, { page: 'pages/detail/test' })
  const warmer = page.getByRole('button', { name: '+' })
  await expect(page.getByText('数据刷新完成')).toBeVisible()
  await warmer.tap()
  await warmer.tap()
  await expect(page.getByText('等待中...')).toBeVisible()
  await expect(page.getByText('控制成功: temperature = 28')).toBeVisible()
  await expect(page.getByText('控制成功')).toHaveCount(1)
  await expect(page.getByText('3秒无操作，触发刷新')).toBeVisible()
  await expect(page.getByText('28°C', { exact: true })).toBeVisible()
  forgiveConnections(problems)
})

test('a channel can be given a name of its own', async ({ openApp, local }) => {
  const { deviceId } = local.home.world.device('客厅开关')!
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${deviceId}` })
  await page.getByRole('button', { name: '开关3' }).tap()
  const dialog = page.locator('.cus-popup-dialog')
  await dialog.getByRole('textbox').fill('阳台灯')
  await dialog.getByText('确定').tap()
  await expect(page.getByRole('switch', { name: '阳台灯' })).toBeVisible()
  await expect(dialog).toBeHidden()
})
