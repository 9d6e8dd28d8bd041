/*
 * Leads scenes through their life: built, named, saved, run, logged, repaired and deleted, also
 * while the cloud fails, lags or is gone. `openScenes`, `nameScene` and `add` hold the steps that
 * the tests share, and rely on the right view being shown already. The tests change
 * `local.home.world` directly to play a device, another phone or stored data, and read it again to
 * see what was really kept. A fault without `times` lasts until `local.faults.clear()`, and tests
 * that provoke failures empty or forgive `problems`.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, forgiveConnections, homeApp, shown, tapTwice, test } from '../fixtures'
import { writeAction } from '../../local/home/tables/scene-seed'
import { button, card, leave, row, swipeAside, tap } from './steps'

/**
 * Waits for a device card before the tab and for a scene after it, so the home and its scenes are
 * loaded when it returns. It needs 客厅开关 and 回家 in the family that is shown.
 */
async function openScenes(page: Page) {
  await expect(card(page, '客厅开关')).toBeVisible()
  await page.getByRole('button', { name: '场景', exact: true }).tap()
  await expect(row(page, '回家')).toBeVisible()
}

/**
 * Changes the name in the editor only; nothing is stored before 保存 is tapped.
 */
async function nameScene(page: Page, name: string) {
  await row(page, '场景名称').tap()
  await page.getByPlaceholder('请输入').fill(name)
  await button(page, '确定').tap()
}

/** Adds an item to the editor's first (0) or second (1) list. */
async function add(page: Page, list: number, kind: string) {
  // Counts the buttons named 添加 on the shown page. An editor without conditions has just the list
  // of actions, which is then number 0.
  await shown(page).getByRole('button', { name: '添加' }).nth(list).tap()
  await row(page, kind).tap()
}

test('an automation is built from nothing, runs by itself, stands in the log, is changed and deleted', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const lamp = world.device('客厅开关')!
  const motion = world.device('厨房插座')!
  // Sets the name that the rows 开关3 and 开关3:开启 are found by later.
  lamp.points[2]!.propertyAnotherName = '开关3'
  // Lamp and socket start off, so switching on the socket is a real change, and the lamp can't be
  // on before the automation has run.
  world.change(lamp, { 3: false })
  world.change(motion, { 1: false })
  const page = await openApp(homeApp)
  await openScenes(page)

  await button(page, '添加').tap()
  await row(page, '设备状态变化时').tap()
  await row(page, '厨房插座').tap()
  await row(page, '插座').tap()
  await row(page, '打开').tap()
  await button(page, '下一步').tap()
  await expect(row(page, '插座:开启')).toBeVisible()

  await add(page, 0, '定时')
  await button(page, '下一步').tap()
  await add(page, 1, '控制单个设备')
  await row(page, '客厅开关').tap()
  await row(page, '开关3').tap()
  await row(page, '打开').tap()
  await button(page, '保存').tap()
  await button(page, '下一步').tap()
  await add(page, 1, '延时执行')
  await button(page, '下一步').tap()
  await nameScene(page, '煮饭亮灯')
  await button(page, '保存').tap()
  // A scene can't end in a delay. The refusal leaves the editor as it is, so adding one more
  // action behind the delay is enough to save.
  await expect(page.getByText('最后一个执行动作不能是延时')).toBeVisible()
  await add(page, 1, '选择已有智能场景')
  await row(page, '一键执行').tap()
  await row(page, '离家').tap()
  await button(page, '下一步').tap()
  await button(page, '保存').tap()
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(shown(page).getByRole('switch', { name: '煮饭亮灯' })).toBeChecked()

  // Only the condition on the socket is met here, not the timer: one of the two has to be enough.
  world.change(motion, { 1: true })
  // Index 2 is data point 3, the key that the action switches.
  await expect.poll(() => lamp.points[2]!.value).toBe(true)
  await button(page, '日志').tap()
  await expect(shown(page).getByText('煮饭亮灯，执行成功')).toBeVisible()
  await leave(page)

  await row(page, '煮饭亮灯').tap()
  await row(page, '开关3:开启').tap()
  await row(page, '关闭').tap()
  // The first 保存 takes over the changed action, the one after it stores the scene. Opening the
  // scene again then shows the stored action rather than the edited one.
  await button(page, '保存').tap()
  await expect(row(page, '开关3:关闭')).toBeVisible()
  await button(page, '保存').tap()
  await expect(page.getByText('修改成功')).toBeVisible()
  await row(page, '煮饭亮灯').tap()
  await expect(row(page, '开关3:关闭')).toBeVisible()
  await button(page, '删除').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(row(page, '煮饭亮灯')).toHaveCount(0)
})

