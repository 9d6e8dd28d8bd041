/*
 * Plays through losses and returns of the home application's connections to cloud, broker,
 * gateways and phone network. A test sets a fault on the local server or phone, then reads the
 * outcome from the page, its console or the broker's clients. Where time matters, the page's clock
 * is installed before `openApp`, so that the application's timers start under it. Real connections
 * don't follow that clock, so the tests wait for an effect before they move time on.
 */
import type { Page } from '@playwright/test'
import { expect, forgiveConnections, homeApp, test } from '../fixtures'
import { card } from './steps'

/** The texts of the page's log that hold a text, as they come. */
function logOf(page: Page, text: string) {
  // The array goes back empty and fills as messages arrive, so ask for it before the steps whose
  // messages count; earlier ones are missed.
  const lines: string[] = []
  page.on('console', message => message.text().includes(text) && lines.push(message.text()))
  return lines
}

test('the cloud is lost at the second failed probe on Wi-Fi, and back once', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const changes = logOf(page, 'Switching')
  await page.clock.install()
  await openApp(homeApp)
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  // Both start together, because a request that ended before anyone listened would leave the wait
  // hanging. The cast only serves the overloads, which take one event name each; both events hand
  // over a request.
  const nextProbe = (result: 'requestfailed' | 'requestfinished', milliseconds: number) =>
    Promise.all([
      page.waitForEvent(result as 'requestfailed', request => request.url().endsWith('/app/appcheck')),
      page.clock.fastForward(milliseconds),
    ])

  await page.getByRole('button', { name: '林家', exact: true }).tap()
  await expect(page.getByText('父母家')).toBeVisible()
  local.faults.set({ cloudGone: true })
  // One failure isn't enough: 5 seconds later the log is still empty. Another 2.5 seconds bring
  // the second failure and the one line.
  await nextProbe('requestfailed', 15000)
  await page.clock.fastForward(5000)
  expect(changes).toEqual([])
  await nextProbe('requestfailed', 2500)
  await expect.poll(() => changes).toEqual([expect.stringContaining('Switching to LAN mode...')])
  await expect(page.getByText('父母家')).toBeHidden()

  local.faults.clear()
  await nextProbe('requestfinished', 5000)
  await expect(page.getByRole('tab', { name: '客厅' })).toBeVisible()
  await nextProbe('requestfinished', 15000)
  // One line for the loss and one for the return; the second good probe, 15 seconds on, must not
  // add a third.
  expect(changes).toHaveLength(2)
  forgiveConnections(problems)
})

test('a broker that refuses sees one attempt every 5 seconds, 11 in all', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const refusals = logOf(page, 'Connection refused')
  let attempts = 0
  page.on('websocket', socket => socket.url().endsWith('/mqtt') && attempts++)
  await page.clock.install()
  local.faults.set({ brokerRefuses: true })
  await openApp(homeApp, { network: '4g' })
  // Each refusal is awaited before the clock jumps, so a jump can't overtake an attempt still
  // under way. Round 1 sees the first refusal, round 11 the eleventh, and the last jump already
  // gives a twelfth attempt its chance.
  for (let count = 1; count <= 11; count++) {
    await expect.poll(() => refusals.length).toBe(count)
    await page.clock.fastForward(5000)
  }
  await page.clock.fastForward(60000)
  expect(attempts).toBe(11)
  forgiveConnections(problems)
})

test('a lost connection comes back with the renewed token', async ({ openApp, local, problems }) => {
  const { broker, world } = local.home
  const page = await openApp(homeApp)
  await expect.poll(broker.clients).toHaveLength(1)
  const [former] = broker.clients()

  world.expireTokens()
  // Listening starts before the application is shown again and is awaited only afterwards, so the
  // 424 can't slip by in between.
  const renewed = page.waitForResponse(response => response.status() === 424)
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await renewed
  // The token must have been asked for before the cut, or the reconnection could still start with
  // the expired one.
  await expect.poll(() => local.phone.events.map(({ name }) => name)).toContain('event_app_token_get')
  broker.cut()
  // Exactly one client must be left, and its id must not hold the former id's second part, which
  // for `a_b_c` is `b`. An empty list or the old identity fails.
  await expect.poll(broker.clients).toEqual([expect.not.stringContaining(former!.split('_')[1]!)])
  forgiveConnections(problems)
})

