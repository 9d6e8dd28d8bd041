/*
 * Drives the pages of a person's own account: a new phone number, the WeChat binding, the
 * cancellation and the picture. Each test opens a page as a chosen user, taps through it by its
 * visible words, and judges by what the page shows or by the events that the local phone has
 * recorded. There, `event_exit_login` tells that the login has ended. Faults, routes and waits are
 * set up before the tap they concern, and that order matters.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../local/estate/people/people'
import { button, estateApp, expect, loseAnswer, shown, test } from '../fixtures'

/**
 * Matches the whole text, so a longer one that merely contains the name doesn't count; `first`
 * keeps a repeated text from failing the tap.
 */
const row = (page: Page, name: string) => shown(page).getByText(name, { exact: true }).first()

test('the number changes with the code from the host page, also for who goes back before the answer', async ({
  openApp,
  local,
  page,
}) => {
  const { events } = local.phone
  await openApp(estateApp, { user: 'tenant', page: 'h-personal-information' })
  await row(page, '手机号').tap()
  await button(page, '更换手机号').tap()
  // This number belongs to another person, so the page must refuse it before any code is sent.
  await shown(page).getByRole('textbox').fill(personNamed('张浩然').phone)
  await button(page, '下一步').tap()
  await expect(shown(page).getByText('该手机号已被使用')).toBeVisible()
  await shown(page).getByRole('textbox').fill('13700004821')
  await button(page, '下一步').tap()
  await shown(page).getByLabel('验证码').fill('0000')
  await expect(shown(page).getByText('验证码错误，请重新输入')).toBeVisible()
  expect(events.some(({ name }) => name === 'event_exit_login')).toBe(false)

  const { text } = events.findLast(({ name }) => name === 'sms')!.data as { text: string }
  // The wait sees only answers that come after it starts, so it starts before the code is filled
  // in.
  const isAnswered = page.waitForResponse('**/checkNewPhoneQRCode/**')
  // Added after the wrong code, which would otherwise use up its single turn. The 500 ms leave
  // time to go back before the answer.
  local.faults.add({ path: 'checkNewPhoneQRCode', delay: 500, times: 1 })
  // Filling in the code sends it, with no button to tap. The code is the first run of digits in
  // the recorded message.
  await shown(page).getByLabel('验证码').fill(text.match(/\d+/)![0])
  await page.goBack()
  await expect(shown(page).getByLabel('验证码')).toHaveCount(0)
  await isAnswered
  // The page that asked is gone by now, yet the login must still end.
  await expect.poll(() => events.at(-1)?.name).toBe('event_exit_login')
})

test('WeChat is bound from another account, and released, also if the answer gets lost', async ({
  openApp,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'family', page: 'h-personal-information' })
  await row(page, '账号绑定').tap()
  const weChat = shown(page).getByRole('switch')
  await weChat.tap()
  // The first try is called off and must leave the account unbound; the second goes through.
  await button(page, '取消绑定').tap()
  await expect(shown(page).getByText('未绑定')).toBeVisible()
  await weChat.tap()
  await button(page, '继续绑定').tap()
  await expect(shown(page).getByText('已绑定')).toBeVisible()

  // Leaving and coming back shows that the binding outlasts the page.
  await button(page, '返回').tap()
  await row(page, '账号绑定').tap()
  await weChat.tap()
  await button(page, '确定').tap()
  await expect(page.getByText('解除绑定成功！')).toBeVisible()
  await expect(shown(page).getByText('未绑定')).toBeVisible()

  await weChat.tap()
  await expect(shown(page).getByText('已绑定')).toBeVisible()
  await weChat.tap()
  await loseAnswer(page, '/register/unbind*')
  await button(page, '确定').tap()
  await expect(shown(page).getByText('未绑定')).toBeVisible()
  // Takes out the one problem that the lost answer causes, and fails if there were more.
  expect(problems.splice(0)).toHaveLength(1)
})

test('a refused cancellation says so and keeps the login', async ({ openApp, local, page }) => {
  const { events } = local.phone
  // Counts anew at each call, so that `expect.poll` can wait for the number to change.
  const ends = () => events.filter(({ name }) => name === 'event_exit_login').length
  // Installed before the page opens, so that the page's countdown runs on this clock.
  await page.clock.install()
  await openApp(estateApp, { user: 'station', page: 'p-personal-information' })
  await row(page, '注销账号').tap()
  // The open bracket finds the button while it still counts down; a tap then must not open the
  // question.
  await shown(page).getByRole('button', { name: '继续注销(' }).tap()
  await expect(page.getByText('确定要注销账号吗？')).toHaveCount(0)
  await page.clock.runFor(10_000)

  await page.route('**/user_lock', route => route.fulfill({ json: { code: 1, msg: '您还有未完成的工单' } }))
  await button(page, '继续注销').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('您还有未完成的工单')).toBeVisible()
  expect(ends()).toBe(0)

  // Without this the second try would get the same refusal.
  await page.unroute('**/user_lock')
  await button(page, '继续注销').tap()
  await button(page, '确定').tap()
  await expect.poll(ends).toBe(1)
})

for (const [user, target] of [
  ['owner', 'h-personal-information'],
  ['colleague', 'p-personal-information'],
] as const) {
  test(`a new picture of ${user}`, async ({ openApp, page }) => {
    await openApp(estateApp, { user, page: target })
    const picture = shown(page).getByRole('img', { name: '头像' })
    await picture.tap()
    await button(page, '拍照').tap()
    await page.getByRole('button', { name: 'Take' }).tap()
    // The address of an uploaded file shows that the new picture has replaced the old one.
    await expect(picture).toHaveAttribute('src', /files\/uploads/)
  })
}
