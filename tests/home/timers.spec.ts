/*
 * Adds, edits, runs and deletes timers, countdowns and delays through the pages of the home
 * application, and compares what the pages tell with the tasks the local home has stored. Tests
 * either open a page by its address or tap their way there from a device's card. Faults that delay
 * or fail a request create the moments in between, such as a call during a save. Where the time
 * matters, the page's clock is fixed before the application opens.
 */
import type { Page } from '@playwright/test'
import type { DeviceTaskRecord } from '@home/api/task'
import { expect, forgiveConnections, homeApp, shown, test } from '../fixtures'
import { button, card, tap } from './steps'

const press = (page: Page, name: string) => button(page, name).tap()

/** Half past eight, but for a few seconds; only the clock stands still. */
const almostThen = new Date('2026-03-02T08:29:50+08:00')
/**
 * Months count from zero, so the 2 is March: 08:30 on the same day, read in the time zone of the
 * test process.
 */
const then = new Date(2026, 2, 2, 8, 30).getTime()

test('a timer for the next minute switches the lamp', async ({ page, openApp, local }) => {
  const { world, tasks } = local.home
  const device = world.device('客厅开关')!
  world.change(device, { 2: false })
  // Set before opening, because the editor proposes a time from the clock: 08:29, which is the
  // button tapped below, one minute short of the chosen 08:30.
  await page.clock.setFixedTime(almostThen)
  await openApp(homeApp, { page: `pages/detail/detail?deviceId=${device.deviceId}` })
  const lamp = page.getByRole('switch', { name: '开关2' })
  await expect(lamp).not.toBeChecked()

  await page.getByText('定时').tap()
  await press(page, '添加')
  await page.getByText('普通定时').tap()
  await press(page, '08:29')
  await page.locator('.van-picker-column').nth(1).getByText('30', { exact: true }).tap()
  await press(page, '确定')
  await page.getByText('执行开关').tap()
  await page.getByText('单个设置').tap()
  await page.getByText('开关2').tap()
  await page.getByText('开启', { exact: true }).tap()
  await press(page, '返回')
  await press(page, '保存')
  await expect(page.getByText('开关2:打开')).toBeVisible()

  await press(page, '返回')
  // Saving alone must not switch the lamp. It changes when the task is run, and the open page has
  // to hear of that without a reload.
  await expect(lamp).not.toBeChecked()
  tasks.run(then)
  await expect(lamp).toBeChecked()
})

test('a timer takes the place of one in its way, and a failure half-way loses nothing', async ({
  openApp,
  local,
  problems,
}) => {
  const { world, tasks } = local.home
  const { deviceId } = world.device('客厅空调')!
  // Runs from 00:00:00 to 23:59:59, so whatever time the editor proposes for the new timer falls
  // into it, and saving has to ask first.
  const stored: DeviceTaskRecord = {
    deviceType: 'device',
    deviceId,
    typeForTime: 'time',
    taskType: 'random',
    modType: 'period',
    fromTime: '00:00:00',
    toTime: '23:59:59',
    onceAction: [{ dpidKey: 1, dpidValue: false, dpidName: '空调' }],
  }
  tasks.store(stored)
  const page = await openApp(homeApp, {
    page: `pages/device-timing/timing-index?from=detail&deviceId=${deviceId}&categoryCode=SP05`,
  })
  await press(page, '添加')
  await page.getByRole('checkbox', { name: '星期一' }).tap()
  await press(page, '保存')
  await expect(page.getByText('随机定时 重复')).toBeVisible()

  await press(page, '取消')
  await expect(page.getByRole('checkbox', { name: '星期一' })).toBeChecked()
  await press(page, '保存')
  await expect(page.getByText('随机定时 重复')).toBeVisible()
  // The old timer can still be deleted.
  local.faults.add({ path: '/scene/v1/task/delete', times: 1 })
  // Fails the storing of the new timer once. The question stays open after the failure, so the
  // second confirmation can finish the job; the one task left at the end has the week value '1',
  // which the stored one lacks.
  local.faults.add({ path: '/scene/v1/task', status: 500, times: 1 })
  await press(page, '确认')
  await expect(page.getByText('操作失败')).toBeVisible()
  await press(page, '确认')
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(page.getByText('星期一')).toBeVisible()
  expect(tasks.list).toMatchObject([{ week: '1' }])
  expect(problems.splice(0)).toHaveLength(1)
})

