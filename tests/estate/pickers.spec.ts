import type { Page } from '@playwright/test'
import { button, estateApp, expect, shown, tapTwice, test } from '../fixtures'

const person = (page: Page, name: string) => shown(page).getByRole('radio', { name }).first()
/** What the opened picker has told the page of examples. */
const answer = async (page: Page) => JSON.parse((await page.locator('pre').textContent())!)

test('one of 5,000 colleagues is found by the letter of the name', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'largeStaff', page: 'component-example' })
  await button(page, '选择转交人').tap()
  await expect(person(page, '艾')).toBeVisible()
  expect(await shown(page).getByRole('radio').count()).toBeLessThan(60)

  const manager = shown(page).locator('[aria-disabled=true]').first()
  await manager.tap({ force: true })
  await button(page, '完成').tap()
  await expect(shown(page).getByText('请选择执行人员')).toBeVisible()
  await button(page, '确定').tap()

  // "单" as a surname is read with an S.
  const letter = shown(page).locator('.letters').getByText('S', { exact: true })
  await letter.tap()
  await expect(shown(page).locator('h3', { hasText: 'S' })).toBeInViewport()
  await shown(page).getByPlaceholder('请输入员工姓名').fill('单')
  await button(page, '搜索').tap()
  await expect(shown(page).locator('h3')).toHaveText(['S'])
  const name = await person(page, '单').locator('.name').textContent()
  await person(page, '单').tap()
  await button(page, '完成').tap()
  expect((await answer(page)).staffList).toMatchObject([{ staffName: name, key: 'S', checked: true }])
})

test('who is found among 5,000 colleagues stands there alone, however far the list was scrolled', async ({
  openApp,
  page,
}) => {
  await openApp(estateApp, { user: 'largeStaff', page: 'component-example' })
  await button(page, '选择转交人').tap()
  const names = shown(page).locator('.staff-select-item .name')
  const search = async (text: string) => {
    await shown(page).getByPlaceholder('请输入员工姓名').fill(text)
    await button(page, '搜索').tap()
  }
  await search('佳怡')
  await expect(names.first()).toHaveText('艾佳怡')
  const found = await names.allTextContents()
  await search('')
  for (const letter of ['D', 'B']) {
    await shown(page).locator('.letters').getByText(letter, { exact: true }).tap()
    await expect(shown(page).locator('h3', { hasText: letter })).toBeInViewport()
  }
  await search('佳怡')
  await expect(names).toHaveText(found)
})

test('an order goes to the own department, or to the manager of another', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'staff', page: 'component-example' })
  await button(page, '选择执行人员').tap()
  await button(page, '客服部').tap()
  await person(page, '吴敏').tap({ force: true })
  await expect(person(page, '吴敏')).toHaveAttribute('aria-checked', 'false')
  await person(page, '黄丽娟').tap()
  await expect(person(page, '黄丽娟')).toHaveAttribute('aria-checked', 'true')

  await button(page, '全部岗位类型').tap()
  await button(page, '班长').tap()
  await expect(person(page, '孙涛')).toBeVisible()
  await expect(button(page, '客服部')).toHaveCount(0)
  await shown(page).getByPlaceholder('请输入员工姓名').last().fill('王')
  await button(page, '搜索').last().tap()
  await expect(shown(page).getByText('当前未匹配到人员，请调整条件后重试')).toBeVisible()
})

test('people ticked in several searches are chosen together; all of them are everyone', async ({
  openApp,
  page,
}) => {
  await openApp(estateApp, { user: 'manager', page: 'component-example' })
  const tick = (name: string) => shown(page).getByRole('checkbox', { name }).tap()
  const search = async (name: string) => {
    await shown(page).getByPlaceholder('请输入员工姓名').last().fill(name)
    await button(page, '搜索').last().tap()
  }
  await button(page, '选择多名员工').tap()
  await search('王强')
  await tick('王强')
  await search('李志明')
  await button(page, '全选').tap()
  await button(page, '完成').tap()
  expect(await answer(page)).toMatchObject({ staffNames: '王强 李志明', staffIds: { length: 2 } })

  await button(page, '选择多名员工').tap()
  await button(page, '全选').tap()
  await button(page, '完成').tap()
  expect(await answer(page)).toMatchObject({ staffNames: '所有人', staffIds: { length: 22 } })
})

test('the chosen house is that of the unit on screen, and is answered once', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'owner', page: 'component-example' })
  await button(page, '业主选择房屋').tap()

  let answerLate = () => {}
  let unit = 0
  await page.route('**/frame/list/puid/*', async route => {
    // The second question is for the houses of the first unit.
    if (++unit === 2) await new Promise<void>(resolve => (answerLate = resolve))
    await route.continue()
  })
  await button(page, '1栋').tap()
  await button(page, '2单元').tap()
  await expect(button(page, '1201')).toBeVisible()
  const late = page.waitForResponse('**/frame/list/puid/*')
  answerLate()
  await late
  await expect(shown(page).getByText('1栋>2单元')).toBeVisible()

  await button(page, '1201').tap()
  await expect(page.getByText('已在此房屋中')).toBeVisible()
  await tapTwice(page, button(page, '902'))
  await expect(shown(page)).toHaveAttribute('data-route', 'pages/example/component-example')
  expect((await answer(page)).name).toBe('1栋2单元902')
})

test('a resident is found by their house, and shows their parking', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'manager', page: 'p-tenement-refer' })
  await button(page, '查询').tap()
  await expect(page.getByText('请填写查询信息')).toBeVisible()
  await button(page, '请选择楼栋房屋').tap()
  await button(page, '1栋').tap()
  await button(page, '2单元').tap()
  await button(page, '1201').tap()
  await expect(button(page, '1栋2单元1201房')).toBeVisible()
  await button(page, '查询').tap()
  await expect(shown(page).getByText('已加载全部搜索结果')).toBeVisible()
  await shown(page).getByText('林晓梅').tap()
  await expect(shown(page).getByText('车位-A-001')).toBeVisible()
  await expect(shown(page).getByText('车辆-闽D8K520')).toBeVisible()
})

test('a household place is chosen level by level', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'manager', page: 'component-example' })
  const choose = async (...names: string[]) => {
    await button(page, '选择户籍').tap()
    for (const name of names) await button(page, name).tap()
    return answer(page)
  }
  expect(await choose('福建省', '厦门市', '思明区', '中华街道')).toEqual({
    name: '福建省厦门市思明区中华街道',
    codeArray: ['350000', '350200', '350203', '350203002'],
  })
  expect(await choose('台湾省')).toEqual({ name: '台湾省', codeArray: ['710000'] })
})