test('a standard scene that does not reach its device is sent three times, and saving again makes no twin', async ({
  page,
  openApp,
  local,
}) => {
  const { world } = local.home
  const lamp = world.device('客厅调光灯')!
  const key = world.device('玄关场景面板')!
  // Comes before the app is opened, so the pauses between its tries can be skipped with `runFor`.
  await page.clock.install()
  await openApp(homeApp)
  await openScenes(page)
  await openApp(homeApp, {
    page: `pages/scene/create-edit?type=0&op=batch&isZigbee=1&deviceId=${key.deviceId}`,
  })
  // Keeps the method of each save, by which a changed scene can be told from a new one.
  const saves: string[] = []
  page.on('request', request => {
    if (request.url().endsWith('/rule/save')) saves.push(request.method())
  })
  await nameScene(page, '标准亮灯')
  await add(page, 0, '控制单个设备')
  await row(page, '客厅调光灯').tap()
  await row(page, '主灯').tap()
  await row(page, '打开').tap()
  await button(page, '保存').tap()
  await button(page, '下一步').tap()

  // Offline before saving, so the cloud can take the scene while the device doesn't get it.
  world.setOnline(lamp, false)
  await button(page, '保存').tap()
  await expect(button(page, '编辑')).toBeDisabled()
  // Moves the app's time on by one second per round until the tries are over, so the test needn't
  // know how long they take.
  while (!(await button(page, '编辑').isEnabled())) await page.clock.runFor(1000)
  expect(saves).toHaveLength(3)
  // After a failure only the way back to editing is open; 好的 is for a scene that has arrived.
  await expect(button(page, '好的')).toBeDisabled()
  await button(page, '编辑').tap()

  world.setOnline(lamp, true)
  await button(page, '保存').tap()
  while (!(await button(page, '好的').isEnabled())) await page.clock.runFor(1000)
  // The first three entries belong to the failed tries. One PUT after them means that the scene
  // stored then is changed, which is why the next line finds only one of that name.
  expect(saves.slice(3)).toEqual(['PUT'])
  expect(world.scenes.filter(({ name }) => name === '标准亮灯')).toHaveLength(1)
})

test('a standard scene whose devices were removed takes new ones of its gateway', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const [family] = world.families
  const lamp = world.device('客厅调光灯')!
  const other = world.device('客厅开关')!
  // Copies a stored scene and puts in what matters: an id and name of its own, two actions on
  // different devices, and the marks of a standard scene.
  world.scenes.push({
    ...world.scenes.find(({ name }) => name === '回家')!,
    id: world.newSceneId(),
    name: '标准场景一',
    actionList: [writeAction(lamp, 1, true), writeAction(other, 1, true)],
    zigbeeOpenStatus: 1,
    spaceId: family!.spaceId,
  })
  const page = await openApp(homeApp)
  await openScenes(page)
  // In the first round one action still has its device. In the second both are gone, and a device
  // must be offered all the same, although no remaining one tells the gateway.
  for (const removed of [lamp, other]) {
    world.removeDevice(removed)
    await openApp(homeApp, { page: 'pages/scene/lose-effective-scene' })
    await row(page, '标准场景一').tap()
    await expect(shown(page).getByText('设备已移除').first()).toBeVisible()
    await add(page, 0, '控制单个设备')
    await expect(row(page, '厨房插座')).toBeVisible()
  }
})

