/*
 * Opens the devices of the simulated world on their panels and checks that a panel follows what
 * its device reports. The table names a telling text for each panel and, where needed, the report
 * that brings it up; the loop below turns it into four tests that tap through the first family's
 * devices. The other tests cover the way back through nested devices, going offline, reports that
 * arrive during a read, intercom permission and a refused command. A report is sent once the
 * device's topics are listened to, or is repeated until it shows, because one sent too early can
 * be lost.
 */
import type { DpControls } from '@home/store/types'
import { expect, homeApp, shown, test } from '../fixtures'
import { reportTopics } from './steps'

/** Panel → a text that only it shows, quoted for a whole one, and what the device has to report first. */
const panels: Record<string, [text: string, report?: DpControls]> = {
  'canelswitch-page': ['全关'],
  'sceneswitch-page': ['按键1'],
  'dimmerswitch-page': ['42%', { 1: true, 2: 42 }],
  'multifunction-page': ['场景开关'],
  'smart-socket-page': ['插座已关闭', { 1: false }],
  'gas-valve-page': ['机械手已关闭', { 1: false }],
  'curtain-page': ['当前开度35%', { 2: 35 }],
  'nonIntegrated-cirtain-page': ['左窗帘'],
  'curtainmotor-page': ['当前开度｜40%', { 2: 60, 3: 60 }],
  'air-conditioner-page': ['温度：30.1℃', { 3: 301 }],
  'new-trend-page': ['滤网寿命：55%', { 11: 55 }],
  'underfloor-heating-page': ['温度：19.9℃', { 24: 199 }],
  'doorcontact-page': ['"开"', { 1: true }],
  'humanmotion-page': ['检测有人移动', { 1: 0 }],
  'humanpresence-page': ['感应记录'],
  'waterimmersion-page': ['12%', { 4: 12 }],
  'smokealarm-page': ['12%', { 15: 12 }],
  'gas-page': ['告警管理'],
  'emergencybutton-page': ['"低"', { 3: 8 }],
  'humanbodymotion-page': ['有人运动', { 1: 3 }],
  'SS10-page': ['历史记录'],
  'SS11-page': ['当前开度：25%', { 2: 25 }],
  'temperaturesensor-page': ['-5.1', { 1: -51 }],
  'environmentaldetector-page': ['"77"', { 7: 77 }],
  'environmentaldetectorco2-page': ['999', { 4: 999 }],
  'intelligentdoorlock-page': ['成员管理'],
  'pushpulllock-page': ['凭证管理'],
  'clothes-drying-rack-page': ['00:40', { 6: true, 46: 40 }],
  'getway-page': ['已添加设备'],
  'hwdevice-page': ['红外空调'],
  'centercontrolpanel-page': ['功能配置'],
}

// One page would take long for the whole catalogue: each test opens every fourth product.
for (const share of [0, 1, 2, 3]) {
  test(`every product opens its panel, and the panel follows the device (${share + 1} of 4)`, async ({
    openApp,
    local,
  }) => {
    const page = await openApp(homeApp)
    const [family] = local.home.world.families
    // A device whose component has no row in the table is passed over, so a new panel is opened
    // here only after it gets one. Virtual devices and those of other families are left out too.
    const devices = local.home.world.devices.filter(
      ({ component, virtualFlag, spaceId }) =>
        component in panels && !virtualFlag && spaceId === family!.spaceId,
    )
    // The remainder is taken over the filtered list: share 1 opens the devices at 1, 5, 9 and so
    // on. Together the four shares cover every device once.
    for (const device of devices.filter((_, index) => index % 4 === share)) {
      const [text, report] = panels[device.component]!
      await test.step(device.deviceName, async () => {
        await page.getByText(device.deviceName, { exact: true }).first().tap()
        if (report) {
          // Nothing would hear a report sent before the panel listens. The short interval keeps
          // the wait small, as it is repeated for each device.
          await expect.poll(() => reportTopics(local, device), { intervals: [20] }).not.toEqual([])
          // The panel may show a value derived from the report: 301 must read 30.1℃ on the air
          // conditioner, and 60 must read 40% on the curtain motor.
          local.home.world.change(device, report)
        }
        await shown(page).locator(`text=${text}`).first().waitFor()
        await page.getByRole('button', { name: '返回' }).last().tap()
      })
    }
  })
}

test('from a gateway to a concentrator and its device, and back the same way', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await page.getByText('多模网关', { exact: true }).tap()
  await shown(page).getByText('温控集中器').tap()
  await shown(page).getByRole('button', { name: '次卧地暖' }).last().tap()
  await expect(shown(page).getByText('温度设置')).toBeVisible()
  // Each Escape closes one level: the concentrator listing the heating, then the gateway with its
  // added devices, then the home page with its tabs.
  for (const text of ['次卧地暖', '已添加设备', '我的']) {
    await page.keyboard.press('Escape')
    await expect(shown(page).getByText(text, { exact: true })).toBeVisible()
  }
  // Only the names of the stored keys are joined. The flags of the gateway, concentrator and
  // central control must not outlive their pages.
  const kept = await page.evaluate(() => Object.keys(localStorage).join())
  expect(kept).not.toMatch(/isGetwayId|isConcentratorId|centerControl/)
})

