/*
 * Tests the owner's start page, the notices and the intercom, including calls that come at awkward
 * moments. The local server plays the door stations and can be told to fail, delay or refuse,
 * while the phone records what the app asks of its call module. Many checks compare that record
 * with an exact list of calls, so the order in which it is read and emptied matters throughout.
 * `doorCalls.trouble` stays set until it is changed, and thus carries over from one step to the
 * next.
 */
import type { Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { stationsOf } from '../../local/estate/places/intercom'
import { homeProject } from '../../local/estate/places/projects'
import { estateApp, expect, tapTwice, test } from '../fixtures'

/**
 * Pages lying underneath can stay in the document, so the same text may be there twice; the
 * visible match is the one a user could tap.
 */
const shown = (page: Page, text: string) => page.getByText(text, { exact: true }).locator('visible=true')

test('the start page belongs to the chosen estate, whatever answers come late', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const owner = [...local.estate.sessions.values()].find(({ person }) => person.name === '林晓梅')!.person
  local.estate.intercomNews.add(owner.id)
  await openApp(estateApp, { user: 'owner' })
  await shown(page, '好的').tap()
  await expect(shown(page, '26℃')).toBeVisible()
  await expect(shown(page, '优')).toBeVisible()
  await expect(page.getByText('因二次供水水箱清洗')).toBeVisible()

  // A station that was looked at stands on the start page from then on.
  await shown(page, '门禁监控').tap()
  await shown(page, '1栋2单元门口机(离线)').tap()
  await tapTwice(page, shown(page, '小区正门'))
  await shown(page, '通话').tap()
  await expect(page.getByText('通话中...')).toBeVisible()
  await shown(page, '停止').tap()
  await expect(shown(page, '南门门口机')).toBeVisible()
  // What is known of the estate stays when it can't be asked for again.
  local.faults.add({ path: 'listProjectByHouse', status: 500, times: 1 })
  await local.phone.pressBack()
  await expect(shown(page, '系统异常，请稍后再试')).toBeVisible()
  await expect(shown(page, '小区正门')).toBeVisible()
  // The failed request must have logged one problem and no more; `splice(0)` also empties the
  // list.
  expect(problems.splice(0)).toHaveLength(1)

  // The first estate's answers are still under way when the second one is chosen.
  local.faults.add({ path: 'getUnreadNotice', delay: 1500, times: 1 })
  await shown(page, '更多功能').tap()
  await shown(page, '消息通知').tap()
  await shown(page, '您的房屋登记已通过审核').waitFor()
  await local.phone.pressBack()
  await shown(page, '澜湾花园').tap()
  await shown(page, '榕荫里').tap()
  await expect(shown(page, '21℃')).toBeVisible()
  await expect(page.getByText('A座门口机将于周六升级')).toBeVisible()
  // The first estate's notice is held back by 1500 ms. The check before this wait could pass while
  // it is still on its way; the one after it shows that the late answer has not replaced the newer
  // notice.
  await page.waitForTimeout(1500)
  await expect(page.getByText('A座门口机将于周六升级')).toBeVisible()
  // The station and the air quality seen earlier belong to the first estate and must not linger
  // under the second.
  await expect(shown(page, '小区正门')).toHaveCount(0)
  await expect(shown(page, '优')).toHaveCount(0)
  await shown(page, '认证登记').tap()
  await shown(page, '开通对讲').tap()
  await expect(shown(page, '本小区暂无开通对讲服务')).toBeVisible()

  // Any estate can be found by its city; this one has no service.
  await shown(page, '榕荫里').tap()
  await page.getByLabel('添加小区').tap()
  await shown(page, '福州市').tap()
  await page.locator('input:visible').fill('深')
  await shown(page, '深圳市').tap()
  await shown(page, '南城国际社区（二期）').tap()
  await expect(shown(page, '服务未开通，暂无法使用此服务')).toBeVisible()
})

test('notices are read one by one, or all at once', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'family', page: 'h-message-notification' })
  // Looks for the mark inside the one title, so reading a notice can be told apart from reading
  // them all.
  const unread = (title: string) => page.locator('b', { hasText: title }).getByLabel('未读')
  await expect(unread('停水检修')).toBeVisible()
  await shown(page, '关于本周四停水检修的通知').tap()
  await expect(page.getByText('请提前储水').locator('visible=true')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(unread('停水检修')).toHaveCount(0)
  await expect(unread('绿化养护')).toBeVisible()
  await shown(page, '全部已读').tap()
  await shown(page, '确定').tap()
  await expect(page.getByLabel('未读')).toHaveCount(0)
})

