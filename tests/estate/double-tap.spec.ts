import { estateApp, expect, tapTwice, test } from '../fixtures'

test('a double tap opens one page, asks once, sends once and leaves one page', async ({
  openApp,
  local,
  page,
}) => {
  const { no } = local.estate.orders.find(({ content }) => content.includes('厨房水槽'))!
  const button = (name: string) => page.locator('.page:not(.hidden)').getByRole('button', { name })
  const sent: string[] = []
  page.on('request', request => request.url().endsWith('/action') && sent.push(request.url()))

  await openApp(estateApp, { user: 'staff' })
  await tapTwice(page, page.locator('.p-repair-cell', { hasText: no }).locator('h3'))
  await expect(page.locator('.page')).toHaveCount(2)
  await tapTwice(page, button('抢单'))
  await expect(page.getByText('是否抢单')).toBeVisible()
  await tapTwice(page, button('是'))
  await expect(button('返回')).toBeVisible()
  expect(sent).toHaveLength(1)
  await page.locator('.page:not(.hidden) .loading').waitFor({ state: 'detached' })
  await tapTwice(page, button('返回'))
  await expect(page.locator('.page')).toHaveCount(1)

  // A refused function moves up among those used most; its neighbour then lies under the finger.
  await openApp(estateApp, { user: 'family' })
  await tapTwice(page, page.getByRole('button', { name: '添加成员' }).first())
  await expect(page.getByText('您还不是业主')).toBeVisible()
  await expect(page.locator('.page')).toHaveCount(1)
})
