/*
 * Carries device maintenance and site inspections from the first tap to the finished order, and
 * checks the lists, the dashboard and the steps that move orders between people. The helpers drive
 * the pages, while the tests read the outcome from the live records in `local.estate`, and some
 * write to those records to set the scene. The page's clock is replaced before each test, so
 * delays pass by `runFor`. The last part builds its tests from tables, in which one row is one
 * user's step and the state it must leave.
 */
import type { Page } from '@playwright/test'
import { inspectionRoute } from '../../local/estate/equipment/inspections'
import type { Local } from '../../local/server'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { card, reload } from './route'
import { card as recordCard, chooseNext, orderOf, sentBy, tab } from './steps'

// Installed ahead of `openApp`, so that the app sets its timers on the replaced clock from the
// start.
test.beforeEach(({ page }) => page.clock.install())

const panel = (page: Page, title: string) =>
  shown(page).locator('details', { has: page.getByRole('heading', { name: title }) })

async function take(page: Page, title: string, source: string) {
  await panel(page, title).getByRole('button', { name: '添加' }).tap()
  await button(page, source).tap()
}

/**
 * Confirms an action and waits until the page has dealt with the answer. The wait for the response
 * is set up before the tap, or a quick answer could be missed. Then 2000 ms of timers are run, and
 * the button must be gone: an action that was carried out is no longer offered.
 */
async function agree(page: Page, action: string) {
  await button(page, action).tap()
  const answered = page.waitForResponse(response => response.request().method() === 'POST')
  await button(page, '是').tap()
  await answered
  await page.clock.runFor(2000)
  await expect(button(page, action)).toHaveCount(0)
}

test('a device is maintained with all kinds of answers and materials, and the order is finished', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = local.estate.orders.find(({ content }) => content === '1号客梯半月保养')!
  const [record] = local.estate.maintenance.filter(({ orderNo }) => orderNo === order.no)
  const { deviceName: name, deviceId } = record!.device
  await openApp(estateApp, { user: 'staff', page: 'p-maintain-record' })
  await shown(page).getByText(order.content).tap()
  await agree(page, '执行')
  // The order can't be finished while its device is still open; the same button is used at the
  // end, once the device is done.
  await expect(button(page, '完成保养')).toBeDisabled()

  // The scan reads what the camera shows, so the code of this very device must be set before the
  // sign-in is tapped.
  await local.phone.change({ camera: `id=${deviceId}&type=DEVICE_INFO` })
  await card(page, { name }).getByRole('button', { name: '签到' }).tap()
  await button(page, '完成').tap()
  await expect(page.getByText('请选择是/否！')).toBeVisible()

  await shown(page).getByRole('radio', { name: '是' }).tap()
  // The test never touches this answer, yet the record below holds 正常: it is filled in beforehand
  // and must be sent along.
  await expect(panel(page, '润滑油状态')).toContainText('正常')
  await panel(page, '已清洁的部位').getByText('请选择(多选)').tap()
  // Ticked as 轿厢, then 机房, but expected as '机房;轿厢': the stored order doesn't follow the order of
  // the taps.
  for (const part of ['轿厢', '机房']) await shown(page).getByRole('checkbox', { name: part }).tap()
  await shown(page).getByRole('button', { name: '关闭' }).tap()
  await shown(page).getByPlaceholder('请输入数字').fill('71.5')
  await shown(page).getByPlaceholder('在这里输入保养情况').fill('导轨已润滑')
  await take(page, '现场照片', '拍照')
  await page.getByRole('button', { name: 'Take' }).tap()
  await take(page, '运行视频', '录像')
  await page.getByRole('button', { name: 'Record' }).tap()
  await page.waitForTimeout(300) // the recording itself
  await page.getByRole('button', { name: 'Stop' }).tap()
  await expect(panel(page, '运行视频').getByRole('button', { name: '视频1' })).toBeVisible()

  // The second amount is there to be refused. `last()` picks the row just added; with the row of
  // -3 removed the total is 12.50.
  for (const amount of ['12.5', '-3']) {
    await button(page, '添加物料').tap()
    await shown(page).getByPlaceholder('请输入物料说明').last().fill(`润滑脂${amount}`)
    await shown(page).getByPlaceholder('请输入价格(元)').last().fill(amount)
  }
  await button(page, '完成').tap()
  await expect(page.getByText('物料金额只能输入数字，且不能是负数！')).toBeVisible()
  await button(page, '删除物料2').tap()
  await expect(shown(page).getByText('物料金额合计：12.50元')).toBeVisible()

  // The server has kept it, but the line is lost: the answers stay, and going back shows the device as done.
  await page.route('**/complete/device', route => route.fetch().then(() => route.abort()), { times: 1 })
  // The route first lets the server carry out the request and then drops its answer, so the record
  // is saved while the page sees a broken connection. The page can't know this, so it must keep
  // the answers and warn before leaving.
  await button(page, '完成').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '返回').tap()
  await expect(page.getByText('保养结果尚未提交，确定离开吗？')).toBeVisible()
  await button(page, '确定').tap()
  await reload(page)
  await expect(card(page, { name })).toContainText('已完成')
  expect(record!.items.map(({ result }) => result)).toEqual([
    '0',
    '正常',
    '机房;轿厢',
    '71.5',
    '导轨已润滑',
    '',
    '',
  ])
  // One count for each item, in the order of the results above: just the photo and the video carry
  // an attachment.
  expect(record!.items.map(item => (item.maintenanceItemAnnexList as object[]).length)).toEqual([
    0, 0, 0, 0, 0, 1, 1,
  ])
  expect(record!.materials).toEqual([{ desc: '润滑脂12.5', amount: '12.5' }])

  await button(page, '完成保养').tap()
  await expect.poll(() => order.state).toBe('done')
})