/** What the call module was asked since the last look, but for its start. */
function moduleCalls({ phone }: Local) {
  // Taking the events out empties the list, so a call returns what came since the one before.
  // Anything else that reads `phone.events` must therefore do so first. The prefix 'call ' has
  // five characters: 'call onHangUp' becomes 'onHangUp'.
  const names = phone.events.splice(0).map(({ name }) => name)
  return names.filter(name => name.startsWith('call ') && name !== 'call initSdk').map(name => name.slice(5))
}
/**
 * The calls expected when a ring is shown, in this order. Waiting for the second one means that
 * the first is in the list too.
 */
const ring = ['setCurrentSession', 'playBackgroundSoundEffect']

test('a visitor rings, wherever the owner is', async ({ openApp, local, page }) => {
  const { doorCalls } = local.estate
  const [gate, , unit] = stationsOf(homeProject) as [any, any, any]
  // Reads the events without removing them, so that `moduleCalls` still finds the ring afterwards.
  const rings = () =>
    expect.poll(() => local.phone.events.map(({ name }) => name)).toContain(`call ${ring[1]}`)
  const callEnds = () => expect(page.locator('[data-route$=h-call-rtc]')).toHaveCount(0)
  // Drops whatever was recorded before, so that the first comparison starts from an empty list.
  moduleCalls(local)

  await openApp(estateApp, { user: 'owner' })
  await shown(page, '消息通知').or(shown(page, '我的房屋')).first().waitFor()
  // The same station rings twice at once, yet the list below holds the two ring calls a single
  // time.
  await Promise.all([doorCalls.ring(unit), doorCalls.ring(unit, { again: true })])
  await rings()
  await expect(page.getByAltText('访客画面')).toBeVisible()
  // The lock fails first and opens later in the talk, which is why onOpenLock stands twice in the
  // expected list. The failure must not end the call.
  doorCalls.trouble = 'locked'
  await shown(page, '开锁').tap()
  await expect(shown(page, '开锁失败')).toBeVisible()
  doorCalls.trouble = undefined
  // Both the answer and the hang-up are tapped twice, but acceptTalk and onHangUp may each be sent
  // once.
  await tapTwice(page, shown(page, '接听'))
  await shown(page, '免提').tap()
  await shown(page, '开锁').tap()
  await expect(shown(page, '开锁成功')).toBeVisible()
  await expect(shown(page, '00:01')).toBeVisible()
  await tapTwice(page, shown(page, '挂断'))
  await callEnds()
  expect(moduleCalls(local)).toEqual([
    ...ring,
    'onOpenLock',
    'acceptTalk',
    'startRemoteView',
    'handFreeOpen',
    'onOpenLock',
    'onHangUp',
  ])

  // On another page, while the application is in the background; the visitor gives up.
  await shown(page, '门禁监控').tap()
  await local.phone.showApplication(false)
  await doorCalls.ring(unit)
  await rings()
  await local.phone.showApplication(true)
  await expect(shown(page, '邀请你通话')).toBeVisible()
  await doorCalls.end(gate)
  // Ends arrive for two stations, though one call is on the screen; a single onHangUp may follow.
  await doorCalls.end(unit)
  await callEnds()
  expect(moduleCalls(local)).toEqual([...ring, 'onHangUp'])

  // While the owner looks through another station; the talk that can't be had comes first.
  doorCalls.trouble = 'lost'
  await shown(page, '小区正门').tap()
  await shown(page, '通话').tap()
  await expect(shown(page, '通话连接失败，请重试')).toBeVisible()
  // After the failed talk the button is offered again and the monitor stays open. The ring then
  // comes over it, and going back hangs up once and lands on the list of stations.
  await expect(shown(page, '通话')).toBeVisible()
  await doorCalls.ring(unit)
  await rings()
  await local.phone.pressBack()
  await callEnds()
  await expect(shown(page, '南门门口机')).toBeVisible()
  expect(moduleCalls(local)).toEqual([
    'monitorDevice',
    'startRemoteView',
    'monitorToTalk',
    ...ring,
    'onHangUp',
  ])

  doorCalls.trouble = 'busy'
  await shown(page, '小区正门').tap()
  await expect(shown(page, '设备正忙，请稍后再试')).toBeVisible()
  await expect(shown(page, '南门门口机')).toBeVisible()
  doorCalls.trouble = undefined
  // A busy station never shows a picture, so nothing was started and no onHangUp is expected.
  expect(moduleCalls(local)).toEqual(['monitorDevice'])
})

