/*
 * Checks what the estate app does when a request fails or its answer gets lost: the input stays, a
 * second try goes out, and the page catches up with what the server has already done. The tests
 * act through the page and then read the data of the local server directly. Faults are set up just
 * before the tap that sends the request. Expected failures gather in problems, and the tests clear
 * or forgive them once they have been provoked.
 */
import type { Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { button, estateApp, expect, forgiveConnections, loseAnswer, shown, test } from '../fixtures'
import { card, row } from './steps'

/**
 * fill enters what the form needs, send is the text of the button, path the request whose answer
 * is lost, and stored finds the records that came of it.
 */
type Form = {
  path: string
  send: string
  fill: (page: Page) => Promise<void>
  stored: (local: Local) => unknown[]
}

/**
 * The texts filled in must not occur in the estate beforehand, because the tests compare the exact
 * number of matching records.
 */
const forms: Record<string, Form> = {
  'h-visitor-invitation-register': {
    path: '/pmd/visitor/register',
    send: '完成',
    async fill(page) {
      await shown(page).getByPlaceholder('请填写访客姓名').fill('周叔叔')
      await shown(page).getByPlaceholder('请填写手机号码').fill('13712340009')
    },
    stored: ({ estate }) => estate.visits.filter(({ visitorName }) => visitorName === '周叔叔'),
  },
  'h-article-release-apply': {
    path: '/pmd/projectItemAudit',
    send: '提交',
    async fill(page) {
      await button(page, '其他物品').tap()
      await shown(page).getByRole('textbox').last().fill('跑步机')
    },
    stored: ({ estate }) => estate.releases.filter(({ itemDesc }) => itemDesc === '跑步机'),
  },
  'h-complain-register': {
    path: '/pmd/complain/request',
    send: '确认投诉',
    async fill(page) {
      // The picker is confirmed without choosing, so the complaint gets the type it stands on when
      // it opens.
      await row(page, '投诉类型').tap()
      await button(page, '确定').tap()
      await shown(page).getByPlaceholder('请输入投诉内容').fill('楼上漏水')
    },
    stored: ({ estate }) => estate.complaints.filter(({ content }) => content === '楼上漏水'),
  },
  'h-repair-register': {
    path: '/pmd/app/work/saveData',
    send: '提交',
    fill: page => shown(page).getByRole('textbox').last().fill('龙头滴水'),
    stored: ({ estate }) => estate.orders.filter(({ content }) => content === '龙头滴水'),
  },
}

for (const [name, { path, send, fill, stored }] of Object.entries(forms))
  test(`${name}: a second try is sent, whatever is like it already`, async ({
    openApp,
    local,
    page,
    problems,
  }) => {
    await openApp(estateApp, { user: 'owner', page: name })
    await fill(page)
    // Set after filling and before sending, so that the first try is the one whose answer gets
    // lost.
    await loseAnswer(page, path)
    await button(page, send).tap()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    // splice(0) returns what has gathered and empties the list, so the second try starts with
    // none.
    expect(problems.splice(0)).toHaveLength(1)
    await button(page, send).tap()
    // Waits until the form is gone; the count after it is read once and does not wait.
    await expect(button(page, send)).toHaveCount(0)
    // The first try was stored although its answer got lost, and the second adds another: 1 + 1 =
    // 2. A count of 1 would mean that the repeat was held back.
    expect(stored(local)).toHaveLength(2)
  })

test('a repair at home is reported while the public areas can’t be had; they are asked for again', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { send, fill, stored } = forms['h-repair-register']!
  // Given no number of times, this fault lasts until it is removed below.
  const fault = local.faults.add({ path: '/pmd/app/work/getTree', drop: true })
  await openApp(estateApp, { user: 'owner', page: 'h-repair-register' })
  await shown(page).getByText('公区', { exact: true }).tap()
  await row(page, '报事位置').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  local.faults.remove(fault)
  problems.splice(0)
  await row(page, '报事位置').tap()
  await expect(shown(page).getByText('公共区域', { exact: true })).toBeVisible()
  await button(page, '关闭').tap()
  await shown(page).getByText('房屋', { exact: true }).tap()
  await fill(page)
  await button(page, send).tap()
  await expect.poll(() => stored(local)).toHaveLength(1)
})