test('the editor waits for the device, or offers another try, and for a switch that was tapped', async ({
  openApp,
  local,
  problems,
}) => {
  const { deviceId } = local.home.world.device('客厅开关')!
  local.home.tasks.store({
    deviceType: 'device',
    deviceId,
    typeForTime: 'time',
    taskType: 'time',
    modType: 'once',
    onceTime: '08:00:00',
    onceAction: [{ dpidKey: 2, dpidValue: true, dpidName: '开关2' }],
    taskStatus: 'on',
  })
  const detail = local.faults.add({ path: '/device/detail/', status: 500 })
  const page = await openApp(homeApp, {
    page: `pages/device-timing/timing-index?from=detail&deviceId=${deviceId}&categoryCode=SP01`,
  })
  // Keeps the change of status under way for a second, so the editor is opened before the tap on
  // the switch has been answered. The saved task must then be off, not on as it was stored.
  local.faults.add({ path: '/task/status', delay: 1000, times: 1 })
  await page.getByRole('switch').tap()
  await page.getByText('08:00').tap()
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  await expect(button(page, '保存')).toHaveCount(0)
  local.faults.remove(detail)
  local.faults.add({ path: '/device/detail/', delay: 1000, times: 1 })
  await press(page, '刷新')
  await expect(page.getByRole('button', { name: /^执行开关/ })).toContainText('开关2')
  await press(page, '保存')
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(local.home.tasks.list).toMatchObject([{ taskStatus: 'off', onceAction: [{ dpidKey: 2 }] }])
  forgiveConnections(problems)
})

test('a call that rings while a timer is saved keeps the screen', async ({ openApp, local }) => {
  const { deviceId } = local.home.world.device('客厅空调')!
  const page = await openApp(homeApp, {
    page: `pages/device-timing/timing-index?from=detail&deviceId=${deviceId}&categoryCode=SP05`,
  })
  await press(page, '添加')
  // Half a second of delay leaves room for the call to arrive while the save is unanswered. The
  // call page is checked again after the message of success, because a step back after saving
  // could otherwise close the wrong page.
  local.faults.add({ path: '/scene/v1/task', delay: 500, times: 1 })
  await press(page, '保存')
  await local.phone.send('event_uni_push', JSON.stringify({ content: { type: 'call', deviceId } }))
  const call = page.locator('[data-route="pages/detail/talk-call"]')
  await expect(call).toBeVisible()
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(call).toBeVisible()
  await page.getByRole('button', { name: '挂断' }).tap()
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/device-timing/timing-index')
})

/** Device, the taps that choose what its timer does, and how the editor tells it. */
const choices: [device: string, taps: string[], text: string][] = [
  ['客厅窗帘', ['全部开关', '关闭'], '布帘'],
  ['客厅空调', ['关闭'], '关闭'],
  ['客厅新风', ['全部开关', '关闭'], '开关'],
  ['厨房插座', ['打开'], '打开'],
  ['阳台晾衣架', ['动作', '下降'], '动作:下降'],
]

for (const [name, taps, text] of choices) {
  test(`${name}: a timer shows again what was chosen`, async ({ openApp, local }) => {
    const { deviceId, categoryCode } = local.home.world.device(name)!
    const page = await openApp(homeApp, {
      page: `pages/device-timing/timing-index?from=detail&deviceId=${deviceId}&categoryCode=${categoryCode}`,
    })
    await press(page, '添加')
    const kind = page.getByText('普通定时')
    const action = page.getByRole('button', { name: /^(执行开关|功能选择)/ })
    // Some devices ask for the kind of timer first, others show the action directly. Either must
    // be on screen before isVisible is called, as that answers at once and doesn't wait.
    await expect(kind.or(action).first()).toBeVisible()
    if (await kind.isVisible()) await kind.tap()
    await action.tap()
    for (const tap of taps) await shown(page).getByText(tap, { exact: true }).last().tap()
    // Where the choice fills a page of its own, no heading with 定时 is in sight and a step back is
    // needed; in the other case going back would leave the editor.
    const isOnOwnPage = await page.getByRole('heading', { name: /定时/ }).isHidden()
    if (isOnOwnPage) await press(page, '返回')
    await expect(action).toContainText(text)
    await press(page, '保存')
    await shown(page).locator('.task-list h2').tap()
    await expect(page.getByText('编辑定时')).toBeVisible()
    await expect(action).toContainText(text)
  })
}

