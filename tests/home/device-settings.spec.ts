/*
 * Takes devices through their settings pages: firmware, name and room, replacement, scene keys,
 * sensors, a camera, logs, alarm notices and power-on state. A test picks its device from the
 * simulated world, opens the application on the home page or straight on a settings page, and acts
 * through the shared steps. Results are checked on the screen, in the world, or in the commands
 * collected by `commandsOf`. Where a page waits on timers, the browser clock is installed before
 * the application opens and is then moved on by the test. Faults and offline devices are set in
 * the world just before the step that has to meet them.
 */
import type { Page } from '@playwright/test'
import type { Device } from '../../local/home/world'
import { expect, homeApp, shown, test } from '../fixtures'
import { button, card, commandsOf, leave, openMore, row, tap } from './steps'

const detail = (deviceId: string) => ({ page: `pages/detail/detail?deviceId=${deviceId}` })
/**
 * The exact match passes over sentences that merely contain the word, and `last` settles which one
 * to tap when several elements in the dialog carry it.
 */
const confirm = (page: Page, text = '确定') =>
  page.locator('.cus-popup-dialog').getByText(text, { exact: true }).last().tap()

test('new firmware: offered, left half-way and found again, done; another update fails', async ({
  page,
  openApp,
  local,
}) => {
  const { world } = local.home
  const { deviceId } = world.device('厨房插座')!
  world.updatable.add(deviceId)
  // Installed before the application loads, so that the timers it starts can be moved on by
  // `runFor` below.
  await page.clock.install()
  await openApp(homeApp, detail(deviceId))
  await page.getByText('立即升级').tap()
  await page.getByText('更新', { exact: true }).tap()
  // Either text will do, because the update may have left the queue before the page is looked at.
  await expect(page.getByText('排队中...').or(page.getByText('更新中...'))).toBeVisible()
  await expect(page.getByRole('button', { name: '检查更新' })).toBeDisabled()

  // The update goes on while its page is closed. Coming back through another entry must show it
  // running, not offer it again.
  await leave(page)
  await page.getByText('立即检查').tap()
  await expect(page.getByText('更新中...')).toBeVisible()
  const dialog = page.locator('.cus-popup-dialog')
  // The page's timers follow the installed clock, but answers to its requests arrive in real time.
  // So each round moves the clock by 8 seconds and then allows 300 ms for the text to appear,
  // until one round succeeds.
  await expect(async () => {
    await page.clock.runFor(8000)
    await expect(dialog.getByText('升级成功').first()).toBeVisible({ timeout: 300 })
  }).toPass()
  // The success dialog has to close by itself; nothing is tapped here.
  await page.clock.runFor(5000)
  await expect(dialog).toBeHidden()

  world.updatable.add(deviceId)
  await page.getByText('检查更新').tap()
  await page.getByText('更新', { exact: true }).tap()
  await expect(page.getByText('排队中...').or(page.getByText('更新中...'))).toBeVisible()
  // Goes offline only once the update is under way, so the failure is that of a running update and
  // not a refusal to start one.
  world.setOnline(world.device(deviceId)!, false)
  await expect(async () => {
    await page.clock.runFor(8000)
    await expect(dialog.getByText('设备已离线')).toBeVisible({ timeout: 300 })
  }).toPass()
})

test('a device gets another name and room, and leaves the family', async ({ openApp, local, problems }) => {
  const device = local.home.world.device('厨房水浸')!
  const page = await openApp(homeApp)
  await card(page, '厨房水浸').tap()
  await openMore(page)
  await page.locator('.item-header').getByText('厨房水浸').tap()
  await page.getByText('名称').tap()
  await page.getByRole('textbox').fill('阳台水浸')
  await confirm(page, '保存')
  await expect(row(page, '名称')).toContainText('阳台水浸')
  await page.getByText('位置').tap()
  await page.getByRole('radio', { name: '阳台' }).tap()
  // Fails one request only: the first 确认 meets the error and the second goes through. The room is
  // not chosen again in between, so the page must keep the choice after a failure.
  local.faults.add({ path: '/room/device', status: 500, times: 1 })
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('位置')).toBeVisible()
  await leave(page)
  await expect(page.locator('.item-header .note')).toHaveText('阳台')

  await page.getByText('移除设备').tap()
  await page.getByText('解除绑定').tap()
  await confirm(page)
  await expect(card(page, '客厅开关')).toBeVisible()
  await expect(card(page, '阳台水浸')).toHaveCount(0)
  // The list on screen has already lost the card; this checks that the world has let go of the
  // device too.
  expect(local.home.world.device(device.deviceId)).toBeUndefined()
  // The one provoked 500 accounts for a single problem. `splice(0)` empties the shared list in the
  // same step as it is counted.
  expect(problems.splice(0)).toHaveLength(1)
})