async function signIn(page: Page, local: Local, stop: ReturnType<typeof inspectionRoute>[number]) {
  // Sets the camera to the code of this stop before tapping, as the stops are known by different
  // kinds of codes.
  await local.phone.change({ camera: `id=${stop.codeId}&type=${stop.target.qrCodeType}` })
  await card(page, stop.point).getByRole('button', { name: '签到' }).tap()
}

test('a site inspection is grabbed, walked by code and finished: a sign-in lost on the line, a problem that becomes a repair, a later one', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const order = local.estate.inspections.find(({ state }) => state === 'toGrab')!
  const open = () =>
    openApp(estateApp, { user: 'staff', page: `p-local-inspection-detail?orderNo=${order.no}` })
  // Filters anew on each call, because visits are added while the test runs.
  const visits = () => local.estate.inspected.filter(({ orderNo }) => orderNo === order.no)
  const route = inspectionRoute(order)
  // One is known by its device, one by itself, one by its room.
  const [first, ...others] = route.slice(0, 3)
  await open()
  await agree(page, '抢单')
  await agree(page, '执行')

  await page.route('**/siteInspection/signIn*', route => route.fetch().then(() => route.abort()), {
    times: 1,
  })
  await signIn(page, local, first!)
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  // Signs in again after the lost answer, although the server has already kept the first one. The
  // visit may still be there only once, which is checked when the form has opened and the second
  // attempt is therefore through.
  await signIn(page, local, first!)
  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  expect(visits()).toHaveLength(1)

  // The work goes on where it was left, without a second sign-in.
  await open()
  await card(page, first!.point).getByRole('button', { name: '签到' }).tap()
  await shown(page).getByRole('checkbox', { name: '异常' }).first().tap()
  await button(page, '记录问题').tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('道闸不落杆')
  // With 是 the problem also becomes a repair order, which needs a type, so the form is refused
  // until one is chosen. The problem added later leaves this alone and is accepted without a type.
  await shown(page).getByRole('radio', { name: '是' }).tap()
  await button(page, '提交').tap()
  await expect(page.getByText('请完善报事类型后再提交')).toBeVisible()
  await shown(page).getByText('请选择报事类型').tap()
  await button(page, '消防设备').tap()
  await button(page, '消火栓漏水').tap()
  await button(page, '提交').tap()
  await reload(page)
  await expect(card(page, first!.point)).toContainText('点位异常')
  expect(local.estate.orders.at(-1)).toMatchObject({ content: '道闸不落杆', type: '2' })

  await card(page, first!.point).getByRole('button', { name: '追加问题' }).tap()
  await shown(page).getByPlaceholder('请输入问题描述').fill('指示灯不亮')
  await button(page, '提交').tap()
  await reload(page)
  // Both problems must hang on the one visit, in the order in which they were reported.
  expect(visits()[0]!.issues.map(({ issueDesc }) => issueDesc)).toEqual(['道闸不落杆', '指示灯不亮'])

  for (const stop of others) {
    await signIn(page, local, stop)
    await button(page, '合格').tap()
    await reload(page)
    await expect(card(page, stop.point)).toContainText('点位合格')
  }
  await expect(button(page, '完成巡检')).toBeDisabled()
  // The stops beyond the first three are written straight into the server's records, in place of
  // walking them all. The page knows nothing of this, so the app is opened again before the order
  // is finished.
  for (const { point } of route.slice(3)) {
    const result = { isAbnormal: false, abnormalItems: [] }
    local.estate.inspected.push({ orderNo: order.no, pointId: point.pointId, result, issues: [] })
  }
  await open()
  await button(page, '完成巡检').tap()
  await expect.poll(() => order.state).toBe('done')
})

