/*
 * Opens device panels, works them by touch, and compares the commands they send or the values they
 * show afterwards. `commandsOf` gives an array that goes on filling while the app works, so it is
 * asked for before the first tap and polled later. A command maps the number of a data point to
 * its new value, the same form in which `world.change` prepares a device. Plain cases stand in the
 * `panels` table, from which one test per device is made; those with a course of their own are
 * written out.
 */
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { button, card, commandsOf, slide, tap } from './steps'

test('the air conditioner steps, refuses and chooses', async ({ openApp, local }) => {
  const { world } = local.home
  const device = world.device('客厅空调')!
  // The temperature is kept in tenths: 280 is shown as 28.0. Three steps up give 290 and 300, and
  // the third is refused as above the highest.
  world.change(device, { 1: true, 2: 280, 4: 2 })
  const page = await openApp(homeApp, { page: `pages/detail/detail?deviceId=${device.deviceId}` })
  const commands = commandsOf(page)
  const warmer = page.getByRole('button', { name: '升高温度' })
  await expect(page.getByText('28.0')).toBeVisible()
  // Quick enough for one command, however busy the machine is.
  await warmer.evaluate(async (button: HTMLElement) => {
    // The clicks happen inside the page, one animation frame apart, so no round trip to the test
    // comes between them and stretches the pauses.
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
  // The whole list is compared: three quick clicks became the single `{ 2: 300 }`, and the tap
  // made while the power was off added nothing.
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

  // Only the next control request fails. That tap wanted to switch off, so the switch must still
  // be checked after the error.
  local.faults.add({ path: '/device/v1/device/control', status: 500, times: 1 })
  await power.tap()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  await expect(power).toBeChecked()
  // `splice(0)` counts the problems and empties the list at once, so the expected one isn't left
  // behind.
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
  // Two taps, one success: the first value was replaced while it waited and never got a message of
  // its own.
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
  // The name is tapped as a button but belongs to the switch too, so the switch is found by the
  // new name afterwards.
  await expect(page.getByRole('switch', { name: '阳台灯' })).toBeVisible()
  await expect(dialog).toBeHidden()
})

test('a lamp is dimmed on its panel', async ({ openApp, local }) => {
  local.home.world.change(local.home.world.device('客厅调光灯')!, { 1: true, 2: 10 })
  const page = await openApp(homeApp)
  const commands = commandsOf(page)
  await card(page, '客厅调光灯').tap()
  await expect(page.getByText('10%', { exact: true })).toBeVisible()
  await slide(page, 0.6)
  await expect.poll(() => commands).toEqual([{ 2: expect.any(Number) }])
  // Where the slide ends exactly isn't fixed, so the number is taken from the command and then
  // looked for on the page: if 60 was sent, 60% must be shown. More than 50 rules out the 10 it
  // started with.
  const [{ 2: brightness }] = commands as [{ 2: number }]
  expect(brightness).toBeGreaterThan(50)
  await expect(page.getByText(`${brightness}%`, { exact: true }).first()).toBeVisible()
})

test('a scene key runs its scene', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await card(page, '玄关场景面板').tap()
  // Waiting begins before the tap; begun after it, the request could already have gone by.
  const sent = page.waitForRequest('**/scene/key/execute')
  await button(page, '回家').tap()
  expect((await sent).postDataJSON()).toMatchObject({ dpId: 1 })
  await expect(page.getByText('执行成功')).toBeVisible()
})

/** Device → a tap on a button, on the switch, or on a slider at a part of its length; and the command that it sends. */
const panels: Record<string, [target: string | [slider: number, part: number], command: object][]> = {
  客厅开关: [
    ['全开', { 1: true, 2: true, 3: true }],
    ['全关', { 1: false, 2: false, 3: false }],
  ],
  主卧多功能面板: [['全开', { 24: true, 25: true }]],
  客厅调光灯: [
    [[1, 0.75], { 24: expect.closeTo(750, -1) }],
    ['全关', { 1: false, 7: false }],
  ],
  厨房插座: [['开关', { 1: false }]],
  客厅窗帘: [
    [[0, 0.2], { 2: 20 }],
    ['关窗', { 1: 2 }],
  ],
  主卧窗帘电机: [
    [[0, 0.2], { 2: 80 }],
    ['打开', { 1: 0 }],
  ],
  客厅新风: [
    ['高风', { 27: 3 }],
    ['开关', { 1: false }],
  ],
  主卧地暖: [
    ['降低温度', { 16: 215 }],
    ['离家', { 2: 2 }],
  ],
  阳台推窗器: [
    [[0, 0.6], { 2: 60 }],
    ['关闭', { 1: 2 }],
  ],
}

// One test per device keeps a failing panel from hiding the others. The steps of a device share
// one page, so each meets the state that the step before has left, and their order in the table
// counts.
for (const [name, steps] of Object.entries(panels)) {
  test(`${name}: its panel sends what is tapped`, async ({ openApp }) => {
    const page = await openApp(homeApp)
    const commands = commandsOf(page)
    await card(page, name).tap()
    for (const [target, command] of steps) {
      // The table names the slider first and the part second, while `slide` takes them the other
      // way round: `[1, 0.75]` slides the second slider to three quarters. The matcher for it, 750
      // with precision -1, accepts values less than 5 away.
      if (typeof target !== 'string') await slide(page, target[1], target[0])
      else if (target === '开关') await shown(page).getByRole('switch').tap()
      else await button(page, target).tap()
      await expect.poll(() => commands).toEqual([command])
      // Emptied in place, because `commandsOf` goes on filling this very array; a new one would
      // stay empty.
      commands.length = 0
    }
  })
}

test('the drying rack lights, dries for some hours, and is switched off', async ({ openApp, local }) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  const commands = commandsOf(page)
  await card(page, '阳台晾衣架').tap()
  // Setting the countdown before drying has been started brings only the message. After 直接开启 the
  // same way leads to the choice of hours.
  await tap(page, '灯光', '风干', '风干倒计时设置')
  await expect(page.getByText('请先开启功能,再进行风干倒计时设置')).toBeVisible()
  await tap(page, '风干')
  await tap(page, '直接开启', '风干', '风干倒计时设置', '3H')
  await tap(page, '确定', '消毒', '直接开启')
  // The device reports the remaining time in minutes: 179 is 2 × 60 + 59, shown as 02:59.
  world.change(world.device('阳台晾衣架')!, { 36: 179 })
  await expect(shown(page).getByText('02:59')).toBeVisible()
  await tap(page, '关闭')
  // Nothing was cleared in between, so this proves the order of all commands, and that the refused
  // countdown sent none. The choice 3H goes out as 2.
  await expect.poll(() => commands).toEqual([{ 4: true }, { 6: true }, { 16: 2 }, { 5: true }, { 1: false }])
})
