import type { Page } from '@playwright/test'
import { addGroup } from '../../local/home/tables/seed'
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { button, card } from './steps'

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
  const states = () => lamps.map(({ points }) => points[0]!.value)
  lamps.forEach(lamp => world.change(lamp, { 1: false }))
  await page.clock.install()
  await openApp(homeApp)

  await card(page, lamps[0]!.deviceName).tap()
  await shown(page).locator('.cus-nav-bar .right').tap()
  await shown(page).getByText('创建群组').tap()
  await button(page, `添加${lamps[1]!.deviceName}`).tap()
  await shown(page).getByAltText('如何使用群组').tap()
  await button(page, '返回').tap()
  await button(page, `添加${lamps[2]!.deviceName}`).tap()
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await button(page, '保存').tap()
  await dialog(page).getByRole('textbox').fill('三盏灯')
  await dialog(page).getByText('确定').tap()

  await card(page, '三盏灯').tap()
  const power = shown(page).getByRole('switch', { name: '主灯' })
  await power.tap()
  await page.clock.runFor(300)
  await expect.poll(states).toEqual([true, true, true])
  await expect(power).toBeChecked()

  local.faults.set({ cloudGone: true })
  await page.clock.runFor(40000)
  await power.tap()
  await page.clock.runFor(300)
  await expect.poll(states).toEqual([false, false, false])
  await expect(power).not.toBeChecked()
  local.faults.clear()
  await Promise.all([page.waitForResponse('**/app/appcheck'), page.clock.runFor(6000)])

  await button(page, '返回').tap()
  await expect(page.getByRole('tab', { name: '客厅' })).toBeVisible()
  await card(page, lamps[2]!.deviceName).tap()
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
  for (const component of Object.keys(panels)) addGroup(world, `群组${component}`, component)
  world.change(world.device('走廊人体感应')!, { 1: 0 })
  world.change(world.device('入户门磁')!, { 1: true })
  world.change(world.device('卧室紧急按钮')!, { 3: 8 })
  const page = await openApp(homeApp)
  for (const [component, text] of Object.entries(panels)) {
    await test.step(component, async () => {
      await page.getByText(`群组${component}`, { exact: true }).tap()
      await shown(page).locator(`text=${text}`).first().waitFor()
      await button(page, '返回').tap()
    })
  }
})