test('an intercom that was opened though the answer got lost is open on the way back; a refused application keeps its reason', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'owner', page: 'h-intercom-activate' })
  await expect(shown(page).getByText('房屋剩余名额：3')).toBeVisible()
  await button(page, '开通对讲').tap()
  await shown(page).getByText('林晓梅').tap()
  await button(page, '确认开通').tap()
  await loseAnswer(page, '/confirmOpening')
  await button(page, '确定').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await page.goBack()
  // From 3 places to 2: the server did open the intercom, and the page shows the new number after
  // going back.
  await expect(shown(page).getByText('房屋剩余名额：2')).toBeVisible()

  // This is the server's own record and not a copy from the page, so its status can be read again
  // at the end.
  const member = local.estate.relations.find(({ personName }) => personName === '张浩然')!
  await openApp(estateApp, { user: 'owner', page: `h-intercom-activate-check?houseId=${member.houseId}` })
  await shown(page).getByText('张浩然').tap()
  await button(page, '确认申请').tap()
  const reason = page.getByPlaceholder('在这里填写开通理由')
  await reason.fill('老人在家')
  local.faults.add({ path: 'projectHouseTrtcAudit/apply', status: 500, times: 1 })
  await button(page, '确定').tap()
  // Each poll empties the list, so this passes when one look finds exactly one problem.
  await expect.poll(() => problems.splice(0).length).toBe(1)
  await expect(reason).toHaveValue('老人在家')
  await button(page, '确定').tap()
  await expect(reason).toBeHidden()
  expect(member.trtcRegStatus).toBe('2')
})

test('an application for the intercom ends its page, though the back key was pressed while it was on its way', async ({
  openApp,
  local,
  page,
}) => {
  const member = local.estate.relations.find(({ personName }) => personName === '张浩然')!
  await openApp(estateApp, { user: 'owner', page: `h-intercom-activate-check?houseId=${member.houseId}` })
  await shown(page).getByText('张浩然').tap()
  await button(page, '确认申请').tap()
  const reason = page.getByPlaceholder('在这里填写开通理由')
  await reason.fill('老人在家')
  // Holds the request until going back has hidden the dialog, and only then lets it through, so
  // the answer arrives after the dialog has closed.
  await page.route('**/projectHouseTrtcAudit/apply', async route => {
    await page.goBack()
    await expect(reason).toBeHidden()
    await route.continue()
  })
  await button(page, '确定').tap()
  await expect.poll(() => local.phone.events.at(-1)?.name).toBe('quit')
  expect(member.trtcRegStatus).toBe('2')
})

test('an approval whose answer got lost still leads on to the access of the resident', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const resident = local.estate.relations.find(
    ({ personName, auditStatus }) => personName === '许静怡' && auditStatus === '1',
  )!
  async function approve() {
    await button(page, '通过').tap()
    await button(page, '确定').tap()
  }
  // The first round loses just the answer; the second also blocks the request for the application,
  // so approving has to be repeated.
  for (const isOffline of [false, true]) {
    // The round before has approved this resident, so the status is put back to have an
    // application to approve again.
    resident.auditStatus = '1'
    await openApp(estateApp, { user: 'manager', page: 'p-tenement-check' })
    await card(page, '1栋2单元1201').tap()
    await expect(button(page, '通过')).toBeVisible()
    await loseAnswer(page, '/house/staff/verify')
    // Ends in the relaId, so the approval request without an id does not match.
    const application = `**/house/staff/verify/${resident.relaId}`
    if (isOffline) await page.route(application, route => route.abort())
    await approve()
    if (isOffline) {
      await expect(page.getByText('网络连接失败')).toBeVisible()
      await expect(button(page, '通过')).toBeVisible()
      await page.unroute(application)
      await approve()
    }
    await expect(button(page, '为当前住户通行授权')).toBeVisible()
  }
  forgiveConnections(problems)
})