test('a timer that cycles within a period is added and deleted', async ({ page, openApp, local }) => {
  const { world, tasks } = local.home
  const lamp = world.device('客厅开关')!
  /** Turns the wheel of hours or of minutes, a row at a time. */
  async function turn(wheel: number, ...rows: string[]) {
    const column = page.locator('.van-picker-column').nth(wheel)
    for (const text of rows) await column.getByText(text).tap()
    await button(page, '确定').tap()
    await expect(column).toHaveCount(0)
  }
  await page.clock.setFixedTime(new Date('2026-03-02T08:00:10+08:00'))
  await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await tap(page, '定时', '添加', '循环定时', '开始时间')
  await turn(0, '09', '10')
  await expect(page.getByText('结束时间必须晚于开始时间')).toBeVisible()
  await tap(page, '结束时间')
  await turn(0, '10', '11')
  await page.getByRole('checkbox', { name: '星期一' }).tap()
  await tap(page, '执行开关', '开关2', '确认', '开启时长')
  // The hour goes to 01 and the minutes stay at 01, which makes 61 minutes or 3660 seconds; the
  // closing time becomes 2 minutes or 120 seconds. One cycle of 63 minutes doesn't fit between
  // 10:00 and 11:00, so saving is refused until the end moves to 12:00.
  await turn(0, '01')
  await tap(page, '关闭时长')
  await turn(1, '02')
  await tap(page, '保存')
  await expect(page.getByText('循环单元时长不能大于定时总时长')).toBeVisible()
  await tap(page, '结束时间')
  await turn(0, '12')
  await tap(page, '保存')
  await expect(page.getByText('开启时长：01时01分 关闭时长：00时02分')).toBeVisible()
  expect(tasks.list).toMatchObject([
    {
      deviceId: lamp.deviceId,
      taskType: 'loop',
      modType: 'period',
      fromTime: '10:00:00',
      toTime: '12:00:00',
      week: '1',
      openTime: 3660,
      closeTime: 120,
      openAction: [{ dpidKey: 2, dpidValue: true }],
      closeAction: [{ dpidKey: 2, dpidValue: false }],
    },
  ])

  await tap(page, '10:00 - 12:00', '删除')
  await expect(page.getByText('是否确认删除定时')).toBeVisible()
  await button(page, '确定').tap()
  await expect(page.getByText('暂无定时')).toBeVisible()
  expect(tasks.list).toEqual([])
})

test('a countdown is started and stopped', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await tap(page, '延时', '倒计时', '开关1')
  await button(page, '确定').tap()
  await expect(shown(page).getByText('00时01分钟后自动关闭')).toBeVisible()
  await tap(page, '开关1')
  await button(page, '关闭倒计时').tap()
  // The row of switch 3 shows that the page is drawn; the absence checked next would be met by an
  // empty page too.
  await expect(shown(page).getByText('开关3')).toBeVisible()
  await expect(shown(page).getByText('后自动关闭')).toHaveCount(0)
})

test('a delay is added for a switch, and deleted', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await card(page, '客厅开关').tap()
  await tap(page, '延时', '延时关', '添加', '执行开关', '开关2', '确认')
  await expect(shown(page).getByRole('checkbox')).toHaveCount(0)
  // Waiting starts before the tap, so the request can't slip by. It is recognised by its body, not
  // by its address.
  const stored = page.waitForRequest(request => !!request.postData()?.includes('"delay"'))
  await button(page, '确认').tap()
  expect((await stored).postDataJSON()).toMatchObject({ onceAction: [{ dpidKey: 2, dpidValue: false }] })
  await tap(page, '00分02秒', '删除')
  await button(page, '确定').tap()
  await expect(button(page, '添加')).toBeVisible()
  await expect(shown(page).getByText('00分02秒')).toHaveCount(0)
})
