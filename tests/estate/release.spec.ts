import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, tab } from './steps'

test('goods are refused, applied for again, and shown at the gate', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'owner', page: 'h-article-release-list' })
  await button(page, '新增').tap()
  await button(page, '提交').tap()
  await expect(page.getByText('请选择放行物品类型')).toBeVisible()
  await button(page, '其他物品').tap()
  await shown(page).getByRole('textbox').last().fill('跑步机')

  // What was typed outlives a network that is gone.
  local.faults.add({ path: '/pmd/projectItemAudit', status: 500, times: 1 })
  await button(page, '提交').tap()
  await expect.poll(() => problems.splice(0).length).toBe(1)
  await button(page, '提交').tap()
  await expect(card(page, '跑步机')).toBeVisible()
  await expect(shown(page).getByText('若急需审核，请联系物业/管家')).toBeVisible()

  // What is withdrawn is gone, without a word from its own page.
  await card(page, '旧沙发').tap()
  await button(page, '撤销').tap()
  await button(page, '确定').tap()
  await expect(card(page, '旧沙发')).toHaveCount(0)
  await expect(page.getByText('放行申请不存在')).toHaveCount(0)

  await openApp(estateApp, { user: 'manager', page: 'p-release-review' })
  await shown(page).getByPlaceholder('请输入申请人姓名或房屋信息').fill('林晓梅')
  await button(page, '查询').tap()
  await expect(card(page, '吴建平')).toHaveCount(0)
  await card(page, '跑步机').tap()
  await button(page, '拒绝').tap()
  await shown(page).getByRole('textbox').fill('请注明尺寸')
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('审核已拒绝')).toBeVisible()
  await expect(button(page, '查询')).toBeVisible()

  await openApp(estateApp, { user: 'owner', page: 'h-article-release-list' })
  await tab(page, '未确认').tap()
  await card(page, '跑步机').tap()
  await expect(shown(page).getByText('请注明尺寸')).toBeVisible()
  await button(page, '重新申请').tap()
  await expect(shown(page).getByRole('textbox').last()).toHaveValue('跑步机')
  await button(page, '提交').tap()
  await expect(card(page, '跑步机')).toHaveCount(2)

  await openApp(estateApp, { user: 'manager', page: `p-release-detail?id=${local.estate.releases[0]!.id}` })
  await button(page, '通过').tap()
  await button(page, '确认').tap()
  await expect(shown(page).getByText('审核人员')).toBeVisible()
  await expect(button(page, '通过')).toHaveCount(0)

  await openApp(estateApp, { user: 'owner', page: 'h-article-release-list' })
  await card(page, '跑步机').tap()
  await expect(shown(page).getByText('陈建国')).toBeVisible()
})
