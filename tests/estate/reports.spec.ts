import type { Page } from '@playwright/test'
import { roomsOf } from '../../local/estate/equipment/rooms'
import { routeOf } from '../../local/estate/patrols/points'
import { largeProject } from '../../local/estate/places/projects'
import type { Local } from '../../local/server'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, reload } from './route'
import { card as recordCard, orderOf, sentBy, tab } from './steps'

/** The report is on screen, and a file on the phone. */
async function expectReport(page: Page, local: Local, no: string) {
  await expect(page.locator('dialog embed')).toBeVisible()
  const file = await page.request.get(`${local.address}/phone/downloads/${no}.pdf`)
  expect((await file.body()).subarray(0, 5).toString()).toBe('%PDF-')
}

test('an inspection done on the phone stands in its report, with its pictures, video and file', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = local.estate.orders.find(({ content }) => content === '配电房远程巡检')!
  const [first, ...others] = routeOf(order)
  const result = { isAbnormal: false, abnormal: [], issues: [] }
  local.estate.checks = others.map(({ pointId }) => ({ orderNo: order.no, pointId, result }))

  await openApp(estateApp, { user: 'staff', page: `p-inspect-detail?orderNo=${order.no}` })
  await card(page, first!).getByRole('button', { name: '巡检' }).tap()
  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  await button(page, '记录问题').tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('道闸落不到底')
  await button(page, '添加').first().tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take' }).tap()
  await expect(button(page, '图片1')).toBeVisible()
  await button(page, '添加').last().tap()
  await button(page, '录像').tap()
  await page.getByRole('button', { name: 'Record' }).tap()
  await page.getByRole('button', { name: 'Stop' }).tap()
  await expect(button(page, '视频1')).toBeVisible()
  await page.clock.install()
  await button(page, '提交').tap()
  await reload(page)
  await button(page, '完成巡检').tap()
  await expect.poll(() => order.state).toBe('done')

  await openApp(estateApp, { user: 'staff', page: 'p-inspect-report-list' })
  await shown(page).getByText(`报告编号: ${order.no}`).tap()
  await expect(shown(page).getByText('道闸落不到底')).toBeVisible()
  await button(page, '图片1').tap()
  await page.locator('dialog img').tap()
  await shown(page).getByRole('button', { name: '视频' }).tap()
  const video = page.locator('.video-player video')
  await expect
    .poll(() => video.evaluate((element: HTMLVideoElement) => element.readyState))
    .toBeGreaterThan(1)
  await button(page, '关闭').tap()

  const written: string[] = []
  page.on('request', request => request.method() === 'PUT' && written.push(request.url()))
  const download = async () => {
    await button(page, '分享').tap()
    await button(page, '下载报告').tap()
  }
  await page.route('**/downloadReport/**', route => route.fulfill({ json: { code: 1, msg: '报告生成中' } }), {
    times: 1,
  })
  await download()
  await expect(page.getByText('报告生成中')).toBeVisible()
  local.faults.add({ path: 'downloadReport', status: 500, times: 1 })
  await download()
  await expect(page.getByText('下载失败')).toBeVisible()
  expect([problems.splice(0).length, written]).toEqual([1, []])
  await download()
  await expectReport(page, local, order.no)
})

test('equipment is found by search, by place and by its code; a repair is reported from there', async ({
  openApp,
  local,
  page,
}) => {
  await openApp(estateApp, { user: 'large', page: 'p-devicework-ledger' })
  await button(page, '供配电').tap()
  await shown(page).getByText('配电柜1-1', { exact: true }).waitFor()
  await shown(page)
    .locator('.dv-scroll-view')
    .first()
    .evaluate(list => list.scrollTo(0, 5000))
  await expect(shown(page).getByText('配电柜1-1', { exact: true })).toBeHidden()
  await shown(page).getByRole('textbox').fill('配电柜')
  await expect(shown(page).getByText('配电柜1-1', { exact: true })).toBeVisible()
  await shown(page).getByRole('textbox').fill('配电柜100-50')
  await shown(page).getByText('SB-105000').tap()
  await expect(shown(page).getByText('100栋-地下一层100号配电间')).toBeVisible()

  await openApp(estateApp, { user: 'staff', page: 'p-devicework-ledger' })
  await shown(page).getByRole('tab', { name: '设施空间(3)' }).tap()
  await shown(page).getByText('水泵房(1)').tap()
  await expect(shown(page).getByText('设备健康度')).toBeVisible()
  await button(page, '生活水泵A 告警中').tap()
  await shown(page).getByText('巡检记录').tap()
  await shown(page).getByText('澜湾花园远程巡检').first().tap()
  await expect(shown(page).getByText('全部(5)')).toBeVisible()

  await openApp(estateApp, { user: 'staff', page: 'p-local-inspection-detail?orderNo=X20260506000001' })
  await local.phone.change({ camera: 'id=1810000000000000002&type=DEVICE_INFO' })
  await button(page, '扫一扫').tap()
  await button(page, '报事').tap()
  await expect(shown(page).getByPlaceholder('请输入名称')).toHaveValue('生活水泵A')
  await expect(shown(page).getByPlaceholder('请输入设备SN')).toHaveValue('SB-2020-0012')
  await expect(shown(page).getByText('设备用房-水泵房')).toBeVisible()
})

