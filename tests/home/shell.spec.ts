/*
 * Opens the home application in a browser and plays the phone around it: tests send pushes, hide
 * and show the application, press back and read the events it raised to the host. The checks go
 * through small helpers that read the page elements and their data-route, not the application's
 * own state. Effects can come later than the tap or push that causes them, so many checks poll.
 */
import type { Page } from '@playwright/test'
import { expect, homeApp, test } from '../fixtures'

/**
 * Playwright refuses a locator with several matches here, so this also fails when two pages are
 * unhidden at once.
 */
const shownRoute = (page: Page) => page.locator('.page:not(.hidden)').getAttribute('data-route')
/**
 * Lists hidden pages too, in document order, so the result also shows what was kept and that
 * nothing was opened twice.
 */
const openPages = (page: Page) =>
  page.locator('.page').evaluateAll(pages => pages.map(entry => (entry as HTMLElement).dataset.route))
const tab = (page: Page, name: string) => page.locator('.page:not(.hidden) .tab-bar').getByText(name)

test('the tabs switch at once and keep their pages; the community belongs to the host', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp)
  await tab(page, '我的').tap()
  expect(await shownRoute(page)).toBe('pages/user/index')
  const before = local.phone.events.length
  await tab(page, '社区').tap()
  await expect
    .poll(() => local.phone.events.slice(before))
    .toEqual([{ name: 'event_app_openuniapp', data: { uniappId: 'communityHome' } }])
  expect(await shownRoute(page)).toBe('pages/user/index')
  await tab(page, '首页').tap()
  expect(await openPages(page)).toEqual(['pages/index/index', 'pages/user/index'])
})

test('a push opens one page, however often the application was hidden and shown', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp)
  await expect(tab(page, '首页')).toBeVisible()
  for (let count = 0; count < 3; count++) {
    await local.phone.showApplication(false)
    await local.phone.showApplication(true)
  }
  const call = {
    type: 'call',
    deviceId: '1790000000000000123',
    strRoomId: '7',
    expirationTime: String(Date.now() + 60_000),
  }
  // The id comes as a number that a double can't hold.
  const text = JSON.stringify({ content: call }).replace('"1790000000000000123"', '1790000000000000123')
  await local.phone.send('event_uni_push', text)
  // The same call a second time must not add another page: the list below has one talk-call entry,
  // and a single back leads to the home screen.
  await local.phone.send('event_uni_push', text)
  await expect.poll(() => openPages(page)).toEqual(['pages/index/index', 'pages/detail/talk-call'])
  await local.phone.pressBack()
  await expect.poll(() => openPages(page)).toEqual(['pages/index/index'])
})

test('the host can open any page first; back from it leaves the application', async ({ openApp, local }) => {
  const page = await openApp(homeApp, { page: 'pages/error-page/error-page' })
  await expect(page.getByText('哎呀，网络加载失败了')).toBeVisible()
  await page.getByText('哎呀，网络加载失败了').tap()
  await expect.poll(() => shownRoute(page)).toBe('pages/index/index')
  await local.phone.pressBack()
  await expect.poll(() => local.phone.events.map(event => event.name)).toContain('quit')
})

test('an expired token is renewed through the host, and the request goes out again', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(homeApp)
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  // The tokens expire while the page still holds its own, so the tap on another room is what runs
  // into the refusal.
  local.home.world.expireTokens()
  await page.getByRole('tab', { name: '主卧' }).tap()
  await expect.poll(() => local.phone.events.map(event => event.name)).toContain('event_app_token_get')
  await page.getByRole('tab', { name: '客厅' }).tap()
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  expect(problems.splice(0).filter(problem => !/424|Connection refused/.test(problem))).toEqual([])
})

test('no token stands in storage, address or log', async ({ page, openApp, local }) => {
  const lines: string[] = []
  // Listening starts before the application opens, so lines logged during its start are checked as
  // well.
  page.on('console', message => lines.push(message.text()))
  await openApp(homeApp)
  await expect(page.getByText('客厅开关', { exact: true })).toBeVisible()
  const token = await page.evaluate(() => window.nativeHost!.launch.query.token!)
  await local.phone.showApplication(false)
  // Waits until the entry for the authorization exists; before that, a search of the storage for
  // the token would prove nothing.
  await expect
    .poll(() => page.evaluate(() => Object.keys(localStorage).join()))
    .toContain('secret:authorization')
  const stored = await page.evaluate(() => JSON.stringify(localStorage))
  expect([stored, page.url(), ...lines].filter(text => text.includes(token))).toEqual([])
})
