/*
 * Starts the home application under awkward conditions and checks that a usable page still comes
 * up: with a failed or slow request, an expired token, no family, another user or a full storage.
 * Tests bend the local world or add a fault, open the application and wait for what it shows.
 * Families, subscriptions and scene runs are live objects shared with the local services, so order
 * counts: what is changed before opening shapes the start, and what is changed while the
 * application is hidden has to be noticed at the next show.
 */
import type { Route } from '@playwright/test'
import { expect, forgiveConnections, homeApp, test } from '../fixtures'
import { button, card, row } from './steps'

test('a push that arrives while the application starts opens its page above the home screen', async ({
  openApp,
  local,
}) => {
  // Not awaited, so that opening the application goes on while the push is still under way.
  void local.phone.send('event_uni_push', JSON.stringify({ content: { type: 'notice' } }))
  const page = await openApp(homeApp)
  await expect(page.locator('[data-route="pages/message/message"]')).toBeVisible()
  await local.phone.pressBack()
  await page.getByRole('button', { name: '首页' }).tap()
  await expect(card(page, '客厅开关')).toContainText('在线')
})

test('the broker knows the user, also when the first request for the user has failed', async ({
  openApp,
  local,
  problems,
}) => {
  // The fault is used up by one request, so a later one gets its answer; the single problem
  // counted at the end is this failure.
  local.faults.add({ path: '/app/appuser/base-info', status: 500, times: 1 })
  await openApp(homeApp)
  await expect.poll(local.home.broker.clients).toEqual([expect.stringMatching(/^1\d{10}_/)])
  await expect
    .poll(() => [...local.home.world.subscriptions.values()].flatMap(topics => [...topics]))
    .toContainEqual(expect.stringMatching(/^\/smart-home-space\/\d+\/unshare\/space$/))
  expect(problems.splice(0)).toHaveLength(1)
})

test('with an expired token the home screen fills as soon as the host has renewed it', async ({
  page,
  openApp,
  local,
  problems,
}) => {
  // Expires the tokens when the first script file is asked for, so the token the application was
  // opened with is stale before that file can run. One time is enough: a second run could also
  // expire the renewed token.
  const expire = (route: Route) => {
    local.home.world.expireTokens()
    return route.continue()
  }
  await page.route('**/*.js', expire, { times: 1 })
  await openApp(homeApp)
  await expect(card(page, '客厅开关')).toContainText('在线')
  await expect(page.getByRole('tab', { name: '主卧' })).toBeVisible()
  await expect(page.getByRole('button', { name: '添加' })).toBeVisible()
  await expect.poll(local.home.broker.clients).toHaveLength(1)
  expect(problems.splice(0).filter(problem => !problem.includes('424'))).toEqual([])
})

test('who has no family is asked for one first, and sees it at the next show', async ({ openApp, local }) => {
  const { families } = local.home.world
  // Holds on to the member arrays themselves. The next line gives each family a new empty array
  // instead of emptying the old one, so putting these back restores the families.
  const membership = families.map(family => ({ family, members: family.members }))
  families.forEach(family => (family.members = []))
  const page = await openApp(homeApp)
  await page.getByRole('button', { name: '添加', exact: true }).tap()
  await expect(page.getByText('请先创建家庭')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).tap()

  membership.forEach(({ family, members }) => (family.members = members))
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await expect(card(page, '客厅开关')).toBeVisible()
})

test('the next user of a phone finds nothing of the last one, although their families can’t be had', async ({
  openApp,
  local,
  problems,
}) => {
  const { subscriptions, users } = local.home.world
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toContainText('在线')
  await local.phone.showApplication(false)
  // Makes sure the first user's devices have reached the storage; otherwise the second start would
  // have nothing left over to find, and the test would pass without proving anything.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('客厅开关')

  subscriptions.clear()
  local.faults.add({ path: '/space/v1/list', status: 500 })
  const asked = page.waitForRequest(/\/space\/v1\/list/)
  await openApp(homeApp, { user: 'friend' })
  expect((await asked).url()).toContain(`userId=${users.find(({ id }) => id === 'friend')!.userId}`)
  await expect(page.getByText('加载失败')).toBeVisible()
  await expect(card(page, '客厅开关')).toHaveCount(0)
  expect([...subscriptions.values()].flatMap(topics => [...topics]).filter(isDoorbell)).toEqual([])
  forgiveConnections(problems)
})

/**
 * The test above may use this constant although it stands below, because test bodies run after the
 * whole module has been evaluated.
 */
const isDoorbell = (topic: string) => topic.includes('doordell')

test('a page for who manages the family opens for nobody else, also as the first one', async ({
  openApp,
  local,
}) => {
  const { deviceId } = local.home.world.device('客厅开关')!
  const more = { page: `pages/more-detail/more-detail?deviceId=${deviceId}` }
  const page = await openApp(homeApp, { ...more, user: 'member' })
  await expect(page.getByText('仅家庭所有者和管理员可以操作')).toBeVisible()
  await expect(card(page, '客厅开关')).toBeVisible()
  await openApp(homeApp, more)
  await expect(page.getByText('移除设备')).toBeVisible()

  const { spaceId } = local.home.world.families.find(({ spaceName }) => spaceName === '父母家')!
  await openApp(homeApp, { page: `pages/family/transfer-page?spaceId=${spaceId}` })
  await expect(page.getByText('只有家庭创建者才能够转移家庭', { exact: true })).toBeVisible()
  await expect(card(page, '客厅开关')).toBeVisible()
})