test('conditions and actions that this version does not know can be deleted, and are saved as they came', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const scene = world.scenes.find(({ name }) => name === '开门亮灯')!
  // Both kinds are strange to the app but carry a description, by which their rows are found. The
  // third, `bare`, has nothing but its type.
  const alarm = { triggerType: 'alarm', alarmTrigger: { level: 2, conditionDescribe: '布防时' } }
  const push = { actionType: 'push', pushAction: { actionDescribe: '通知家人' } }
  scene.triggerList.unshift(alarm as never)
  scene.actionList.push(push as never, { actionType: 'bare' } as never)
  const page = await openApp(homeApp)
  await openScenes(page)
  await row(page, '开门亮灯').tap()
  await expect(row(page, '布防时')).toBeVisible()
  // Tapping a strange action must open nothing: the swipe that follows expects the same editor.
  await row(page, '通知家人').tap()
  await swipeAside(row(page, '通知家人'))
  await shown(page).locator('.swipe-row', { hasText: '通知家人' }).getByText('删除').tap()
  await expect(row(page, '通知家人')).toHaveCount(0)
  await button(page, '保存').tap()
  await expect(page.getByText('修改成功')).toBeVisible()
  const saved = world.scenes.find(({ name }) => name === '开门亮灯')!
  // Compared as a whole, so that `level`, of which the app knows nothing, must have come back
  // unchanged.
  expect(saved.triggerList[0]).toEqual(alarm)
  // The deleted action stood just before this one, so the last place also shows that the right one
  // went.
  expect(saved.actionList.at(-1)).toEqual({ actionType: 'bare' })
})

