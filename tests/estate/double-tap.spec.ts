/*
 * Guards against quick repeated touches: pages opened twice, requests sent twice, taps that land
 * on something already leaving. Pages are counted by their `.page` elements, so those lying
 * underneath count as well. What was sent is counted by a listener on the requests in the first
 * test and by the server's visits in the second, since the screen alone would not reveal a
 * duplicate.
 */
import { button, estateApp, expect, shown, tapTwice, test } from '../fixtures'

test('a double tap opens one page, asks once, sends once and leaves one page', async ({
  openApp,
  local,
  page,
}) => {
  const { no } = local.estate.orders.find(({ content }) => content.includes('厨房水槽'))!
  const sent: string[] = []
  // Attached before the app opens, so that no request escapes the count.
  page.on('request', request => request.url().endsWith('/action') && sent.push(request.url()))

  await openApp(estateApp, { user: 'staff' })
  await tapTwice(page, page.locator('.p-repair-cell', { hasText: no }).locator('h3'))
  await expect(page.locator('.page')).toHaveCount(2)
  await tapTwice(page, button(page, '抢单'))
  await expect(page.getByText('是否抢单')).toBeVisible()
  await tapTwice(page, button(page, '是'))
  await expect(button(page, '返回')).toBeVisible()
  expect(sent).toHaveLength(1)
  await page.locator('.page:not(.hidden) .loading').waitFor({ state: 'detached' })
  await tapTwice(page, button(page, '返回'))
  await expect(page.locator('.page')).toHaveCount(1)

  // A refused function moves up among those used most; its neighbour then lies under the finger.
  await openApp(estateApp, { user: 'family' })
  await tapTwice(page, page.getByRole('button', { name: '添加成员' }).first())
  await expect(page.getByText('您还不是业主')).toBeVisible()
  await expect(page.locator('.page')).toHaveCount(1)
})

test('what the host closes after a success is sent once', async ({ openApp, local, page }) => {
  const refused = local.estate.visits.find(({ auditStatus }) => auditStatus === '9')!
  const count = local.estate.visits.length
  await openApp(estateApp, { user: 'owner', page: `h-visitor-invitation-detail?visitId=${refused.visitId}` })
  await button(page, '重新申请').tap()
  await expect(shown(page).getByPlaceholder('请填写访客姓名')).toHaveValue(refused.visitorName)
  // The place is measured while the button is there. The second touch goes to bare coordinates,
  // because a tap through the locator would wait for the button and could not hit a closing page.
  const place = (await button(page, '完成').boundingBox())!
  await button(page, '完成').tap()
  await expect.poll(() => local.phone.events.at(-1)?.name).toBe('close')
  await page.touchscreen.tap(place.x + 20, place.y + 20)
  await page.waitForTimeout(500)
  await local.phone.showApplication(false)
  await local.phone.showApplication(true)
  await expect(button(page, '完成')).toHaveCount(0)
  expect(local.estate.visits).toHaveLength(count + 1)
})

test('a sheet that closes takes no taps; two quick steps back leave two pages', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'staff', page: 'p-work-record' })
  await shown(page).locator('.month-select').tap()
  // A trial run performs the checks before a tap without tapping, so it waits until the sheet has
  // stopped moving.
  await button(page, '确定').tap({ trial: true })
  // Everything happens inside one call in the page, as a round trip between closing and looking
  // could give the sheet time to vanish. The timeout lets the app handle the click first. The
  // expected pair means that the button is within reach before, and out of reach or removed after.
  const isInReach = await button(page, '确定').evaluate(async confirm => {
    const { x, y } = confirm.getBoundingClientRect()
    const isThere = () => confirm.contains(document.elementFromPoint(x + 10, y + 10))
    const before = isThere()
    confirm.parentElement!.querySelector('button')!.click() // "取消"
    await new Promise(resolve => setTimeout(resolve))
    return [before, confirm.isConnected && isThere()]
  })
  expect(isInReach).toEqual([true, false])

  await shown(page).getByRole('button', { name: '报修服务' }).tap()
  await shown(page).locator('.record-card').first().tap()
  await expect(page.locator('.page')).toHaveCount(3)
  // Both steps are taken in the same script, with no pause for the app between them. From three
  // pages they must lead to the first one.
  await page.evaluate(() => {
    history.back()
    history.back()
  })
  await expect(shown(page)).toHaveAttribute('data-route', /p-work-record$/)
})
