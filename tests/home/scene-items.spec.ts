/*
 * Builds and edits scenes item by item, and compares the lists stored in `world.scenes` with what
 * was chosen. `tap` takes a row of texts and taps them in order, so one call can lead through
 * several views. The stored lists are read after the message that saving succeeded, or polled,
 * because choices stay in the editor until the scene itself is saved.
 */
import type { Page } from '@playwright/test'
import { bodyOf, type SceneItem } from '@home/pages/scene/items'
import { button, expect, homeApp, shown, tapTwice, test } from '../fixtures'
import { tap } from './steps'

/** Conditions come first, actions last. */
const addCondition = (page: Page) => shown(page).getByRole('button', { name: '添加' }).first().tap()
const addAction = (page: Page) => shown(page).getByRole('button', { name: '添加' }).last().tap()

test('an automation holds every kind of condition and action, as the user chose them', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp)
  await tap(page, '场景')
  await page.getByRole('button', { name: '添加' }).tap()

  await test.step('conditions', async () => {
    // A new automation asks for its first condition by itself; only the later ones go through
    // `addCondition`.
    await tap(page, '设备状态变化时', '书房', '书房温湿度', '温度', '大于')
    await shown(page)
      .locator('.van-slider')
      .tap({ position: { x: 160, y: 2 } })
    await tap(page, '下一步')
    // Each entry is the way from the kind of condition to its last choice. The ways differ in
    // length: a button such as 紧急呼叫 has no value to choose.
    const choices = [
      ['客厅开关', '开关1', '打开'],
      ['客厅空调', '模式', '制热'],
      ['卧室紧急按钮', '紧急呼叫'],
      ['玄关场景面板', '按键1', '回家'],
    ]
    for (const choice of choices) {
      await addCondition(page)
      await tap(page, '设备状态变化时', ...choice, '下一步')
    }
    await addCondition(page)
    await tap(page, '定时')
    // One view takes the place of another: the second tap isn't meant for it.
    await tapTwice(page, shown(page).getByText('重复'))
    // Chosen in the wrong order on purpose: the stored text must still name Monday before
    // Wednesday.
    await tap(page, '周三')
    await tap(page, '周一')
    await tapTwice(page, button(page, '确定'))
    await tap(page, '下一步')
  })

  await test.step('actions', async () => {
    await addAction(page)
    // One visit to the device sets three functions, so it leaves three actions in the list: 开关, 模式
    // and 温度设置.
    await tap(page, '控制单个设备', '客厅空调', '开关', '打开', '保存', '模式', '制冷', '温度设置')
    await shown(page)
      .getByRole('dialog')
      .locator('.van-slider')
      .tap({ position: { x: 160, y: 2 } })
    await tap(page, '保存', '下一步')
    await addAction(page)
    await tap(page, '选择已有智能场景', "选择'一键执行'", '回家', '下一步')
    await addAction(page)
    // The delay is taken as offered, which is the 1分0秒 expected below.
    await tap(page, '延时执行', '下一步')
    await addAction(page)
    await tap(page, '控制单个设备', '玄关场景面板', '按键1', '回家', '下一步')
    await addAction(page)
    await tap(page, '控制单个设备', '厨房插座', '倒计时', '2小时', '保存', '下一步')
    await addAction(page)
    await tap(page, '选择已有智能场景', "选择'自动化'", '开门亮灯', '启用', '下一步')
  })

  await tap(page, '场景名称')
  await page.getByPlaceholder('请输入').fill('全部')
  await tap(page, '确定', '保存')
  await expect(page.getByText('添加成功')).toBeVisible()

  const scene = local.home.world.scenes.find(({ name }) => name === '全部')!
  // The body of a condition has the one description, that of an action the other, so one function
  // reads both lists.
  const texts = (items: SceneItem[]) =>
    items.map(bodyOf).map(({ conditionDescribe, actionDescribe }) => conditionDescribe ?? actionDescribe)
  // The order is that of adding. The temperature depends on where the slider was touched, so only
  // its form is checked.
  expect(texts(scene.triggerList)).toEqual([
    expect.stringMatching(/^温度:大于[\d.]+°C$/),
    '开关1:开启',
    '模式:制热',
    '紧急呼叫:开启',
    '回家:开启',
    '周一,周三上午07:00:00执行',
  ])
  expect(texts(scene.actionList)).toEqual([
    '开关:开启',
    '模式:制冷',
    expect.stringMatching(/^温度设置:[\d.]+°C$/),
    '一键执行:执行',
    '延时:1分0秒',
    '回家:开启',
    '倒计时:2小时',
    '自动化:执行',
  ])
})

test('a condition is edited in its place, and who goes back changes nothing', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(homeApp)
  const title = (text: string) => expect(shown(page).getByRole('heading', { name: text })).toBeVisible()
  await tap(page, '场景', '开门亮灯', '入户门磁')
  await title('门窗状态')
  // Each Escape goes back one view, from the value to the choice of function and then to the
  // editor, without taking over anything.
  await page.keyboard.press('Escape')
  await title('选择功能')
  await page.keyboard.press('Escape')
  await title('编辑场景')

  // The list of devices fails once, so the view must offer another try and then open where it was
  // meant to.
  local.faults.add({ path: '/device/v1/scene/device/list', status: 500, times: 1 })
  await tap(page, '入户门磁')
  await expect(page.getByText('加载失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await tap(page, '刷新')
  await title('门窗状态')
  await page.keyboard.press('Escape')
  // Another function of the same sensor is chosen while its old condition is being edited.
  await tap(page, '电池电量', '等于', '下一步')
  await tap(page, '客厅开关', '关闭', '保存')
  await tap(page, '保存')
  await expect(page.getByText('修改成功')).toBeVisible()

  const { triggerList, actionList } = local.home.world.scenes.find(({ name }) => name === '开门亮灯')!
  // One entry only: the battery condition has taken the place of the door condition instead of
  // joining it.
  expect(triggerList).toMatchObject([
    { devicePropertyCondition: { propertiesName: 'battery_percentage', dpidValue: 0, termType: 'eq' } },
  ])
  expect(actionList).toMatchObject([
    { deviceWriteAction: { dpidValue: false, actionDescribe: '开关2:关闭' } },
  ])
})

test('a stored weather condition gets another level and city', async ({ openApp, local }) => {
  // Looked up anew at each call, so that polling also sees an object that saving has put in the
  // old one's place.
  const scene = () => local.home.world.scenes.find(({ name }) => name === '开门亮灯')!
  const weatherCondition = { weatherKey: 'humidity', weatherValue: 40, termType: 'lt' }
  // Stored without a city and without the other fields of a trigger; `as never` lets this short
  // form past the types.
  scene().triggerList = [{ triggerType: 'weather', weatherCondition }] as never
  const page = await openApp(homeApp)
  await tap(page, '场景', '开门亮灯', '室外环境变化时', '潮湿', '当前城市', '福建省', '厦门市', '确认')
  await tap(page, '下一步', '保存')
  // 潮湿 turns "below 40" into "above 71", so value and comparison must both change, not just the
  // city.
  await expect
    .poll(() => scene().triggerList)
    .toMatchObject([{ weatherCondition: { weatherValue: 71, termType: 'gt', cityName: '厦门市' } }])
})