test('a manager dispatches a site inspection and goes on with the next one', async ({
  openApp,
  local,
  page,
}) => {
  const [order, next] = local.estate.inspections.filter(({ state }) => state === 'toAssign')
  await openApp(estateApp, { user: 'manager', page: `p-local-inspection-detail?orderNo=${order!.no}` })
  await button(page, '派单').tap()
  await shown(page).getByText('王强').tap()
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  // Runs the timers that follow the dispatch, after which the next order is expected on the
  // screen.
  await page.clock.runFor(500)
  await reload(page)
  await expect(shown(page).getByText(next!.content)).toBeVisible()
  // The second order is merely shown: its state must still be the one in which it waits for
  // somebody to be chosen.
  expect([order!.handler?.name, next!.state]).toEqual(['王强', 'toAssign'])
})

test('an inspection that somebody else has dispatched meanwhile stays with them', async ({
  openApp,
  local,
}) => {
  const order = local.estate.inspections.find(({ state }) => state === 'toAssign')!
  const page = await openApp(estateApp, {
    user: 'manager',
    page: `p-local-inspection-detail?orderNo=${order.no}`,
  })
  await button(page, '派单').tap()
  await shown(page).getByText('李志明').tap()
  // Changes the order behind the open page, after a person was picked and before the choice is
  // sent. The server must refuse the outdated request, and no handler may be set.
  order.state = 'toAccept'
  await button(page, '完成').tap()
  await expect(page.getByText('工单状态已变化，请刷新后再试')).toBeVisible()
  expect(order.handler).toBeUndefined()
})

test('what was done to a maintained device is read item by item, with its materials', async ({
  openApp,
  local,
  page,
}) => {
  const { orderNo, device } = local.estate.maintenance.find(({ isDone }) => isDone)!
  await openApp(estateApp, { user: 'staff', page: `p-device-maintain-detail?orderNo=${orderNo}` })
  await card(page, { name: device.deviceName }).getByRole('button').tap()
  await expect(panel(page, '运行是否平稳、无异响').getByText('是', { exact: true })).toBeVisible()
  for (const [name, title, answer] of [
    ['保养项三', '已清洁的部位', '控制柜；机房'],
    ['保养项四', '电机温度', '42，阈值[10, 65]'],
    ['保养项五', '情况说明', '已按规程完成保养保养描述更换了老化的密封圈'],
  ] as const) {
    // The tab's name alone would not show that its content has changed, so the panel is checked
    // too. Its text is read without breaks, which is why the expected answers run into headings
    // such as 保养描述.
    await tab(page, name).tap()
    await expect(panel(page, title)).toContainText(answer)
  }
  await tab(page, '保养项六').tap()
  await expect(panel(page, '现场照片').getByRole('button', { name: '图片1' })).toBeVisible()
  await expect(shown(page).getByText('物料金额合计：35.50元')).toBeVisible()
})