test('what is being edited survives the background; a scene that cannot be loaded cannot be saved', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(homeApp)
  await openScenes(page)
  // Fails the list that the app asks for on coming back from the background. One failure is
  // enough, since the retry has to succeed.
  local.faults.add({ path: '/scene/v1/list', status: 500, times: 1 })
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await button(page, '点击重试').tap()
  await expect(button(page, '点击重试')).toHaveCount(0)
  await expect(row(page, '回家')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  // The scene may stand there as a row or as a button; `or` takes either, and `first` settles it
  // if both match.
  await row(page, '观影')
    .or(shown(page).getByRole('button', { name: '观影' }))
    .first()
    .tap()
  await expect(row(page, '场景名称')).toContainText('观影')
  await nameScene(page, '电影夜')
  // The new name isn't saved yet, so it would be lost if coming back loaded the scene again.
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await expect(row(page, '场景名称')).toContainText('电影夜')
  // Who doesn't want to wait for the answer to a save can still answer the question that leads away.
  local.faults.add({ path: '/rule/save', delay: 30_000, times: 1 })
  await button(page, '保存').tap()
  await expect(shown(page).getByRole('progressbar')).toBeVisible()
  await page.keyboard.press('Escape')
  // The limit of 4000 is far below the 30 000 of the delay, so the question must be open to an
  // answer while the save is still under way.
  await button(page, '确定').tap({ timeout: 4000 })

  // Who waits in vain for a scene leaves without being asked.
  local.faults.add({ path: '/scene/rule/by/', delay: 2000, times: 1 })
  await row(page, '回家').tap()
  await page.keyboard.press('Escape')
  // This button stands on the tab. Seeing it after a single Escape shows that no question came in
  // between.
  await expect(button(page, '执行回家')).toBeVisible()

  local.faults.add({ path: '/scene/rule/by/', status: 500, times: 1 })
  await row(page, '回家').tap()
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  // Nothing was loaded, so saving would put an empty scene in the place of the stored one.
  await expect(button(page, '保存')).toHaveCount(0)
  await button(page, '刷新').tap()
  await expect(row(page, '开关1:开启')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
})

test('what is saved or deleted after its page was left changes on the tab', async ({ openApp }) => {
  const page = await openApp(homeApp)
  await openScenes(page)
  /** Leaves an editor while its last step is under way. Gives the way to let the cloud take it. */
  async function leaveDuring(address: string, step: () => Promise<void>) {
    // The promise runs its function at once, so `take` is already the real one when it is
    // returned.
    let take = () => {}
    const isTaken = new Promise<void>(resolve => (take = resolve))
    // Holds the request until `take` is called. With `times: 1` later requests to the same address
    // pass freely.
    await page.route(address, route => isTaken.then(() => route.continue()), { times: 1 })
    await step()
    // Going back must wait for this sign that the step is under way, or the page would be left
    // before anything was sent.
    await expect(shown(page).getByRole('progressbar')).toBeVisible()
    await page.goBack()
    await button(page, '确定').tap()
    return take
  }

  await row(page, '回家').tap()
  await nameScene(page, '到家')
  const save = await leaveDuring('**/rule/save', () => button(page, '保存').tap())
  // The cloud hasn't taken the save yet, so the old name is still right. Once it is let through,
  // the tab must change with no further tap.
  await expect(row(page, '回家')).toBeVisible()
  save()
  await expect(row(page, '到家')).toBeVisible()

  await row(page, '全屋灯光').tap()
  // 确定 is tapped twice in this course: here for deleting, and in `leaveDuring` for leaving.
  const remove = await leaveDuring('**/group/control/**', async () => {
    await button(page, '删除').tap()
    await button(page, '确定').tap()
  })
  await expect(row(page, '全屋灯光')).toBeVisible()
  remove()
  await expect(row(page, '全屋灯光')).toHaveCount(0)
})

test('a scene that another phone has deleted stays deleted', async ({ openApp, local }) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  await openScenes(page)
  await row(page, '离家').tap()
  await expect(row(page, '离家')).toBeVisible()
  const others = world.scenes.filter(({ name }) => name !== '离家')
  // Takes the scene away while its editor is open. Saving must then be refused and not create it
  // again.
  world.scenes = others
  await tap(page, '保存')
  await expect(page.getByText('场景不存在')).toBeVisible()
  expect(world.scenes).toEqual(others)
})

test('without a family yet the tab finds it, or offers another try', async ({ openApp, local, problems }) => {
  // Lasts until it is cleared, so tries that the app makes by itself fail too and the message
  // stays.
  local.faults.add({ path: '/space/v1/list', status: 500 })
  const page = await openApp(homeApp)
  await page.getByRole('button', { name: '场景', exact: true }).tap()
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  local.faults.clear()
  await button(page, '刷新').tap()
  await expect(row(page, '回家')).toBeVisible()
  forgiveConnections(problems)
})

test('with the cloud gone a gateway still runs its scenes', async ({ page, openApp, local, problems }) => {
  const { world } = local.home
  const lamp = world.device('客厅开关')!
  world.change(lamp, { 1: false })
  await page.clock.install()
  await openApp(homeApp)
  await openScenes(page)
  local.faults.set({ cloudGone: true })
  // Lets 30 seconds pass for the app, in which it has to find the cloud gone and turn to the
  // gateway.
  await page.clock.runFor(30000)
  await button(page, '执行回家').tap()
  await expect.poll(() => lamp.points[0]!.value).toBe(true)
  // The lamp alone wouldn't tell who ran the scene; the record of runs does.
  expect(world.sceneRuns[0]).toMatchObject({ sceneName: '回家', by: 'gateway' })
  forgiveConnections(problems)
})

