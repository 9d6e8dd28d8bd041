/*
 * Uses cameras and the doorbell on the pages, and reads what came of it from the simulated phone:
 * `views.video` and `views.talk` hold the state of picture and microphone, `events` what the
 * application told its host. These change some time after a tap, so they are polled through
 * functions that read them afresh. Rings go the other way, from the local world as messages to the
 * application.
 */
import { expect, homeApp, tapTwice, test } from '../fixtures'
import { button, card, commandsOf, openMore, row, tap } from './steps'

/**
 * The Swedish format reads like 2030-05-04 01:30:00, which `Date` takes for local time. So at
 * 17:30 UTC on the 3rd `getDate()` gives 4, Shanghai's day, whatever the machine's zone. It is
 * good for calendar fields, not as a moment.
 */
const today = new Date(new Date().toLocaleString('sv', { timeZone: 'Asia/Shanghai' }))
const yesterday = new Date(today.getTime() - 24 * 3600_000)

test('a camera is watched, talked through, recorded and turned; nothing runs on after leaving', async ({
  openApp,
  local,
}) => {
  const { deviceId } = local.home.world.device('门口摄像机')!
  const page = await openApp(homeApp, { page: `pages/detail/ipc-detail?deviceId=${deviceId}` })
  const video = () => local.phone.views.video
  // Hides the imported `button` within this test, and searches the whole page.
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await expect.poll(() => video().isLive).toBe(true)

  await page.locator('.picture').tap()
  await button('声音').tap()
  await expect.poll(() => video().hasSound).toBe(true)
  await button('清晰度').tap()
  await page.getByText('超清').tap()
  await expect.poll(() => video().level).toBe('3')
  await button('防御').tap()
  await expect(page.getByText('启动成功')).toBeVisible()
  await button('截图').tap()
  await expect(page.getByText('截图成功，截图照片已保存到系统相册中')).toBeVisible()
  // Who taps twice doesn't mean on and off again.
  await tapTwice(page, button('录制'))
  // Had the second tap counted, talking would be off again when both states are checked below.
  await tapTwice(page, button('对讲'))
  await expect(page.getByText('00:00:01')).toBeVisible()
  await expect.poll(video).toMatchObject({ isTalking: true, isRecording: true })

  await page.locator('.picture').tap({ position: { x: 180, y: 40 } })
  // The first tap shows the controls or hides those that were still there. `isVisible` answers at
  // once, and in the latter case one more tap brings them back.
  if (!(await button('全屏').isVisible())) await page.locator('.picture').tap({ position: { x: 180, y: 40 } })
  await button('全屏').tap()
  const told = (name: string) => local.phone.events.filter(event => event.name === name).at(-1)?.data
  await expect.poll(() => told('orientation')).toBe('landscape')
  // The phone merely notes the wish for landscape, so the test turns the screen itself. Full
  // screen is reported after that.
  await page.setViewportSize({ width: 812, height: 375 })
  await expect.poll(() => told('fullScreen')).toBe(true)
  await page.locator('.picture').tap({ position: { x: 400, y: 180 } })
  await expect(page.getByText('返回')).toBeVisible()

  await local.phone.pressBack()
  await expect.poll(video).toMatchObject({ isLive: false, isTalking: false, isRecording: false })
  await expect
    .poll(() => [told('orientation'), told('fullScreen')])
    .toEqual([expect.stringMatching('portrait'), false])
})