test('the dashboard shows its figures under the chosen organisation, day and kind of orders', async ({
  openApp,
  page,
}) => {
  // Fixes today's date before the page opens; the date button and the days on offer depend on it.
  await page.clock.setSystemTime('2026-05-20T10:00:00+08:00')
  await openApp(estateApp, { user: 'manager', page: 'p-remote-inspection-dashboard' })
  await button(page, '厦门分公司').tap()
  await button(page, '澜湾花园').last().tap()
  await button(page, '确认').tap()
  await button(page, '2026-05-20').tap()
  // The list of days has to end with 20日, so no day after today can be chosen. It also shows that
  // the picker has been filled before 19日 is tapped.
  await expect(
    shown(page)
      .getByRole('dialog')
      .getByText(/^\d+日$/)
      .last(),
  ).toHaveText('20日')
  await shown(page).getByText('19日').tap()
  await button(page, '确定').tap()
  await expect(shown(page).locator('main > header').getByRole('button')).toHaveText([
    '澜湾花园',
    '2026-05-19',
  ])
  await button(page, '处理中').tap()
  await expect(shown(page).getByRole('button', { pressed: true })).toHaveText('处理中')
  // The figures agree with each other: 76 normal and 22 abnormal make 98.
  await expect(shown(page).locator('article').first()).toHaveText(/混合水泵房.*98.*正常76.*异常22/)
  await expect(shown(page).locator('.inspection-report-chart')).toContainText('1233')
  // 2340 and 260 make 2600 devices, of which they are 90% and 10%.
  await expect(shown(page).locator('.device')).toHaveText([/在线设备.*90%.*2340/, /离线设备.*10%.*260/])
})

test('a maintenance order is put up until the chosen day', async ({ openApp, local }) => {
  const order = orderOf(local, '生活水泵季度保养')
  const page = await openApp(estateApp, {
    user: 'manager',
    page: `p-maintain-putup?repairNo=${order.no}&mode=1&status=3`,
  })
  await chooseNext(page, shown(page).getByText('结束时间', { exact: true }))
  await shown(page).getByPlaceholder('在这里填写挂起理由(必填)').fill('等待配件')
  const sent = page.waitForRequest('**/maintenanceApp/hangUp')
  await button(page, '挂起').tap()
  // The 'sv' locale writes a date as year-month-day, so 20 May 2026 plus two days gives
  // 2026-05-22, which can be looked for within the end time that was sent.
  const inTwoDays = new Date(Date.now() + 2 * 86_400_000).toLocaleDateString('sv')
  expect((await sent).postDataJSON().hangUpEndTime).toContain(inTwoDays)
  await expect.poll(() => order.state).toBe('hungUp')
})

test('a filter narrows a list of records', async ({ openApp }) => {
  const page = await openApp(estateApp, { user: 'manager', page: 'p-maintain-record' })
  // The record must be seen before filtering, or its absence afterwards could just mean that the
  // list had not loaded.
  await expect(recordCard(page, '1号客梯半月保养').first()).toBeVisible()
  await button(page, '筛选').tap()
  await button(page, '已完成').tap()
  await button(page, '确定').tap()
  await expect(recordCard(page, '1号客梯半月保养')).toHaveCount(0)
  await expect(recordCard(page, '水泵保养第41期')).toBeVisible()
})

/** Who taps which button, the service that hears of it, where the order then stands, and the text for it. */
type Move = [user: string, name: string, service: string, state: string, reason?: string]

/**
 * Each road is one order's way through its states, and a step relies on the state left by the one
 * before: a refused application to close leads back to processing, from where the manager can
 * urge. The two services are parameters because maintenance and inspection orders use different
 * names for them.
 */