test('a new device takes the place of an old one', async ({ openApp, local }) => {
  const { world } = local.home
  // Takes the last dimmer in the world; `slice(-1)` yields a list of one, which the destructuring
  // unpacks.
  const [old] = world.devices.filter(({ component }) => component === 'dimmerswitch-page').slice(-1)
  // A twin of the old device under its own id and name, so it is of the same kind and can replace
  // it. The points get an array of their own, so that adding to one list doesn't lengthen the
  // other.
  const added = { ...old!, deviceId: world.newId(), deviceName: '新调光灯', points: [...old!.points] }
  world.addDevice(added)
  const page = await openApp(homeApp, { page: `pages/more-detail/more-detail?deviceId=${added.deviceId}` })
  await page.getByText('设备替换').tap()
  // Confirmed with no old device chosen: the page must ask for one and not start the exchange.
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('请选择设备')).toBeVisible()
  await page.getByText('请选择旧设备').tap()
  await page.locator('.sheet').getByText(old!.deviceName, { exact: true }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('迁移状态：设备初始化')).toBeVisible()
  await expect(page.getByText('设备替换成功')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).tap()
  // The new device goes on under the old one's name, while the old id disappears from the world.
  await expect(page.locator('.item-header')).toContainText(old!.deviceName)
  expect(world.device(old!.deviceId)).toBeUndefined()
})

test('a new gateway takes over the devices of a broken one', async ({ page, openApp, local }) => {
  const { world } = local.home
  const old = world.devices.find(({ component }) => component === 'getway-page')!
  // Noted before the exchange, to be compared with what the new gateway holds at the end.
  const children = world.subDevices(old)
  const added = { ...old, deviceId: world.newId(), deviceName: '新网关' }
  world.addDevice(added)
  await page.clock.install()
  await openApp(homeApp, { page: `pages/more-detail/more-detail?deviceId=${added.deviceId}` })
  await page.getByText('替换故障网关').tap()
  await page.getByRole('textbox').fill(old.deviceId)
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('旧网关在线，不可替换')).toBeVisible()
  // The id stays in the text box: the same entry that was refused while the old gateway was online
  // is accepted once it is offline.
  world.setOnline(old, false)
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('迁移状态：设备初始化')).toBeVisible()
  // Progress depends on the page's clock, so each round advances it by 3 seconds and looks again.
  await expect(async () => {
    await page.clock.runFor(3000)
    await expect(page.getByText('网关替换成功')).toBeVisible({ timeout: 300 })
  }).toPass()
  expect(world.subDevices(added)).toEqual(children)
  await leave(page)
  await expect(card(page, '客厅开关')).toBeVisible()
})