test('a day with 200 recordings scrolls and plays; alarms are sorted by day and type', async ({
  openApp,
  local,
}) => {
  const { deviceId } = local.home.world.device('门口摄像机')!
  const page = await openApp(homeApp, { page: `pages/detail/ipc-detail?deviceId=${deviceId}` })
  const playing = () =>
    local.phone.views.video.recording as { isPaused: boolean; position: number } | undefined
  await page.getByRole('tab', { name: '录像' }).tap()
  await page.getByText('今日').first().tap()
  // On the first of a month yesterday lies on the calendar's previous leaf.
  if (yesterday.getMonth() !== today.getMonth()) await page.getByRole('button', { name: '上个月' }).tap()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: String(yesterday.getDate()), exact: true })
    .tap()
  await page.getByRole('button', { name: '确定' }).tap()

  await expect(page.getByText('23:53')).toBeVisible()
  const rows = page.locator('.recording')
  // Of the day's 200 recordings fewer than 60 rows may be in the document at a time.
  expect(await rows.count()).toBeLessThan(60)
  // Scrolls to the end again at each try, because the end can move as further rows come in.
  await expect
    .poll(async () => {
      await page
        .locator('.scroll-list')
        .first()
        .evaluate(list => list.scrollTo(0, list.scrollHeight))
      return page.getByText('00:01', { exact: true }).count()
    })
    .toBe(1)
  await page.getByText('00:01', { exact: true }).tap()
  await expect.poll(() => playing()?.isPaused).toBe(false)
  await expect.poll(() => local.phone.views.video.isLive).toBe(false)

  const track = (await page.locator('.van-slider').boundingBox())!
  await page.touchscreen.tap(track.x + track.width / 2, track.y + track.height / 2)
  await expect.poll(() => playing()?.position).toBeGreaterThan(40)
  await page.getByRole('button', { name: '暂停' }).tap()
  await expect.poll(() => playing()?.isPaused).toBe(true)

  await page.getByRole('tab', { name: '消息' }).tap()
  await expect(page.locator('.alarm').first()).toBeVisible()
  await expect(page.locator('.day-row:visible')).toHaveCount(1)
  await page.locator('.day-row:visible').tap()
  // The days have two digits here, 4 being 04, unlike those in the calendar of the recordings.
  await page.getByRole('dialog').getByText(String(yesterday.getDate()).padStart(2, '0')).tap()
  await page.getByRole('button', { name: '人体检测' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  // An alarm of the chosen type must show first, as an empty list would have none of the other
  // type either.
  await expect(page.getByText('检测到有人').first()).toBeVisible()
  await expect(page.locator('.alarm', { hasText: '画面变化' })).toHaveCount(0)

  await page.getByRole('tab', { name: '实时视频' }).tap()
  await expect.poll(() => local.phone.views.video.isLive).toBe(true)
})

test('the doorbell rings, is answered, the door opens, and the microphone closes', async ({
  openApp,
  local,
}) => {
  const { deviceId, spaceId } = local.home.world.device('推拉门锁')!
  // The end of the ring is sent as text, in milliseconds since 1970: with 2 seconds it soon runs
  // out unanswered, with 60 there is time to answer.
  const ring = (room: string, seconds: number) =>
    local.home.world.emit('message', `/smart-home-device/${spaceId}/device/doordell/call`, {
      deviceId,
      extra: { expirationTime: String(Date.now() + seconds * 1000), strRoomId: room },
    })
  const page = await openApp(homeApp)
  const shown = page.locator('.page:not(.hidden)')
  const talk = () => local.phone.views.talk
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  // A ring before the application has subscribed would reach nobody. The topics of all clients are
  // joined into one text to search.
  await expect
    .poll(() => [...local.home.world.subscriptions.values()].flatMap(topics => [...topics]).join())
    .toContain('doordell/call')

  ring('1', 2)
  await expect(page.getByText('来访对讲')).toBeVisible()
  await expect(page.getByText('门铃呼叫时间已过期')).toBeVisible()
  await expect(shown).toHaveAttribute('data-route', 'pages/index/index')

  ring('2', 60)
  await expect(page.getByText('来访对讲')).toBeVisible()
  // Rings while another call waits or is under way must not take its place: the room answered is
  // still 2.
  ring('3', 60)
  await page.getByRole('button', { name: '接听' }).tap()
  await expect.poll(talk).toMatchObject({ room: '2', isTalking: true })
  ring('4', 60)
  await page.getByRole('button', { name: '开锁' }).tap()
  await expect(page.getByText('开锁成功')).toBeVisible()
  expect(local.home.intercom.opened).toEqual([deviceId])
  await page.getByRole('button', { name: '挂断' }).tap()
  await expect.poll(talk).toMatchObject({ room: '', isTalking: false })
  await expect(shown).toHaveAttribute('data-route', 'pages/detail/detail')

  ring('5', 60)
  await page.getByRole('button', { name: '接听' }).tap()
  await expect.poll(() => talk().isTalking).toBe(true)
  // Hiding the application ends the call as well, and on return the page of the lock is there, not
  // the call.
  await local.phone.showApplication(false)
  await expect.poll(talk).toMatchObject({ room: '', isTalking: false })
  await local.phone.showApplication(true)
  await expect(shown).toHaveAttribute('data-route', 'pages/detail/detail')
})

