/*
 * Works the hand-operated test pages of the home application against the simulated world in
 * `local.home`. The first two tests open a page directly, press its rows and buttons, and check
 * both the text on screen and the state of the world: a lamp's point, or the topics of a client.
 * The third needs no simulated device: it puts a frame into the page and talks to it by window
 * messages.
 */
import { expect, homeApp, shown, test } from '../fixtures'
import { button, row } from './steps'

test('a gateway is found, asked, heard and told over the home network by hand', async ({
  openApp,
  local,
}) => {
  const lamp = local.home.world.device('客厅开关')!
  // The switch must start off, or the `true` expected after 设备控制 would prove nothing.
  local.home.world.change(lamp, { 1: false })
  const page = await openApp(homeApp, { page: 'pages/test/index' })
  await row(page, '调用插件测试').tap()
  await expect(page.getByText(new RegExp(`接收插件传递值 .*${lamp.deviceId}`))).toBeVisible()

  await row(page, 'ios 订阅设备').tap()
  await expect(page.getByText('ios订阅回调')).toBeVisible()
  await row(page, '设备控制').tap()
  await expect(page.getByText(new RegExp(`ios订阅回调 .*${lamp.deviceId}`))).toBeVisible()
  // Read once, without polling: the callback with the lamp's id is on screen by now, so the change
  // has already happened.
  expect(lamp.points[0]!.value).toBe(true)

  await page.getByPlaceholder('设备ip地址').fill('192.168.1.11')
  await row(page, '获取网关子设备列表').tap()
  await expect(page.getByText(new RegExp(`数据回调:.*${lamp.deviceId}`))).toBeVisible()
  await row(page, '局域网搜索设备').tap()
  await expect(page.getByText(/设备发现回调 .*uuid/)).toBeVisible()
})

test('the broker is joined by hand, and the messages of a topic are listed, the newest first', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const user = world.users[0]!
  // Looked up afresh on each poll. Until a client named by-hand is known, the list is empty
  // instead of failing.
  const topics = () => [...(world.subscriptions.get('by-hand') ?? [])]
  const page = await openApp(homeApp, { page: 'pages/test/mqtt-test' })
  // The application shares the phone's one client with this page, and must be through with its own start.
  await expect.poll(() => world.subscriptions.size).toBe(1)
  await page.getByPlaceholder('客户端ID').fill('by-hand')
  await page.getByPlaceholder('用户名').fill(user.username)
  await page.getByPlaceholder('密码').fill(world.newToken(user.id))
  await button(page, '初始化MQTT').tap()
  await button(page, '连接').tap()
  await expect(page.getByText('状态: 已连接')).toBeVisible()

  await page.getByPlaceholder('订阅主题').fill('/bench')
  await button(page, '订阅').tap()
  await expect.poll(topics).toContain('/bench')
  await button(page, '接收mqtt消息').tap()
  // Sent in this order, so the list must show second above first. An array given to `toHaveText`
  // also fixes the number of items at two.
  for (const method of ['first', 'second']) world.emit('message', '/bench', { method })
  await expect(shown(page).locator('.cus-list-item')).toHaveText([
    /主题: \/bench.*second/,
    /主题: \/bench.*first/,
  ])
  await button(page, '取消订阅').tap()
  await expect.poll(topics).not.toContain('/bench')
  await button(page, '断开连接').tap()
  await expect(page.getByText('状态: 已断开')).toBeVisible()
})

test('the embedded web page reports to the application, and runs its scripts', async ({ openApp }) => {
  const page = await openApp(homeApp, { page: 'pages/test/index' })
  const heard = await page.evaluateHandle(() => {
    // The handle keeps a reference to this array, so each later `jsonValue` sees what has been
    // pushed since.
    const heard: unknown[] = []
    const frame = Object.assign(document.createElement('iframe'), { src: '/static/webview-content.html' })
    addEventListener('message', ({ source, data }) => {
      // Messages from other windows, the page's own included, would spoil the exact list expected
      // below.
      if (source !== frame.contentWindow) return
      heard.push(data.message ?? data.type)
      if (data.type !== 'READY') return
      // Sent only after READY, when the frame can listen. The first script succeeds and the second
      // throws, which accounts for the last two entries expected.
      for (const code of ['document.querySelector("h1").textContent = "你好"', 'throw new Error("坏了")'])
        frame.contentWindow!.postMessage({ type: 'INJECT_CODE', code })
    })
    document.body.append(frame)
    return heard
  })
  await expect
    .poll(() => heard.jsonValue())
    .toEqual(['READY', '页面已就绪，等待外部注入', '外部注入代码执行完成', '注入执行错误：坏了'])
  await expect(page.frameLocator('iframe').getByRole('heading')).toHaveText('你好')
})