test('a wall key gets a name, a scene and a picture; an old gateway can’t take new scenes', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  // The panel's gateway is needed further down, where it is given a pending update.
  const { gatewayId } = world.device('主卧多功能面板')!
  const page = await openApp(homeApp)
  await card(page, '主卧多功能面板').tap()
  await page.getByText('已开启').first().tap()
  await page.getByRole('switch', { name: '设为场景开关' }).tap()
  await page.getByText('场景设置').tap()
  await page.getByText('添加场景').tap()
  await expect(page.getByText('创建场景')).toBeVisible()
  await leave(page)
  // Leaving the unfinished scene raises a dialog, and only after it is confirmed can the list of
  // scenes be used again.
  await confirm(page)
  await page.getByRole('radio', { name: '回家' }).tap()
  await page.getByText('保存').tap()
  await expect(page.getByText('回家')).toBeVisible()
  // The key keeps its scene when the user comes back without a new one.
  await page.getByText('场景设置').tap()
  await page.getByText('添加场景').tap()
  await leave(page)
  await confirm(page)
  // The radio must still be checked although nothing was saved on this second visit.
  await expect(page.getByRole('radio', { name: '回家' })).toBeChecked()
  await leave(page)
  await page.getByText('场景图片').tap()
  await page.getByRole('radio').first().tap()
  await page.getByText('保存').tap()
  await expect(page.locator('.cus-list-item img')).toHaveAttribute('src', /scene-fallow@2x/)

  // With an update pending for the gateway, 添加场景 no longer opens the creation page: it raises a
  // dialog whose button leads to the firmware page.
  world.updatable.add(gatewayId!)
  await page.getByText('场景设置').tap()
  await page.getByText('添加场景').tap()
  await confirm(page, '检查更新')
  await expect(page.getByText('发现网关固件可更新项')).toBeVisible()
  await leave(page)
  await expect(page.getByText('场景图片')).toBeVisible()
  await leave(page)
  // Switches back to the key's own panel, which must show the scene's name as well.
  await page.getByText('场景开关', { exact: true }).tap()
  await expect(page.getByText('回家')).toBeVisible()
})

test('a wall key whose scene is told late keeps it when it gets a picture', async ({ openApp, local }) => {
  const { world } = local.home
  const { deviceId } = world.device('玄关场景面板')!
  // The entries are pairs of key and scene. The leading comma skips the key and keeps the scene of
  // the first pair.
  const [, scene] = Object.entries(world.keyScenes[deviceId]!)[0]!
  const page = await openApp(homeApp, detail(deviceId))
  // The binding is answered two seconds late, once. Within that time the picture can be chosen and
  // saved while the page doesn't yet know the key's scene.
  local.faults.add({ path: '/scene/key/binding', delay: 2000, times: 1 })
  await page.getByRole('button', { name: '设置' }).first().tap()
  await page.getByText('场景图片').tap()
  await page.getByRole('radio').first().tap()
  await page.getByText('保存').tap()
  await expect(page.locator('.cus-list-item img')).toHaveAttribute('src', /scene-fallow@2x/)
  // One entry, the same as before: a save that dropped the unknown scene, or bound another, would
  // fail here.
  expect(Object.values(world.keyScenes[deviceId]!)).toEqual([scene])
})

test('a sensor is told only what it can take', async ({ openApp, local }) => {
  const device = local.home.world.devices.find(({ productId }) => productId === '0ZVSS070010C')!
  const page = await openApp(homeApp, {
    page: `pages/device/setup?from=detail&deviceId=${device.deviceId}`,
  })
  const commands = commandsOf(page)
  const entering = page.getByRole('textbox', { name: '有人进入时间设置' })
  // 0.0 lies below the allowed 0.1 to 60.0. The hint appears while typing, and leaving the field
  // puts 0.5 back.
  await entering.fill('0.0')
  await expect(page.getByText('请输入0.1～60.0之间的数值')).toBeVisible()
  await entering.blur()
  await expect(entering).toHaveValue('0.5')
  await entering.fill('0.3')
  await entering.blur()
  // The test does not leave this field by itself, so its value has to be sent when the page is
  // left.
  await page.getByRole('textbox', { name: '近场边界设置' }).fill('4')
  await leave(page)
  // The time goes out in tenths, 0.3 as 3, while the boundary goes out as typed, 4 as 4. The list
  // is exact, so neither the refused 0.0 nor the restored 0.5 may have been sent.
  await expect.poll(() => commands).toEqual([{ 5: 3 }, { 8: 4 }])
})