test('what a lost connection has missed shows as soon as it is back', async ({
  openApp,
  local,
  problems,
}) => {
  const { broker, world } = local.home
  const lamp = world.device('客厅调光灯')!
  const device = world.device('客厅开关')!
  world.change(device, { 1: false })
  const page = await openApp(homeApp)
  await expect(card(page, lamp.deviceName)).toContainText('在线')
  await expect.poll(broker.clients).toHaveLength(1)
  // Nothing is awaited between cut and change, so the page has no time to reconnect and hear the
  // change as an ordinary message.
  broker.cut()
  world.setOnline(lamp, false)
  await expect(card(page, lamp.deviceName)).toContainText('离线')

  await card(page, device.deviceName).tap()
  const channel = page.getByRole('switch', { name: '开关1' })
  await expect(channel).not.toBeChecked()
  // The connection must be back before it is cut again; otherwise there would be nothing to lose,
  // and the change could arrive in the ordinary way.
  await expect.poll(broker.clients).toHaveLength(1)
  broker.cut()
  world.change(device, { 1: true })
  await expect(channel).toBeChecked()
  forgiveConnections(problems)
})

test('on the home network, a gateway that answers nonsense leaves the others their devices', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const { lan } = local.phone
  // Bound, because the method is replaced on its own object and the replacement calls the former
  // one without a receiver.
  const request = lan.request.bind(lan)
  // Only the first gateway's device list is spoilt. It reports success, so the trouble starts when
  // the payload is read and its one entry is null.
  lan.request = async (method, address, body) =>
    address.endsWith(`${lan.gateways[0]!.host}:5684/1.0/iot/getDevList`)
      ? { isSuccess: true, payload: '{"params":{"list":[null]}}' }
      : request(method, address, body)
  await page.clock.install()
  await openApp(homeApp)
  await expect(card(page, '客厅开关')).toContainText('在线')
  local.faults.set({ cloudGone: true })
  // `runFor` fires every timer on the way, where `fastForward` fires a due one at most once; the
  // loss takes repeated probes.
  await page.clock.runFor(40_000)
  // Offline cards must be seen first, or the check below could pass on cards still online from
  // before the loss.
  await expect(page.locator('.device-card', { hasText: '离线' })).not.toHaveCount(0)
  await page.clock.runFor(10_000)
  await expect(page.locator('.device-card', { hasText: '在线' })).not.toHaveCount(0)
  forgiveConnections(problems)
})

test('after a minute without any network the home hears its devices again', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  const { broker, world } = local.home
  const ends = logOf(page, '停止重连')
  await page.clock.install()
  await openApp(homeApp)
  await expect(card(page, '客厅开关')).toContainText('在线')
  await expect.poll(broker.clients).toHaveLength(1)

  await local.phone.change({ network: 'none' })
  await page.context().setOffline(true)
  // Each try moves the clock 5 seconds further, until the application logs that it has given up
  // reconnecting.
  await expect(async () => {
    await page.clock.runFor(5000)
    expect(ends).toHaveLength(1)
  }).toPass()

  // Not even an expired token keeps it from that.
  world.expireTokens()
  await local.phone.change({ network: '4g' })
  await page.context().setOffline(false)
  await expect(async () => {
    await page.clock.runFor(5000)
    expect(broker.clients()).toHaveLength(1)
  }).toPass()
  world.setOnline(world.device('客厅开关')!, false)
  await expect(card(page, '客厅开关')).toContainText('离线')
  problems.length = 0
})

test('an open device is still heard after the home screen has loaded its list anew', async ({
  openApp,
  local,
}) => {
  const { world } = local.home
  const device = world.device('客厅开关')!
  // Starting from off, the switch can only end up checked through the change at the end.
  world.change(device, { 1: false })
  const page = await openApp(homeApp)
  await page.getByText('客厅开关', { exact: true }).tap()
  const topics = () => [...world.subscriptions.values()].flatMap(client => [...client])
  await expect.poll(topics).toContainEqual(expect.stringContaining('/properties/report'))

  // With the sets emptied, only topics subscribed from here on count. The list topic's return
  // shows that the home screen has loaded anew; the open switch must still hear its change after
  // that.
  world.subscriptions.forEach(client => client.clear())
  world.emit('deviceList', device.spaceId, 'update', device.deviceId)
  await expect.poll(topics).toContainEqual(expect.stringContaining('/device/list/change'))
  world.change(device, { 1: true })
  await expect(page.getByRole('switch', { name: '开关1' })).toBeChecked()
})