test('the benches of camera and intercom work through all their steps', async ({ openApp, local }) => {
  const page = await openApp(homeApp, { page: 'pages/test/talk-component-demo' })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).tap()
  const status = page.locator('p[role=status]')
  await press('接听对讲')
  await expect(page.getByText('请先进入房间')).toBeVisible()
  await press('获取房间参数')
  await press('确定')
  await press('初始化')
  await expect(status).toContainText('初始化成功，可以进入房间')
  await press('进入房间')
  await expect(status).toContainText('本机已进入房间')
  // Turned off before the call is taken, the sound must stay off while talking begins.
  await press('关闭声音')
  await press('接听对讲')
  await expect(page.getByText('已关闭声音')).toBeVisible()
  await expect.poll(() => local.phone.views.talk).toMatchObject({ isTalking: true, hasSound: false })
  await press('设备退出房间')
  await expect(status).toContainText('本机已离开房间')

  await openApp(homeApp, { page: 'pages/test/videoindex' })
  await press('开始')
  await expect.poll(() => local.phone.views.video.isLive).toBe(true)
  await press('播放')
  await expect.poll(() => local.phone.views.video.isLive).toBe(false)
})

test('the camera turns for as long as an arrow is held', async ({ openApp, local }) => {
  const page = await openApp(homeApp)
  const turns: object[] = []
  await page.exposeFunction('noteTurn', (request: object) => void turns.push(request))
  // Wraps the page's `nativeHost.view`, so that views made from now on pass their `plz` requests
  // to `noteTurn` before carrying them out. This has to precede the opening of the camera, whose
  // view would otherwise go unnoticed.
  await page.evaluate(`{
    const { view } = nativeHost
    nativeHost.view = (...wishes) => {
      const made = view(...wishes)
      const action = made.action.bind(made)
      made.action = (request, answer) => (request.method === 'plz' && noteTurn(request), action(request, answer))
      return made
    }
  }`)
  await card(page, '门口摄像机').tap()
  await expect.poll(() => local.phone.views.video.isLive).toBe(true)
  // `Object.entries` gives the index as text, which is the command: 向左 is '0', 向下 is '3'.
  for (const [cmd, name] of Object.entries(['向左', '向右', '向上', '向下'])) {
    const [start, stop] = ['1', '0'].map(param => ({ method: 'plz', param, cmd, speed: '2' }))
    await button(page, name).hover()
    await page.mouse.down()
    // Holding sends one start with param '1' and nothing more; the stop with '0' comes on release.
    await expect.poll(() => turns).toEqual([start])
    // It is let go beside the arrow.
    await page.mouse.move(5, 600)
    await page.mouse.up()
    await expect.poll(() => turns).toEqual([start, stop])
    // Emptied in place, as `noteTurn` goes on filling this same array.
    turns.length = 0
  }
})

test('the picture of a camera’s alarm is enlarged, and the camera is told how to warn', async ({
  openApp,
}) => {
  const page = await openApp(homeApp)
  // Set up before the choice is made, so that the command it sends is caught.
  const commands = commandsOf(page)
  await card(page, '门口摄像机').tap()
  await page.getByRole('tab', { name: '消息' }).tap()
  await page.locator('.alarm').first().tap()
  await page.locator('.enlarged').tap()
  await expect(page.locator('.enlarged')).toBeHidden()
  await openMore(page)
  await tap(page, '智能侦测', '设置提醒方式', '提示音')
  await expect(row(page, '设置提醒方式')).toContainText('提示音')
  await expect.poll(() => commands).toEqual([{ 3: 1 }])
})