test('a camera is set up and restarted, and its storage card is initialised', async ({
  page,
  openApp,
  local,
}) => {
  const { world } = local.home
  const camera = world.device('门口摄像机')!
  const { deviceId } = camera
  // Collecting starts before the page opens, so a command sent during its start would also show up
  // in the exact list below.
  const commands = commandsOf(page)
  const toggle = (name: string) => shown(page).getByRole('switch', { name })
  await page.clock.install()
  await openApp(homeApp, { page: `pages/detail/ipc-detail?deviceId=${deviceId}` })
  await expect(shown(page).getByText('门口摄像机')).toBeVisible()
  await openMore(page)
  await toggle('人形追踪').tap()
  await expect(page.getByText('设置成功')).toBeVisible()

  await row(page, '智能侦测').tap()
  await expect(row(page, '检测灵敏度')).toContainText('中')
  await row(page, '检测灵敏度').tap()
  await row(page, '较小的物体').tap()
  // Detecting smaller objects means a higher sensitivity, so the row moves from 中 to 高.
  await expect(row(page, '检测灵敏度')).toContainText('高')
  await leave(page)

  await row(page, '高级设置').tap()
  await toggle('设备下线提醒').tap()
  // This reminder is kept with the user's cameras in the world and is no command to the device,
  // which is why the list of commands below has no entry for it.
  await expect.poll(() => [...world.watchedCameras]).toEqual([deviceId])
  await toggle('设备状态灯').tap()
  await expect(toggle('设备状态灯')).not.toBeChecked()
  await row(page, '画面翻转').tap()
  await leave(page)
  await button(page, '重启设备').tap()
  await expect(page.getByText('操作成功')).toBeVisible()

  await row(page, '设备录像设置').tap()
  await expect(shown(page).getByText('存储介质(64G)')).toBeVisible()
  await shown(page).getByRole('radio', { name: '全天录像' }).tap()
  await expect(shown(page).getByRole('radio', { name: '全天录像' })).toBeChecked()
  await button(page, '初始化').tap()
  await confirm(page)
  await expect(shown(page).getByText('初始化存储介质中')).toBeVisible()
  // One command for each step so far, in order: tracking on, sensitivity 2, status light off,
  // picture flipped, restart, all-day recording and initialisation. An extra, missing or reordered
  // command fails.
  expect(commands).toEqual([{ 5: true }, { 2: 2 }, { 6: false }, { 7: true }, { 11: 0 }, { 10: 1 }, { 9: 3 }])
  await page.clock.fastForward(15_000)
  // Accepts 20 to 99. The installed clock keeps running in real time besides the 15 seconds
  // skipped, so an exact figure would be fragile.
  await expect(shown(page).getByRole('progressbar')).toHaveAttribute('aria-valuenow', /^[2-9]\d$/)
  // The camera takes a moment to begin, and must not end before that.
  await expect.poll(() => camera.points.find(({ dpid }) => dpid === 9)!.value).toBe(3)
  // The camera's report that it has finished is made by hand: point 9 goes from 3 to 2.
  world.change(camera, { 9: 2 })
  await page.clock.fastForward(80_000)
  // This row belongs to the settings page, so the progress page must have closed by itself by now.
  await row(page, '设备录像设置').tap()
  await expect(shown(page).getByText('正在使用')).toBeVisible()
  await leave(page)

  await row(page, '设备信息').tap()
  await expect(row(page, '型号')).toContainText('ZC-230')
  // The serial number is expected to be SN followed by the last eight characters of the device's
  // uuid.
  await expect(row(page, 'SN号')).toContainText(`SN${camera.deviceUuid.slice(-8)}`)
})

