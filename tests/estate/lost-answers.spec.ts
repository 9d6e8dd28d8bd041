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
  test(`${name}: a second try is sent, whatever is like it already`, async ({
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
    expect(stored(local)).toHaveLength(2)
  })

test('a repair at home is reported while the public areas can’t be had; they are asked for again', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { send, fill, stored } = forms['h-repair-register']!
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
