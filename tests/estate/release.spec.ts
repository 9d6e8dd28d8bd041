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

test('who decides keeps their place in the list; what was searched, or is new, shows at its top', async ({
  openApp,
  local,
  page,
}) => {
  const { releases } = local.estate
  const open = releases.find(({ auditStatus }) => auditStatus === '0')!
  const boxes = Array.from({ length: 20 }, (_, index) => ({
    ...open,
    id: `9${index}`,
    itemDesc: `第${index}箱`,
  }))
  releases.unshift(...boxes)
  const scroll = async () => {
    await card(page, '第0箱').first().waitFor()
    await card(page, '第0箱')
      .first()
      .evaluate(element => element.closest('.scroll-list')!.scrollTo(0, 1600))
    await card(page, '第10箱').scrollIntoViewIfNeeded()
  }

  await openApp(estateApp, { user: 'manager', page: 'p-release-review' })
  await scroll()
  await card(page, '第10箱').tap()
  await button(page, '通过').tap()
  await button(page, '确认').tap()
  await expect(button(page, '通过')).toHaveCount(0)
  const isLoaded = page.waitForResponse('**/projectItemAudit/page?**')
  await page.goBack()
  await isLoaded
  await page.waitForTimeout(200)
  await expect(card(page, '第10箱')).toBeInViewport()

  const search = shown(page).getByPlaceholder('请输入申请人姓名或房屋信息')
  await search.fill(open.operatorName!)
  await button(page, '查询').tap()
  await expect(card(page, '第0箱')).toBeInViewport()
  // What is typed counts for the next tab without a search.
  await search.fill('查无此人')
  await tab(page, '待确认').tap()
  await expect(shown(page).getByText('暂无数据')).toBeInViewport()

  await openApp(estateApp, { user: 'owner', page: 'h-article-release-list' })
  await tab(page, '未确认').tap()
  await scroll()
  await button(page, '新增').tap()
  await button(page, '其他物品').tap()
  await shown(page).getByRole('textbox').last().fill('跑步机')
  await button(page, '提交').tap()
  await expect(card(page, '跑步机')).toBeInViewport()
})
