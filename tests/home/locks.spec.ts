/*
 * Works with the door locks of the local home: temporary passwords, the log, members and their
 * credentials. The tests go through the pages and compare the result with the lock's record in
 * `world.locks`, which is found by device id. The first one also gathers what the page logs,
 * visits and requests, to prove that a password's digits do not stay behind. The log test fills a
 * lock with thousands of entries and delays one answer, so that the answer for one tab arrives
 * while another is open.
 */
import type { Page } from '@playwright/test'
import { makeLog } from '../../local/home/locks'
import { expect, homeApp, shown, test } from '../fixtures'
import { button, card, enter, leave, row, tap } from './steps'

const press = (page: Page, name: string) => button(page, name).tap()

test('a temporary password is made, copied, listed and deleted, and its digits stay nowhere', async ({
  page,
  openApp,
  local,
}) => {
  // Gathered from before the app opens, so nothing that the page logs or puts into an address at
  // its start is missed.
  const lines: string[] = []
  page.on('console', message => lines.push(message.text()))
  page.on('framenavigated', frame => lines.push(frame.url()))
  page.on('request', request => lines.push(request.url()))
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  const { world } = local.home
  const { deviceId } = world.device('入户门锁')!
  await openApp(homeApp, { page: `pages/detail/detail?deviceId=${deviceId}` })
  await page.getByText('临时密码').tap()
  // The same words stand elsewhere too, so the second tap is confined to the rows of the menu.
  await page.locator('.menu-rows').getByText('临时密码').tap()
  await press(page, '添加')

  await press(page, '随机生成')
  const field = page.getByPlaceholder('请输入7位密码')
  await expect(field).toHaveValue(/^\d{7}$/)
  const code = await field.inputValue()
  await press(page, '复制')
  await expect(page.getByText('复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code)
  await page.getByPlaceholder('请输入(选填)').fill('保姆')

  await page.getByText('失效时间').tap()
  // A year ahead, so the time of expiry lies in the future whenever the test runs.
  const nextYear = String(new Date().getFullYear() + 1)
  await page.locator('.van-picker-column').first().getByText(nextYear).tap()
  await press(page, '确定')
  await expect(page.getByText(nextYear).first()).toBeVisible()
  await page.getByText('使用次数', { exact: true }).tap()
  await page.getByRole('dialog').getByRole('textbox').fill('5')
  await press(page, '确定')
  await press(page, '提交')

  await expect(page.getByText('使用次数：5次')).toBeVisible()
  const lock = world.locks[deviceId]!
  // The lock holds exactly the one code that was shown and copied.
  expect(Object.values(lock.codes)).toEqual([code])
  await expect(page.getByText(code)).toHaveCount(0)
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  // Storage, console output and addresses are searched together. What is left after the filter are
  // the texts that contain the digits, so a failure shows where they leaked.
  expect([stored, ...lines].filter(text => text.includes(code))).toEqual([])

  await page.getByText('保姆').tap()
  await press(page, '删除')
  await press(page, '确定')
  await expect(page.getByText('暂无有效密码')).toBeVisible()
  expect(lock.codes).toEqual({})
})

test('the log scrolls through thousands of entries, and its tabs never mix', async ({ openApp, local }) => {
  const { world } = local.home
  const { deviceId } = world.device('推拉门锁')!
  const lock = world.locks[deviceId]!
  // Three alarms an hour apart come first, then 5000 operations ten minutes apart, which is about
  // 35 days of them.
  lock.log = [
    ...makeLog(world, '0', { count: 3, distance: 3600_000 }),
    ...makeLog(world, '1', { count: 5000, distance: 600_000 }),
  ]
  const page = await openApp(homeApp, { page: `pages/doorlock/doorlock-log?deviceId=${deviceId}` })
  await expect(page.getByText('门未关好')).toBeVisible()
  await expect.poll(() => lock.log[0]!.readStatus).toBe(true)

  // Delays just the next page of entries, which the operations tab asks for. By the time it
  // arrives, the alarms are on screen again.
  local.faults.add({ path: 'get-device-alarm-page', delay: 300, times: 1 })
  const late = page.waitForResponse(
    response => response.request().postData()?.includes('"alarmType":"1"') === true,
  )
  await page.getByRole('tab', { name: '操作日志' }).tap()
  await page.getByRole('tab', { name: '告警消息' }).tap()
  await expect(page.getByText('门未关好')).toBeVisible()
  await late
  await expect(page.getByText('使用')).toHaveCount(0)

  await page.getByRole('tab', { name: '操作日志' }).tap()
  const list = page.locator('.day-log')
  await expect(list.getByText('使用').first()).toBeVisible()
  // Whatever has been loaded counts as read.
  await expect
    .poll(
      async () => {
        // Each try scrolls to the end again, as the list grows with every page that is loaded.
        await list.evaluate(element => element.scrollTo(0, element.scrollHeight))
        // Three alarms lie in front, so index 150 is the 148th operation, and it is marked as read
        // only after scrolling down to it.
        return lock.log[150]!.readStatus
      },
      { intervals: [50] },
    )
    .toBe(true)
  await expect(list.getByText('使用').first()).toBeVisible()
  // Far more entries than these have been loaded, so fewer than 60 in the document show that the
  // list draws just a part of them.
  expect(await list.locator('.entry').count()).toBeLessThan(60)
})

test('a member of a lock shows her credentials, and is renamed', async ({ openApp, local }) => {
  const { world } = local.home
  const page = await openApp(homeApp)
  await card(page, '入户门锁').tap()
  await tap(page, '成员管理', '林奶奶')
  // An array makes the comparison cover number and order of the sections as well: the kinds that
  // she lacks are listed too, marked 无.
  await expect(shown(page).locator('.members section')).toHaveText([
    '指纹指纹1',
    '密码无',
    '卡片卡片1',
    '人脸无',
  ])
  await page.goBack()
  await button(page, '名称自定义').tap()
  await enter(page, '外婆')
  await expect(button(page, '外婆')).toBeVisible()
  const { members } = world.locks[world.device('入户门锁')!.deviceId]!
  // The two other members keep their names, and the order stays.
  expect(members.map(({ nickName }) => nickName)).toEqual(['林晓', '周宁', '外婆'])
})

test('a card and a temporary password of a lock are renamed', async ({ openApp, local }) => {
  const { world } = local.home
  const { passwords } = world.locks[world.device('推拉门锁')!.deviceId]!
  // Put into the lock's record before the app opens, so there is a temporary password to rename.
  passwords.push({ id: world.newId(), passwordType: '3', passwordName: '保姆', repeatCount: 5 })
  const page = await openApp(homeApp)
  await card(page, '推拉门锁').tap()
  await tap(page, '凭证管理', '卡片')
  await expect(row(page, '5(门卡)')).toBeVisible()
  await button(page, '重命名').tap()
  await enter(page, '备用卡', '保存')
  await expect(row(page, '5(备用卡)')).toBeVisible()
  await leave(page)
  await tap(page, '临时密码')
  await row(page, '临时密码').tap()
  await tap(page, '保姆', '重命名')
  await enter(page, '钟点工', '保存')
  await expect(row(page, '钟点工')).toBeVisible()
  // The list held five passwords before the push, so the new one has index 5 and the slice from 3
  // gives the last three. The first of them was not renamed and must be unchanged.
  expect(passwords.slice(3).map(({ passwordName }) => passwordName)).toEqual(['家人', '备用卡', '钟点工'])
})