test('a device that the host opens first is heard when it goes offline', async ({ openApp, local }) => {
  const lamp = local.home.world.device('客厅开关')!
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${lamp.deviceId}` })
  await expect.poll(() => reportTopics(local, lamp)).not.toEqual([])
  await expect(async () => {
    // Going online first makes each round a real change to offline, so a round that came too early
    // can be repeated.
    local.home.world.setOnline(lamp, true)
    local.home.world.setOnline(lamp, false)
    await expect(page.getByText('设备已离线')).toBeVisible({ timeout: 500 })
  }).toPass()
})

test('what a device says while its record is read shows at once', async ({ page, openApp, local }) => {
  const { world } = local.home
  const curtain = world.devices.find(({ component }) => component === 'curtain-page')!
  world.change(curtain, { 1: 1, 2: 0 })
  // Shared by the route handler, which raises it, and the check below, which reads it anew on each
  // attempt. The text looked for therefore follows the latest report.
  let position = 0
  const isUpToDate = () =>
    expect(async () => {
      const text = shown(page).getByText(`当前开度${position}%`).first()
      await expect(text).toBeVisible({ timeout: 300 })
    }).toPass()
  await page.route('**/device/v1/device/detail/*', async route => {
    // The record is fetched first, the curtain moves next, and the record is handed over last. On
    // the first read the page gets a record saying 0 after the device has reported 10, and it must
    // show 10.
    const response = await route.fetch()
    world.change(curtain, { 2: (position += 10) })
    await route.fulfill({ response })
  })
  await page.clock.install()
  await openApp(homeApp, { page: `pages/detail/detail?deviceId=${curtain.deviceId}` })
  await expect.poll(() => reportTopics(local, curtain)).not.toEqual([])
  // Further reads would move the curtain again, so the start has to settle before the position is
  // noted.
  await page.waitForLoadState('networkidle')
  await isUpToDate()

  const before = position
  await shown(page).getByText('暂停').first().tap()
  // The clock runs while the answer is awaited, since the command may hang on a timer of the page;
  // waiting first and advancing afterwards could then block for good.
  await Promise.all([page.waitForResponse('**/device/v1/device/control'), page.clock.runFor(1000)])
  await expect(async () => {
    await page.clock.runFor(5000)
    // A higher position proves that the record was read again after the command, so the check that
    // follows covers this second case as well.
    expect(position).toBeGreaterThan(before)
  }).toPass()
  await isUpToDate()
  // A handler may still be busy when the test ends, and its errors must not count.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('a lock lets the user talk to the door once the microphone is allowed', async ({ openApp, local }) => {
  const lock = local.home.world.device('推拉门锁')!
  // Opens the application afresh each time, so the permission given by the host applies from the
  // start.
  const openIntercom = async (permissions: string) => {
    const page = await openApp(homeApp, {
      page: `pages/detail/detail?deviceId=${lock.deviceId}`,
      permissions,
    })
    await page.getByRole('button', { name: '可视对讲' }).tap()
    return page
  }

  const refused = await openIntercom('blocked')
  await expect(refused.getByText('你已禁止授权Zanvo智能麦克风权限')).toBeVisible()

  // With the microphone allowed but the lock offline, the talk page must not open; the refusal now
  // has another cause.
  local.home.world.setOnline(lock, false)
  const away = await openIntercom('granted')
  await expect(away.getByText('当前设备离线，无法播放视频')).toBeVisible()

  local.home.world.setOnline(lock, true)
  const page = await openIntercom('granted')
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/detail/talk-detail')
  // Gathers the topics of all clients, as the test doesn't know under which client the application
  // joined.
  const topics = () => [...local.home.world.subscriptions.values()].flatMap(client => [...client])
  await expect.poll(topics).toContain(`/smart-home-event/app/${lock.deviceId}/ezviz/online`)
})

test('a drying rack that refuses to move lets go of the pressed key', async ({
  openApp,
  local,
  problems,
}) => {
  const rack = local.home.world.device('阳台晾衣架')!
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${rack.deviceId}` })
  const key = page.getByRole('button', { name: '下降' })
  await key.tap()
  await expect(key).toBeDisabled()
  // Stopping the rack is the ordinary way to free the key, checked before the failing one.
  await page.getByRole('button', { name: '暂停' }).tap()
  await expect(key).toBeEnabled()

  // The delay of 300 ms leaves the key disabled long enough to be seen; an immediate refusal could
  // free it before the check.
  local.faults.add({ path: '/device/v1/device/control', status: 500, delay: 300, times: 1 })
  await key.tap()
  await expect(key).toBeDisabled()
  await expect(key).toBeEnabled()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  // Accounts for the one provoked failure and empties the list.
  expect(problems.splice(0)).toHaveLength(1)
})
