/*
 * Opens the developers' menus one after another, then tries a scan and a form with sample values,
 * and last the list of watched doors. The three parts run in one test and open the app anew for
 * each user, so the order matters: the problems logged by the menus are taken out before the later
 * parts begin.
 */
import { button, estateApp, expect, shown, test } from '../fixtures'

/** Each menu, and one of its buttons. */
const menus = {
  工单流转入口: '业主报修登记',
  设备台账入口: '保养记录',
  设备维保入口: '执行保养详情',
  设备设施入口: '设备设施报事详情',
  装修入口: '延期审核',
  认证登记入口: '通行二维码',
  房屋相关入口: '添加房屋成员界面',
  物业服务入口: '投诉登记',
  巡更相关入口: '巡更执行',
  巡检相关入口: '巡检执行',
  家居融合相关入口: '对讲开通',
  访客审核入口: '售后服务',
  Orvane设备巡检入口: '远程巡检看板',
}

test('the developers’ menus lead on with sample values, log what comes back, and count the doors that were watched', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'nobody' })
  for (const [menu, entry] of Object.entries(menus)) {
    await button(page, menu).tap()
    await expect(button(page, entry)).toBeVisible()
    await local.phone.pressBack()
  }
  // `splice(0)` reads and empties the list in one step; the whole walk through the menus may log
  // exactly one problem.
  expect(problems.splice(0)).toEqual([expect.stringContaining('跳转目标不存在')])

  const lines: string[] = []
  page.on('console', message => lines.push(message.text()))
  await openApp(estateApp, {
    user: 'staff',
    page: 'index-device-work',
    camera: 'id=1810000000000000002&type=DEVICE_INFO',
  })
  await button(page, '扫码').tap()
  await expect.poll(() => lines).toContainEqual(expect.stringMatching(/scanCode.*1810000000000000002/))
  await button(page, '设备设施报事-设备发起').tap()
  await expect(shown(page).getByPlaceholder('请输入名称')).toHaveValue('设备报事发起')

  const endWatching = async () => {
    await expect(button(page, '开锁')).toBeEnabled()
    await button(page, '返回').tap()
    await expect(page.getByText('通话已断开')).toBeVisible()
    // Runs the timers due within 1.5 seconds after the call has ended, without really waiting.
    await page.clock.runFor(1500)
  }
  // The clock has to be replaced before the app opens, so that the timers it sets are the ones
  // `runFor` moves.
  await page.clock.install()
  await openApp(estateApp, { user: 'owner', page: 'index-smart-home' })
  await button(page, '门禁监视列表').tap()
  await shown(page).getByText('小区正门').tap()
  await endWatching()
  await expect(shown(page).getByText('南门门口机')).toBeVisible()
  await local.phone.pressBack()
  await button(page, '小区正门 点击次数1').tap()
  await endWatching()
  await expect(button(page, '小区正门 点击次数2')).toBeVisible()
})