test('who was removed from a family while the application was hidden hears its doorbell no longer', async ({
  openApp,
  local,
}) => {
  const [family] = local.home.world.families
  const doorbells = () =>
    [...local.home.world.subscriptions.values()].flatMap(topics => [...topics].filter(isDoorbell))
  const page = await openApp(homeApp, { user: 'member' })
  await expect.poll(doorbells).toHaveLength(2)
  await page.getByRole('button', { name: '场景', exact: true }).tap()
  await expect(page.getByText('开门亮灯')).toBeVisible()
  await local.phone.showApplication(false)
  // Changed while the application is hidden, so the loss must be noticed at the next show: of the
  // two doorbell topics one goes, and the scene seen before disappears.
  family!.members = family!.members.filter(({ user }) => user !== 'member')
  await local.phone.showApplication(true)
  await expect.poll(doorbells).toHaveLength(1)
  await expect(page.getByText('暂无智能场景')).toBeVisible()
})

test('rights that can’t be asked for can be asked for again', async ({ openApp, local, problems }) => {
  const { deviceId } = local.home.world.device('客厅开关')!
  for (const path of ['more-detail/more-detail', 'family/room-list']) {
    const fault = local.faults.add({ path: '/space/v1/member/space/role', status: 500 })
    const { spaceId } = local.home.world.families[0]!
    const page = await openApp(homeApp, { page: `pages/${path}?deviceId=${deviceId}&spaceId=${spaceId}` })
    const again = page.getByText('加载失败，点击重试')
    await again.tap()
    // The fault has no limit of times, so this try fails as well and the offer must still be
    // there; the next one succeeds because the fault is removed first.
    await expect(again).toBeVisible()
    local.faults.remove(fault)
    await again.tap()
    await expect(page.getByText(/移除设备|添加房间/)).toBeVisible()
  }
  problems.length = 0
})

test('a renewed token of another user brings that user’s home, and what happens there', async ({
  openApp,
  local,
  problems,
}) => {
  const { home } = local
  const page = await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await expect.poll(local.home.broker.clients).toHaveLength(1)
  const { username, nickname } = home.world.users.find(({ id }) => id === 'member')!
  // From here on the host hands out a token of the member when asked to renew; for other names the
  // function returns undefined. The user changes later, when the tokens have expired and saving
  // the scene makes the application ask.
  home.answer = name =>
    name === 'event_app_token_get' ? JSON.stringify({ token: home.world.newToken('member') }) : undefined
  await page.getByRole('button', { name: '场景', exact: true }).tap()
  await row(page, '开门亮灯').tap()
  await expect(row(page, '场景名称')).toContainText('开门亮灯')
  home.world.expireTokens()
  // With the rights of the first user.
  await button(page, '保存').tap()
  await expect(card(page, '客厅开关')).toBeVisible()
  await button(page, '我的').tap()
  await expect(page.getByText(nickname)).toBeVisible()
  await page.getByRole('button', { name: '首页' }).tap()
  await expect(card(page, '客厅开关')).toContainText('在线')
  await expect(page.getByRole('button', { name: '添加', exact: true })).toHaveCount(0)
  await expect.poll(home.broker.clients).toEqual([expect.stringContaining(username)])
  await expect
    .poll(() => [...home.world.subscriptions.values()].flatMap(topics => [...topics]).filter(isDoorbell))
    .toHaveLength(2)
  // A change made after the switch of user shows that the new connection hears reports, and not
  // merely that the home was loaded once.
  home.world.setOnline(home.world.device('客厅开关')!, false)
  await expect(card(page, '客厅开关')).toContainText('离线')
  expect(problems.splice(0).filter(problem => !problem.includes('424'))).toEqual([])
})

test('the log of scenes, opened at a first start, shows the runs once the family is entered', async ({
  openApp,
  local,
}) => {
  const { scenes, sceneRuns } = local.home.world
  const { id: sceneId, name: sceneName, spaceId } = scenes[0]!
  sceneRuns.push({ spaceId, sceneId, sceneName, executeState: 'success', createTime: 1e12, by: 'cloud' })
  // With the list of families 300 ms late, the log page opens before it can know which family's
  // runs to show.
  local.faults.add({ path: '/space/v1/list', delay: 300 })
  const page = await openApp(homeApp, { page: 'pages/scene/log' })
  await expect(page.getByText(`${sceneName}，执行成功`)).toBeVisible()
})

test('a full storage stops nothing', async ({ page, openApp, problems }) => {
  // The script runs before those of the page, and replacing the method on the prototype makes
  // setItem fail for localStorage and sessionStorage alike.
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await openApp(homeApp)
  await expect(card(page, '客厅开关')).toContainText('在线')
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('家庭管理').tap()
  await expect(page.getByText('父母家')).toBeVisible()
  expect(problems.splice(0).filter(problem => !problem.includes('There is no room to store'))).toEqual([])
})