test('a visitor who rings while pages load is shown, and one who has gone is not', async ({
  openApp,
  local,
  page,
}) => {
  const { doorCalls } = local.estate
  const unit = stationsOf(homeProject)[2]!
  // The promise is kept and awaited later, so that the ring is already under way while the app
  // loads.
  const early = doorCalls.ring(unit)
  await openApp(estateApp, { user: 'owner' })
  await early
  await shown(page, '拒绝').tap()
  await expect(page.getByText('因二次供水水箱清洗')).toBeVisible()

  let letPageCome = () => {}
  // Hands the promise's resolver out to `letPageCome`. Requests for the call page wait on it,
  // which lets the test fix the order: ring, end of the ring, and only then the page.
  const isComing = new Promise<void>(resolve => (letPageCome = resolve))
  await page.route(/h-call-rtc/, async route => {
    await isComing
    await route.continue()
  })
  // The call page was already loaded for the first ring. Loading the app afresh makes the browser
  // ask for it again, and so run into the route that holds it back.
  await page.reload()
  await page.getByText('因二次供水水箱清洗').waitFor()
  moduleCalls(local)
  await doorCalls.ring(unit)
  await expect(page.locator('[data-route$=h-call-rtc]')).toBeVisible()
  await doorCalls.end(unit)
  letPageCome()
  await expect(page.locator('[data-route$=h-call-rtc]')).toHaveCount(0)
  // playBackgroundSoundEffect is missing here on purpose: the visitor left before the page
  // arrived, so it must not sound, though the session still has to be hung up.
  expect(moduleCalls(local)).toEqual(['setCurrentSession', 'onHangUp'])
})

const call = 'h-call-rtc?deviceID=RTC-1&deviceAlias=东门&deviceName=东门&roomid=1'

test('the host opens a call first: Android goes on to the start page, iOS closes the application', async ({
  openApp,
  local,
  page,
}) => {
  moduleCalls(local)
  await openApp(estateApp, { user: 'owner', page: call, permissions: 'refused' })
  await shown(page, '接听').tap()
  await expect(shown(page, '请先开启蓝牙、录音权限')).toBeVisible()
  await local.phone.pressBack()
  await expect(page.getByText('因二次供水水箱清洗')).toBeVisible()
  expect(moduleCalls(local).at(-1)).toBe('onHangUp')

  await openApp(estateApp, { user: 'owner', page: call, permissions: 'refused', platform: 'ios' })
  await shown(page, '接听').tap()
  await shown(page, '挂断').tap()
  await expect.poll(() => local.phone.events.map(({ name }) => name)).toContain('event_app_common_close')
  // Has to come after the poll above, because `moduleCalls` empties the very list that the poll
  // reads.
  expect(moduleCalls(local).at(-1)).toBe('onHangUp')
  // Being sent to the background and brought back stands for opening the app again. The start page
  // must then be there, not the finished call.
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await expect(page.getByText('因二次供水水箱清洗')).toBeVisible()

  // Its back gesture leaves a call at once, which must not go on without a screen.
  await openApp(estateApp, { user: 'owner', platform: 'ios' })
  await page.getByText('因二次供水水箱清洗').waitFor()
  await local.estate.doorCalls.ring(stationsOf(homeProject)[2]!)
  await shown(page, '接听').tap()
  await local.phone.pressBack()
  await expect(page.getByText('因二次供水水箱清洗')).toBeVisible()
  // A round of this poll empties the list, so the next one sees just what came since. It ends with
  // the round whose last call is onHangUp.
  await expect.poll(() => moduleCalls(local).at(-1)).toBe('onHangUp')
})

test("the door monitor unlocks with the owner's room behind that door", async ({ openApp, local }) => {
  const page = await openApp(estateApp, { user: 'owner', page: 'h-monitor-device-list' })
  await shown(page, '3栋1单元门口机').tap()
  await shown(page, '开锁').tap()
  await expect(shown(page, '开锁成功')).toBeVisible()
  expect(local.phone.events.filter(({ name }) => name === 'call onOpenLock')).toMatchObject([
    { data: ['MJ01000007', 'RTC-MJ01000007-1', '00050602'] },
  ])
})