const roads = (applyClose: string, refuse: string): Record<string, Move[]> => ({
  'helped, urged and closed on application': [
    ['staff', '申请协助', 'assistanceApply', 'processing', '要人帮忙'],
    ['staff', '撤回协助', 'assistanceApply', 'processing', '不用了'],
    ['staff', '申请关单', applyClose, 'closeApplied', '设备已拆'],
    ['manager', '拒绝', 'rejectCloseWorkOrderApply', 'processing', '还在用'],
    ['manager', '催办', 'urgeWy', 'processing', '请尽快'],
    ['staff', '申请关单', applyClose, 'closeApplied', '真的拆了'],
    ['manager', '通过', 'agreeCloseWorkOrderApply', 'closed', '知道了'],
  ],
  'put up, activated and closed': [
    ['staff', '申请挂起', 'applyHangUp', 'hangUpApplied', '等配件'],
    ['manager', '拒绝', 'rejectHandUpApply', 'processing', '有配件'],
    ['staff', '申请挂起', 'applyHangUp', 'hangUpApplied', '型号不对'],
    ['manager', '通过', 'agreeHangUpApply', 'hungUp', '好的'],
    ['manager', '激活', 'cancelHangUp', 'processing'],
    ['manager', '挂起', 'hangUp', 'hungUp', '停电'],
    ['staff', '激活', 'cancelHangUp', 'processing'],
    ['manager', '关单', 'close', 'closed', '不做了'],
  ],
  'transferred, refused and withdrawn': [
    ['staff', '转单', 'transfer', 'transferring', '今天休息'],
    ['colleague', '拒绝', 'transferRefuse', 'processing', '没空'],
    ['staff', '转单', 'transfer', 'transferring', '请帮忙'],
    ['colleague', '接收', 'transferAccept', 'toProcess'],
    ['manager', '派单', 'assign', 'toAccept'],
    ['staff', '拒绝', refuse, 'toAssign', '不会做'],
    ['manager', '撤回', 'staffRevokeRepairWorkOrder', 'withdrawn', '发错了 &#'],
  ],
})

async function carryOut(page: Page, [, name, , , reason]: Move) {
  // `count()` doesn't wait for anything. On a page still loading it would give 0, and the next
  // line would look for 更多 although the button is about to appear.
  await shown(page).locator('.dv-cards').waitFor()
  if (!(await button(page, name).count())) await button(page, '更多').tap()
  await button(page, name).tap()
  if (name === '转单') await shown(page).getByText('转交人', { exact: true }).tap()
  // Just transferring and dispatching need a person; for other names the lookup gives undefined
  // and the choice is skipped.
  const person = { 转单: '李志明', 派单: '王强' }[name]
  if (person) {
    await shown(page).getByRole('radio', { name: person }).first().tap()
    await button(page, '完成').tap()
  }
  // Steps without a reason, such as 激活 or 接收, are complete at this point and have no form to fill
  // in.
  if (!reason) return
  await shown(page)
    .getByPlaceholder(/在这里填写|申请理由/)
    .fill(reason)
  // The form's button bears the bare action: 申请挂起 is sent with 挂起 and 转单 with 转单, while a name
  // containing neither, such as 拒绝, falls back to 确定.
  await button(page, /转单|挂起/.exec(name)?.[0] ?? '确定').tap()
}

// Two kinds of orders with three roads each make six tests.
for (const [task, detail, applyClose, refuse] of [
  ['设备房周巡检', 'p-local-inspection-detail', 'applyClose', 'rejectAccept'],
  ['生活水泵季度保养', 'p-device-maintain-detail', 'applyCloseWorkOrder', 'rejectAcceptRepairWorkOrder'],
] as const)
  for (const [road, moves] of Object.entries(roads(applyClose, refuse)))
    test(`an order of ${detail} is ${road}`, async ({ openApp, local, page }) => {
      const order = orderOf(local, task)
      for (const move of moves) {
        const [user, name, service, state, reason] = move
        // Opens the app anew for each step, as the user may change and the page must show the
        // state the last step left.
        await openApp(estateApp, { user, page: `${detail}?orderNo=${order.no}` })
        const sent = await sentBy(page, `/${service}`, () => carryOut(page, move))
        // The reason must arrive exactly as typed, including signs such as &#. The help request is
        // there only right after 申请协助; withdrawing it goes to the same service and must clear it.
        // The name is passed along so that a failure tells which step it was.
        expect([order.state, sent.reason, order.assistance?.reason], name).toEqual([
          state,
          reason,
          name === '申请协助' ? reason : undefined,
        ])
      }
    })
