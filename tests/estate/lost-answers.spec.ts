import type { Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { loseAnswer, row } from './steps'

type Form = {
  path: string
  send: string
  fill: (page: Page) => Promise<void>
  stored: (local: Local) => unknown[]
}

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
  test(`${name}: what was stored although its answer got lost isn't stored again`, async ({
    openApp,
    local,
    page,
    problems,
  }) => {
    await openApp(estateApp, { user: 'owner', page: name })
    await fill(page)
    await loseAnswer(page, path)
    await button(page, send).tap()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    expect(problems.splice(0)).toHaveLength(1)
    await button(page, send).tap()
    await expect(button(page, send)).toHaveCount(0)
    expect(stored(local)).toHaveLength(1)
  })

test('the same complaint can be made again once the first has been answered', async ({
  openApp,
  local,
  page,
}) => {
  const { path: _, send, fill, stored } = forms['h-complain-register']!
  await openApp(estateApp, { user: 'owner', page: 'h-complain-list' })
  for (const count of [1, 2]) {
    await button(page, '投诉').tap()
    await fill(page)
    await button(page, send).tap()
    await expect.poll(() => stored(local).length).toBe(count)
    await expect(button(page, send)).toHaveCount(0)
  }
})