test('a hundred rooms are inspected from the desk, though the user nearly leaves and the line fails', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const rooms = roomsOf(largeProject)
  await openApp(estateApp, { user: 'large', page: 'p-one-key-inspection' })
  await button(page, '我要巡检').tap()
  await shown(page).getByText('巡检项目/设施空间').tap()
  await button(page, largeProject.name).last().tap()
  await button(page, '确认').tap()
  await expect(shown(page).getByRole('tab')).toHaveCount(rooms.length)

  await button(page, '完成巡检').tap()
  await expect(page.getByText(`${rooms[0]!.name}：请选择点位是否正常`)).toBeVisible()
  // By hand this is an hour's work.
  await shown(page).evaluate(async element => {
    const next = () => new Promise(requestAnimationFrame)
    const find = async (place: Element, selector: string, text = '') => {
      for (;;) {
        const found = [...place.querySelectorAll<HTMLElement>(selector)].find(
          ({ textContent, offsetParent }) => offsetParent && textContent!.includes(text),
        )
        if (found) return found
        await next()
      }
    }
    const rooms = [...element.querySelectorAll('.pages > div > div')]
    for (const [index, tab] of element.querySelectorAll<HTMLElement>('[role=tab]').entries()) {
      tab.click()
      const room = rooms[index]!
      ;(await find(room, '[role=radio]', '是')).click()
      if (room.textContent!.includes('图片检查结果')) {
        ;(await find(room, '.dv-item-edit', '图片检查结果')).click()
        ;(await find(element, '.dv-sheet button', '正常')).click()
        while (element.querySelector('.dv-sheet')) await next()
      }
      const text = room.querySelector('textarea')!
      text.value = '运行正常'
      text.dispatchEvent(new Event('input', { bubbles: true }))
    }
  })
  await button(page, '返回').tap()
  await button(page, '取消').tap()
  await page.route('**/inspection/execute', route => route.abort(), { times: 1 })
  await button(page, '完成巡检').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '完成巡检').tap()

  await button(page, '我的历史巡检').tap()
  await shown(page).locator('article').tap()
  await expect(shown(page).getByText('1号配电间、2号水泵间')).toBeVisible()
  expect(local.estate.remoteRuns[0]!.rooms).toHaveLength(rooms.length)
})

test('what a site inspection has found stands at its point and in its report', async ({
  openApp,
  local,
  page,
}) => {
  const order = local.estate.inspections.find(({ state }) => state === 'done')!
  const items = shown(page).locator('.item')
  const issue = shown(page).getByText('道闸起落正常：不符合要求')
  await openApp(estateApp, { user: 'staff', page: `p-local-inspection-detail?orderNo=${order.no}` })
  await button(page, '东门岗亭').tap()
  await expect(shown(page).locator('.figure-row > div')).toHaveText(['3 应检项', '1 异常项'])
  await expect(shown(page).locator('.item.abnormal')).toHaveText(['道闸起落正常'])
  await button(page, '道闸起落正常').tap()
  await expect(issue).toBeVisible()
  await expect(button(page, '图片1')).toBeVisible()
  await shown(page).getByText('问题1').tap()
  await expect(issue).toBeHidden()

  await openApp(estateApp, { user: 'staff', page: 'p-inspection-report?state=0' })
  await shown(page).getByText(order.no).tap()
  await expect(items).toHaveText(['1.道闸起落正常异常', '2.照明完好合格', '3.消防器材在位合格'])
  await expect(shown(page).locator('.dv-point-number').last()).toHaveText(
    /巡检点位\s*10 点位总数\s*1 异常点位/,
  )
  await button(page, '全部').tap()
  await button(page, '异常').tap()
  await expect(items).toHaveText(['1.道闸起落正常异常'])
  await expect(issue).toBeVisible()
  await tab(page, '地下车库A区').tap()
  await expect(items.or(issue)).toHaveCount(0)
  await button(page, '分享').tap()
  await button(page, '下载报告').tap()
  await expectReport(page, local, order.no)
})

test('a remote inspection shows its rooms by state, and the orders that it raised', async ({
  openApp,
  local,
}) => {
  const { rooms, businessId } = local.estate.remoteRuns[0]!
  const late = Object.assign(orderOf(local, 'A相接头发热'), { deadline: 0 })
  rooms[0]!.order = late
  rooms[1]!.order = orderOf(local, '电机温度偏高')
  const page = await openApp(estateApp, { user: 'staff', page: 'p-remote-inspection-detail' })
  await button(page, '告警(2)').tap()
  await button(page, '水泵房').tap()
  await expect(shown(page).locator('article')).toHaveText([/CGQ-1002.*86℃↑/, /图像信息/])
  expect(await sentBy(page, '/remote-project/order', () => tab(page, '报事工单').tap())).toEqual({
    0: businessId,
  })
  await expect(recordCard(page, '工单编号')).toHaveCount(2)
  await button(page, '超时(1)').tap()
  await expect(recordCard(page, '工单编号')).toContainText([late.no])
  await expect(recordCard(page, '工单编号')).toHaveCount(1)
})

test('a remote report is searched, filtered and downloaded', async ({ openApp, local }) => {
  const { reportNo } = local.estate.remoteRuns.find(({ by }) => by.name === '陈建国')!
  const page = await openApp(estateApp, { user: 'staff', page: 'p-inspection-report?state=1' })
  await recordCard(page, reportNo).waitFor()
  await shown(page).getByRole('textbox').fill('陈')
  await button(page, '搜索').tap()
  await expect(recordCard(page, '报告编号')).toHaveCount(1)
  await recordCard(page, reportNo).locator('h3').tap()
  await shown(page).getByText('巡检信息').waitFor()
  await button(page, '分享').tap()
  await button(page, '下载报告').tap()
  await expectReport(page, local, reportNo)

  await openApp(estateApp, { user: 'staff', page: 'p-inspection-report?state=1' })
  await recordCard(page, reportNo).waitFor()
  for (const name of ['筛选', '异常', '昨天']) await button(page, name).tap()
  const sent = await sentBy(page, '/report-list', () => button(page, '确定').tap())
  expect(sent).toMatchObject({ checkResult: '2', inspectDateType: '2' })
})