test('a device tells how well it hears its gateway; the gateway tells its address and sends its logs', async ({
  page,
  openApp,
  local,
}) => {
  const { world } = local.home
  const device = world.device('客厅开关')!
  const gateway = world.devices.find(({ component }) => component === 'getway-page')!
  const more = ({ deviceId }: Device) => ({ page: `pages/more-detail/more-detail?deviceId=${deviceId}` })
  // Needed for the copy and for reading the clipboard back inside the page.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await openApp(homeApp, more(device))
  // The wait is set up before the tap, or a quick answer could be missed.
  const measured = page.waitForResponse('**/device/signal*')
  await row(page, '设备信号检测').tap()
  const { lqi } = (await (await measured).json()).data
  // The strength isn't known beforehand, so it is taken from the answer itself. Any of the three
  // grades may stand before it, but the number in brackets must agree.
  await expect(row(page, '信号强度')).toContainText(new RegExp(`[差中优]\\(${lqi}\\)`))
  await expect(shown(page).locator('.chain strong')).toHaveText([
    '客厅开关',
    world.device(device.gatewayId!)!.deviceName,
  ])
  await leave(page)
  await row(page, '设备信息').tap()
  // An array given to `toContainText` needs these texts in this order, but allows other items in
  // the list. The exact absence of an address is therefore checked separately.
  await expect(shown(page).locator('.cus-list-item')).toContainText([device.deviceId, device.deviceUuid])
  await expect(row(page, 'IP地址')).toHaveCount(0)
  await row(page, '虚拟ID').tap()
  await expect(page.getByText('复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(device.deviceId)

  await openApp(homeApp, more(gateway))
  await row(page, '设备信息').tap()
  await expect(row(page, 'IP地址')).toContainText('192.168.1.20')
  // Reads the point anew at each call, so it can be polled. The first switch below must turn on
  // point 300 and the second 301.
  const isOn = (id: number) => gateway.points.find(({ dpid }) => dpid === id)!.value
  await shown(page).getByRole('switch', { name: '运维日志' }).tap()
  await expect(page.getByText('启用成功')).toBeVisible()
  await expect.poll(() => isOn(300)).toBe(true)
  // Set up before the tap so that the request can't slip past. Its body must hold the gateway's id
  // and nothing else.
  const started = page.waitForRequest('**/start-collecting-log')
  await shown(page).getByRole('switch', { name: 'LOG信息' }).tap()
  expect((await started).postDataJSON()).toEqual({ deviceId: gateway.deviceId })
  await expect.poll(() => isOn(301)).toBe(true)
})

test('an alarm notice is switched, and stays so', async ({ openApp, local }) => {
  const { deviceId } = local.home.world.device('入户门磁')!
  const page = await openApp(homeApp, { page: `pages/device/alarm-management?deviceId=${deviceId}` })
  const notice = page.getByRole('switch', { name: '低电量提醒' })
  // The starting state isn't assumed: whatever the switch shows, the opposite is expected
  // afterwards.
  const checked = !(await notice.isChecked())
  await notice.tap()
  await expect(page.getByText('设置成功')).toBeVisible()
  // After a reload the state can't come from the page's memory; it has to be read back.
  await page.reload()
  await expect(notice).toBeChecked({ checked })
})

test('an alarm notice of the emergency button is switched off on its sheet', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  await card(page, '卧室紧急按钮').tap()
  await tap(page, '设置')
  await page.getByRole('switch', { name: '低电量提醒' }).tap()
  await expect(page.getByText('设置成功')).toBeVisible()
  // `toMatchObject` ignores other fields of an entry, but the list must have just these two
  // entries in this order. The first notice must stay on when the second is switched off.
  expect(local.home.world.device('卧室紧急按钮')!.alarmSettings).toMatchObject([
    { enName: 'alarm', checked: true },
    { enName: 'lowBattery', checked: false },
  ])
})

test('a temperature panel lets go of its thermostat, and is bound again', async ({ openApp, local }) => {
  const { deviceId } = local.home.world.device('温控集中器')!
  const page = await openApp(homeApp, { page: `pages/detail/concentrator-detail?deviceId=${deviceId}` })
  // The panel is already bound to this thermostat, so choosing it again releases it. The row then
  // holds its title alone.
  await tap(page, '空调温控面板', '温控板设置', '空调面板2', '保存')
  await expect(row(page, '温控板设置')).toHaveText('温控板设置')
  // The same taps bind it once more, as nothing is bound now.
  await tap(page, '温控板设置', '空调面板2', '保存')
  await expect(row(page, '温控板设置')).toContainText('空调面板2')
})

test('a switch is told what to do when the power comes back', async ({ openApp }) => {
  const page = await openApp(homeApp)
  const commands = commandsOf(page)
  await card(page, '客厅开关').tap()
  await tap(page, '设置', '上电状态设置', '单个设置', '开关2', '通电')
  // Only the values are compared, whichever point the switch uses: one command of one point with
  // the value 1 gives [1]. A second command or a second point would lengthen the list.
  await expect.poll(() => commands.flatMap(command => Object.values(command as object))).toEqual([1])
  await expect(row(page, '开关2')).toContainText('通电')
})