test('a member runs and switches, but neither adds nor edits; another family brings its own scenes', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp, { user: 'member' })
  await openScenes(page)
  await expect(button(page, '添加')).toHaveCount(0)
  await row(page, '回家').tap()
  // The row was tapped and the button tapped twice, yet only one run may be counted: a row doesn't
  // run its scene, and the second tap is ignored.
  await tapTwice(page, button(page, '执行回家'))
  expect(local.home.world.sceneRuns).toHaveLength(1)

  const [home] = local.home.world.families
  // Delays the next list of the first family. Coming back from the log asks for it, and the family
  // is changed while it is still on its way.
  local.faults.add({ path: `/scene/v1/list?spaceId=${home!.spaceId}`, delay: 1000, times: 1 })
  const late = page.waitForResponse(response =>
    response.url().includes(`/scene/v1/list?spaceId=${home!.spaceId}`),
  )
  await button(page, '日志').tap()
  await leave(page)
  await button(page, '林家').tap()
  await button(page, '父母家').tap()
  await expect(button(page, '创建智能场景')).toBeVisible()
  await late
  // Checked only after the late list has come, since before that it couldn't have shown anything
  // wrong.
  await expect(row(page, '回家')).toHaveCount(0)
})

test('an owner whose role was lost on the way finds it by trying again; automations keep their wished state', async ({
  openApp,
  local,
  problems,
}) => {
  const { world } = local.home
  const automation = world.scenes.find(({ name }) => name === '开门亮灯')!
  // A copy with its own id and name gives two switches that can be tapped shortly after each
  // other.
  world.scenes.push({ ...automation, id: world.newId(), name: '关门灭灯' })
  local.faults.add({ path: '/space/v1/member/space/role', status: 500 })
  const page = await openApp(homeApp, { page: 'pages/scene/index' })
  await expect(button(page, '点击重试')).toBeVisible()
  local.faults.clear()
  await button(page, '点击重试').tap()
  await expect(button(page, '添加')).toBeVisible()
  forgiveConnections(problems)

  const [first, second] = ['开门亮灯', '关门灭灯'].map(name => shown(page).getByRole('switch', { name }))
  // Read instead of assumed, so all later checks hold whichever state the automation starts in.
  const wasOn = await first!.isChecked()
  // Each list takes 600 from now on. The second tap follows 300 after the first, so a list asked
  // for after the first arrives while the second is still being settled.
  local.faults.add({ path: '/scene/v1/list', delay: 600 })
  await first!.tap()
  await page.waitForTimeout(300)
  await second!.tap()
  // Until the lists have told both.
  for (let moment = 0; moment < 20; moment++) {
    // Twenty looks, 100 ms apart, cover about two seconds, while both lists are due within roughly
    // the first one. A single look could miss a switch that jumps back and forth.
    expect(await first!.isChecked()).toBe(!wasOn)
    await page.waitForTimeout(100)
  }
  await expect(second!).toBeChecked({ checked: !wasOn })

  // The next tap counts before new lists have come, and late ones don't undo it.
  for (const isOn of [wasOn, !wasOn]) {
    // The switch stands at `!wasOn` here, so the two rounds lead to `wasOn` and back again.
    await first!.tap()
    await expect(page.getByText(isOn ? '启用成功' : '禁用成功')).toBeVisible()
  }
  // Outlasts the delay of 600, so every list asked for by these taps has come before the last
  // look.
  await page.waitForTimeout(1500)
  await expect(first!).toBeChecked({ checked: !wasOn })

  // What was switched stays so without a new list.
  local.faults.clear()
  local.faults.add({ path: '/scene/v1/list', status: 500 })
  await first!.tap()
  await expect(button(page, '点击重试')).toBeVisible()
  // The failed list replaces nothing: the switch keeps what was tapped, even while another try is
  // offered.
  await expect(first!).toBeChecked({ checked: wasOn })
  forgiveConnections(problems)
})

