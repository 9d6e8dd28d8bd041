/*
 * Opens the estate app as different users and checks which page comes first and what is shown when
 * a start goes wrong. The tests share no state of their own: each sets up refusals, faults or
 * changed data, calls openApp, and then reads the screen, the requests sent or the events of the
 * phone. Preparations come before openApp because the requests of a start go out while the app
 * opens. Several tests open the app more than once, to repeat a case for another page.
 */
import type { Page } from '@playwright/test'
import { button, estateApp, expect, forgiveConnections, test } from '../fixtures'
import { row } from './steps'

/**
 * Reads the route of the page without the class hidden. The value can change while the app is
 * still moving to its first page, so callers poll it.
 */
const shownRoute = (page: Page) => page.locator('.page:not(.hidden)').getAttribute('data-route')

const starts = [
  { user: 'staff', route: 'pages/sub-repair/pages/property/p-repair-work' },
  { user: 'owner', route: 'pages/sub-dock-home/pages/home/h-dock-home' },
  { user: 'nobody', route: 'pages/index/index' },
]
for (const { user, route } of starts) {
  test(`started for ${user}, the right page comes first`, async ({ openApp, problems }) => {
    const page = await openApp(estateApp, { user })
    await expect.poll(() => shownRoute(page)).toBe(route)
    await expect(page.getByText('工单流转入口')).toHaveCount(user === 'nobody' ? 1 : 0)
    // The log says that nobody named a first page.
    expect(problems.splice(0)).toHaveLength(user === 'nobody' ? 1 : 0)
  })
}

test('a first page that this version lacks is told, and can be left', async ({
  openApp,
  local,
  problems,
}) => {
  const page = await openApp(estateApp, { user: 'owner', page: 'h-of-tomorrow' })
  await expect(page.getByText('页面不存在')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await expect.poll(() => local.phone.events.at(-1)?.name).toBe('quit')
  // splice(0) empties the shared list while its entries are counted, so the expected problem does
  // not stay in it.
  expect(problems.splice(0)).toHaveLength(1)
})

test("a start for an owner whose estate can't be asked for says so, and goes on from there", async ({
  openApp,
  local,
  page,
  problems,
}) => {
  // Pairs a first page with a request that fails during its start and a text that appears once the
  // start has succeeded. Both pages occur twice, with a different request failing each time.
  for (const [target, path, content] of [
    ['h-dock-home', 'listProjectByHouse', '因二次供水水箱清洗'],
    ['h-dock-home', 'getProjectServiceAuthority', '因二次供水水箱清洗'],
    ['h-car-register', 'listProjectByHouse', '澜湾花园停车场'],
    ['h-car-register', '/pmd/person', '澜湾花园停车场'],
  ] as const) {
    // The fault must stand before the app opens. With times: 1 the first matching request uses it
    // up, so the request made by the retry tap can be answered.
    local.faults.add({ path, status: 500, times: 1 })
    await openApp(estateApp, { user: 'owner', page: target })
    await button(page, '加载失败，点击重试').tap()
    await expect(page.getByText(content)).toBeVisible()
  }
  forgiveConnections(problems)
})

/**
 * The refusal is a normal HTTP answer whose body carries code 1, so it tests the handling of the
 * body and not of a failed connection. Without times it holds for the whole test; with 1 the
 * second question reaches the server.
 */
const refusePerson = (page: Page, times?: number) =>
  page.route('**/pmd/person', route => route.fulfill({ json: { code: 1, msg: '住户不存在' } }), { times })

test('an owner’s first page shows although the service refuses to tell who they are', async ({
  openApp,
  page,
}) => {
  await refusePerson(page)
  await openApp(estateApp, { user: 'owner', page: 'h-my-house' })
  await expect(page.getByText('1栋2单元1201')).toBeVisible()
})

test('what needs the owner’s person asks again who that is', async ({ openApp, local, page }) => {
  const { id } = local.estate.people.get('owner')!
  // Gives the page, the buttons to tap in order, and a piece of an address that contains the
  // person's id. For h-order the list of buttons is empty: opening the page is enough to send the
  // request.
  for (const [target, names, request] of [
    ['h-car-register', ['提交'], `/Park-region/type?personId=${id}`],
    ['h-order', [], `/getPersonBilling?personId=${id}`],
    ['h-visit-audit', ['通过', '确定'], `/getPersonPermissions/${id}?`],
  ] as const) {
    await refusePerson(page, 1)
    // Waiting starts before the app opens, since h-order sends its request without a tap and a
    // later wait could miss it.
    const sent = page.waitForRequest(sent => sent.url().includes(request))
    await openApp(estateApp, { user: 'owner', page: target })
    for (const name of names) await button(page, name).first().tap()
    await sent
  }
})

test('without the owner’s person no car can be registered, and a tap says why', async ({ openApp, page }) => {
  const asked: string[] = []
  page.on('request', request => asked.push(request.url()))
  await refusePerson(page)
  await openApp(estateApp, { user: 'owner', page: 'h-car-register' })
  await expect(row(page, '车场')).toContainText('澜湾花园停车场')
  await expect(page.getByText('住户不存在')).toBeHidden()
  await row(page, '车位类型').tap()
  await expect(page.getByText('住户不存在')).toBeVisible()
  // Listening began before the app opened, so an empty result covers the start as well as the tap.
  expect(asked.filter(url => url.includes('/Park-region/'))).toEqual([])
})

test('who has no estate yet chooses one first, wherever the host starts; their account needs none', async ({
  openApp,
  local,
  page,
}) => {
  const { relations } = local.estate
  // Replaces the contents of the same array, so whoever holds it sees the change. The filter is
  // evaluated before splice removes anything and therefore still reads the full list.
  relations.splice(0, Infinity, ...relations.filter(({ personName }) => personName !== '周子涵'))
  await openApp(estateApp, { user: 'tenant', page: 'h-personal-information' })
  await expect(page.getByText('账号绑定')).toBeVisible()
  await openApp(estateApp, { user: 'tenant', page: 'h-my-house' })
  await button(page, '选择小区').tap()
  await page.getByText('厦门市').locator('visible=true').first().tap()
  await page.getByText('澜湾花园').locator('visible=true').first().tap()
  await expect(page.getByText('绑定房屋').locator('visible=true').first()).toBeVisible()
})

test('after a staff launch no token stands in storage, address or log', async ({ page, openApp, local }) => {
  const lines: string[] = []
  // Registered before the launch, because lines logged earlier than the listener would be lost.
  page.on('console', message => lines.push(message.text()))
  await openApp(estateApp, { user: 'staff' })
  await expect(page.getByText('工单编号').first()).toBeVisible()
  const token = String(local.estate.launch('staff').extraData.token)
  const stored = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))
  expect([stored, page.url(), ...lines].filter(text => text.includes(token))).toEqual([])
})

test('an expired credential is handed back to the host', async ({ openApp, local, problems }) => {
  await openApp(estateApp, { user: 'expired' })
  await expect
    .poll(() => local.phone.events)
    .toContainEqual({ name: 'event_token_invalid', data: '用户凭证过期' })
  // Entries that mention 424 belong to the expired credential; another problem would remain in the
  // array and fail the test.
  expect(problems.splice(0).filter(problem => !problem.includes('424'))).toEqual([])
})
