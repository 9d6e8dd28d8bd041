/*
 * Adds remotes to an infrared hub in four ways: by brand, by having the hub hear the old remote,
 * by learning single keys and by learning whole states. The tests tap through the pages, play the
 * old remote with `infrared.press`, and read what the hub sent from the local home. During
 * matching a code goes out under the model being tried. Once the remote is made it appears as a
 * device, and its keys send numbered points instead.
 */
import type { Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { expect, homeApp, tapTwice, test } from '../fixtures'
import { button, card, tap } from './steps'

const press = (page: Page, name: string) => button(page, name).tap()

/** From the hub's page to the ways of adding a television. */
async function addTelevision(page: Page) {
  await card(page, '红外遥控器').tap()
  await press(page, '添加')
  await press(page, '电视')
}

/** Takes the remote that the cloud has made, and opens it. */
async function takeRemote(page: Page, name: string) {
  await expect(page.getByText(name)).toBeVisible()
  await press(page, '好的')
  await page.getByRole('button', { name }).tap()
  await expect(page.getByRole('heading', { name })).toBeVisible()
}

/**
 * A pair of the model and the code. Before anything was sent it is undefined, so a poll on it
 * simply goes on.
 */
const lastCode = ({ home }: Local) => home.infrared.sent.at(-1)

test('a television is added by its brand, and its remote sends the codes of the model that worked', async ({
  openApp,
  local,
}) => {
  local.home.infrared.makingTime = 100
  const page = await openApp(homeApp)
  await addTelevision(page)
  await press(page, '品牌查找')
  await page.getByPlaceholder('品牌中文名或英文名').fill('QINGWU')
  await press(page, '青梧')
  await press(page, '知道了')

  await press(page, '音量+')
  await expect.poll(() => lastCode(local)).toEqual(['2-19-1', '0x07'])
  // The first model is turned down, and the next code has to come from 2-19-2 instead of 2-19-1.
  await tapTwice(page, page.getByRole('button', { name: '不能控制 (0/3)' }))
  await press(page, '数字')
  await press(page, '0')
  await expect.poll(() => lastCode(local)).toEqual(['2-19-2', '0x19'])
  await local.phone.pressBack()
  for (let count = 0; count < 4; count++) await press(page, '能控制')

  await takeRemote(page, '青梧 202')
  const { world } = local.home
  // The new remote inherits the room of the hub it was added through.
  expect(world.device('青梧 202')!.roomId).toBe(world.device('红外遥控器')!.roomId)
  await press(page, 'OK')
  // Still the model that was confirmed, but the finished remote sends a point and its value in
  // place of a hex code.
  await expect.poll(() => lastCode(local)).toEqual(['2-19-2', { 1: 15 }])
})

test('the hub hears the old remote and finds its model; the air conditioner then obeys', async ({
  page,
  openApp,
  local,
}) => {
  local.home.infrared.makingTime = 100
  await page.clock.install()
  await openApp(homeApp)
  await card(page, '红外遥控器').tap()
  await press(page, '添加')
  await press(page, '空调')
  await press(page, '一键智能匹配')
  await press(page, '知道了')
  await press(page, '开始匹配')
  await expect(page.getByRole('heading', { name: '匹配结果' })).toBeVisible()
  local.home.infrared.press()
  // The clock is installed, so the page looks for what the hub heard only while this time passes.
  await page.clock.runFor(10_000)
  await press(page, '白桦 102')
  const power = page.getByRole('switch', { name: '开关' })
  await power.tap()
  // An air conditioner gets its whole state with each code, here as JSON text: on, 16 degrees,
  // mode 1 and fan 5.
  await expect
    .poll(() => lastCode(local))
    .toEqual(['1-2-2', '{"power_switch":true,"temp_set":16,"mode":1,"fan_speed_enum":5}'])
  for (let count = 0; count < 4; count++) await press(page, '能控制')
  await expect(page.getByRole('heading', { name: '完成匹配' })).toBeVisible()
  await page.clock.runFor(2000)
  await takeRemote(page, '白桦 102')
  // The new remote begins with the same settings but switched off, which is why raising the
  // temperature is refused at first.
  await expect.poll(() => lastCode(local)).toEqual(['1-2-2', { 1: false, 2: 16, 4: 1, 5: 5 }])
  await press(page, '升高温度')
  await expect(page.getByText('请先打开开关')).toBeVisible()
  await power.tap()
  await press(page, '升高温度')
  // One step up from 16 gives 17, and this time just the changed point is sent.
  await expect.poll(() => lastCode(local)).toEqual(['1-2-2', { 2: 17 }])
})

test('a television without a known model is learned key by key', async ({ openApp, local }) => {
  const { infrared } = local.home
  infrared.makingTime = 100
  const page = await openApp(homeApp)
  await addTelevision(page)
  await press(page, '学习匹配')
  // The characters & and = would split a query string if they went into it as they are. The name
  // must come back whole in the finished remote.
  await page.getByPlaceholder('请输入品牌').fill('A&type=2')
  await page.getByPlaceholder('请输入遥控器型号').fill('X 1')
  await press(page, '下一步')
  // Ending before a key was learned is refused with a hint, and the learning goes on.
  await press(page, '学习结束')
  await expect(page.getByText('请学习任意按键后保存')).toBeVisible()
  await press(page, '知道了')

  for (const code of ['0xA1', '0xA2']) {
    await press(page, '学习')
    await expect(page.getByText('等待接收数据')).toBeVisible()
    // Pressed only when the page says that it waits for data, so the code belongs to the key just
    // chosen.
    infrared.press(code)
    await expect(page.getByText('点击按键，确认家电被正常控制')).toBeVisible()
  }
  // The entry added last is this remote. The two codes lie under the keys in the order they were
  // learned.
  expect(Object.values(infrared.learned).at(-1)).toEqual({ '0x01': '0xA1', '0x03': '0xA2' })
  await press(page, '学习结束')
  await takeRemote(page, 'A&type=2-X 1')
  await press(page, '电源')
  await expect.poll(() => lastCode(local)).toEqual([Object.keys(infrared.learned).at(-1), { 1: 1 }])
})

test('an air conditioner without a known model is learned state by state', async ({ openApp, local }) => {
  const { infrared, world } = local.home
  infrared.makingTime = 100
  const page = await openApp(homeApp)
  async function hear(code: string) {
    await expect(page.getByText('请将遥控器对准设备中心')).toBeVisible()
    // The hub may not listen yet.
    await expect(async () => {
      // Pressed again in each round, with half a second for the learn button to return, which is
      // the sign that the code was taken.
      infrared.press(code)
      await expect(button(page, '学习')).toBeVisible({ timeout: 500 })
    }).toPass()
  }
  await card(page, '红外遥控器').tap()
  await tap(page, '添加', '空调', '学习匹配')
  await page.getByPlaceholder('请输入品牌').fill('老')
  await page.getByPlaceholder('请输入遥控器型号').fill('K1')
  await tap(page, '下一步')
  await tap(page, '知道了')
  await hear('0xA1')
  await expect(page.getByText('制冷模式-风速自动-温度16℃')).toBeVisible()
  await tap(page, '下一个', '学习')
  await hear('0xA2')
  // The first state holds the power alone. After the step to the next one, the second code is kept
  // under a full state with mode 2 and 17 degrees.
  expect(Object.values(infrared.learned)).toEqual([
    {
      '{"power_switch":true}': '0xA1',
      '{"power_switch":true,"mode":2,"temp_set":17,"fan_speed_enum":5}': '0xA2',
    },
  ])
  await tap(page, '学习结束', '好的')
  // The device does not exist until the remote is made, so the poll reads undefined at first.
  await expect.poll(() => world.device('老-K1')?.productId).toBe('0ZVSP0500508')
})