test('a sensor lists its automations, switches one off, and begins a new one as its condition', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const { deviceId } = world.device('入户门磁')!
  const sceneOf = (text: string) => world.scenes.find(({ name }) => name === text)
  const page = await openApp(homeApp)
  await card(page, '入户门磁').tap()
  await shown(page).getByText('智能联动').tap()
  // `checked: true` lets the tap find the switch only while the automation is on, so it can't
  // switch it on by mistake.
  await shown(page).getByRole('switch', { name: '开门亮灯', checked: true }).tap()
  await expect(page.getByText('禁用成功')).toBeVisible()
  await expect(shown(page).getByRole('switch')).not.toBeChecked()
  expect(sceneOf('开门亮灯')!.state).toBe(0)

  await button(page, '添加').tap()
  // The sensor stands in the new automation without having been chosen, so only an action is
  // missing before it can be saved.
  await expect(row(page, '入户门磁')).toBeVisible()
  await add(page, 1, '选择已有智能场景')
  await row(page, '一键执行').tap()
  await row(page, '回家').tap()
  await button(page, '下一步').tap()
  await nameScene(page, '开门回家')
  await button(page, '保存').tap()
  await expect(page.getByText('添加成功')).toBeVisible()
  // The sensor brings two conditions, for its data points 1 and 4, in this order and with none
  // besides.
  expect(sceneOf('开门回家')!.triggerList).toMatchObject(
    [1, 4].map(dpidKey => ({ devicePropertyCondition: { deviceId, dpidKey } })),
  )
})

test('an invalid scene and an invalid group control are repaired', async ({ openApp, local }) => {
  const { world } = local.home
  const group = world.groupControls[0]!
  // Everything but the first action, copied before the repair: this is what must be left at the
  // end.
  const [, ...others] = group.groupActions
  // The group and its first action are both marked, since one makes the group appear among the
  // invalid ones and the other tells which action to delete.
  Object.assign(group, { isActive: 0, inactiveReason: '设备已移除' })
  group.groupActions[0]!.inactiveReason = '设备已移除'
  const page = await openApp(homeApp)
  // Deleting takes effect only with the 保存 that follows. Scenes and group controls are edited in
  // the same way, so this serves both.
  async function remove(item: Locator) {
    await swipeAside(item)
    await item.getByText('删除').tap()
    await button(page, '保存').tap()
  }
  await tap(page, '场景', '点击查看')
  await row(page, '夏夜').tap()
  await remove(shown(page).locator('.swipe-row', { hasText: '旧空调' }))
  // The button to run it shows that the repaired scene is back among the valid ones on the tab.
  await expect(button(page, '执行夏夜')).toBeVisible()
  expect(world.scenes.find(({ name }) => name === '夏夜')!.actionList).toMatchObject([
    { deviceWriteAction: { deviceName: '客厅窗帘' } },
  ])

  // The hint is still there, because the group control is invalid even after the scene was
  // repaired.
  await tap(page, '点击查看')
  await row(page, '全屋灯光').tap()
  await remove(shown(page).locator('.swipe-row', { hasText: '设备已移除' }))
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(group.groupActions).toEqual(others)
})

test('the invalid scenes are deleted, and no others', async ({ openApp, local }) => {
  const { world } = local.home
  // Without its sensor 开门亮灯 becomes invalid, in addition to 夏夜, which already is.
  world.removeDevice(world.device('入户门磁')!)
  const page = await openApp(homeApp)
  await tap(page, '场景', '点击查看')
  await expect(row(page, '开门亮灯')).toBeVisible()
  await tap(page, '全部删除')
  await tap(page, '确定')
  await expect(page.getByText('暂无失效场景')).toBeVisible()
  // Names the rest in full and in order: both invalid scenes are gone and no valid one went with
  // them.
  expect(world.scenes.map(({ name }) => name)).toEqual(['回家', '离家', '观影', '睡眠'])
  await leave(page)
  await expect(row(page, '回家')).toBeVisible()
  // Looked for only after the list is there again, as the hint would be missing on an unloaded tab
  // as well.
  await expect(shown(page).getByText('点击查看')).toHaveCount(0)
})
