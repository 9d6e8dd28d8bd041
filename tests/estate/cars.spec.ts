/*
 * Follows cars through registration, decision, payment, extension and removal, as residents and as
 * staff. The tests act on the pages and then compare them with `local.estate`, the data behind the
 * local services, whose car objects are looked up once and read again after later steps. Several
 * tests make a request fail or lose its answer, to see that the page recovers and that nothing is
 * applied twice. Such a test empties `problems` of the errors it caused itself.
 */
import type { Page } from '@playwright/test'
import { addPassMonths } from '@estate/components/parking/end-days'
import { button, estateApp, expect, loseAnswer, shown, test } from '../fixtures'
import { card, row, sentBy, tab, typePlate } from './steps'

/**
 * Opens a field by the text it shows now, which is the hint at first and later the earlier choice,
 * as with '租赁' below.
 */
async function choose(page: Page, hint: string, name: string) {
  await shown(page).getByText(hint).tap()
  await button(page, name).tap()
}

test('a car from its registration over decision, payment and extension to a refusal', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { estate } = local
  await openApp(estateApp, { user: 'owner', page: 'h-car-manage' })
  await button(page, '添加车辆').tap()
  await choose(page, '请选择车位类型', '自有')
  await choose(page, '请选择车位号', 'A-002')
  // Fills places 3 to 6 and leaves the seventh empty, so the first submission is refused; the '2'
  // at place 7 then completes 闽AD8K52.
  await typePlate(page, 3, 'D8K5')
  await button(page, '提交').tap()
  await expect(page.getByText('请输入完整车牌号')).toBeVisible()
  await typePlate(page, 7, '2')
  await button(page, '提交').tap()
  await expect(card(page, '闽AD8K52')).toBeVisible()
  // Kept for the whole test: the later checks read the same object after staff have changed it.
  const car = estate.cars.find(({ plateNumber }) => plateNumber === '闽AD8K52')!
  expect(car).toMatchObject({ auditStatus: 1, placeName: 'A-002', parkRegionName: '地下一层A区' })

  // The request for the lanes fails once, when the audit page opens. The approval must still end
  // with all four lanes.
  local.faults.add({ path: 'entryExitLane', status: 500, times: 1 })
  await openApp(estateApp, { user: 'manager', page: 'p-car-audit-list' })
  await card(page, '闽AD8K52').tap()
  // Each poll empties the list and counts what it took out, so this waits for the one expected
  // error and clears it.
  await expect.poll(() => problems.splice(0).length).toBe(1)
  await shown(page).getByText('业主免费车').tap()
  await shown(page).locator('.van-picker-column__item', { hasText: '公共车位月卡' }).tap()
  await button(page, '确定').tap()
  // More than the amount due, so the approval must be refused.
  await shown(page).getByLabel('实收金额').fill('999')
  await button(page, '通过').tap()
  await expect(page.getByText('实收金额不能超过应收金额')).toBeVisible()
  // With nothing to pay there is nothing to bill: the tap on '生成账单' leaves '现场缴费' chosen. With 100
  // the same tap takes effect.
  await shown(page).getByLabel('实收金额').fill('0')
  await shown(page).getByRole('radio', { name: '生成账单' }).tap()
  await expect(shown(page).getByRole('radio', { name: '现场缴费' })).toBeChecked()
  await shown(page).getByLabel('实收金额').fill('100')
  await shown(page).getByRole('radio', { name: '生成账单' }).tap()
  await button(page, '通过').tap()
  await expect(shown(page)).toHaveAttribute('data-route', /p-car-audit-list/)
  await expect(card(page, '闽AD8K52')).toHaveCount(0)
  expect(car).toMatchObject({ auditStatus: 4, payment: '100', lanes: { length: 4 } })

  await card(page, '闽DD66880').tap()
  await button(page, '拒绝').tap()
  // Sent without a reason first, which must be refused.
  await button(page, '完成').tap()
  await expect(page.getByText('拒绝原因不能为空')).toBeVisible()
  await shown(page).getByPlaceholder('请输入拒绝原因').fill('请补充行驶证')
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await expect(shown(page)).toHaveAttribute('data-route', /p-car-audit-list/)
  await expect(card(page, '闽DD66880')).toHaveCount(0)
  await tab(page, '已完成').tap()
  await card(page, '闽AD8K52').tap()
  await expect(shown(page).getByText('东门入口;东门出口;南门入口;南门出口')).toBeVisible()

  // The approval above made a bill. It has to be paid before the owner comes back to extend the
  // pass.
  estate.happenings['Pay the open bills for cars']()
  await openApp(estateApp, { user: 'owner', page: 'h-car-manage' })
  await card(page, '闽DD66880').getByRole('button', { name: '查看原因' }).tap()
  await expect(shown(page).getByText('请补充行驶证')).toBeVisible()
  await button(page, '确认').tap()
  await card(page, '闽AD8K52').getByRole('button', { name: '延期' }).tap()
  // Without a duration there is no amount yet, and the page must say so.
  await button(page, '提交申请').tap()
  await expect(page.getByText('缴纳金额不能为空')).toBeVisible()
  await shown(page).getByText('请选择通行时长').tap()
  // One above the upper limit of 12 months.
  await shown(page).getByLabel('月数').fill('13')
  await button(page, '确定').tap()
  await expect(page.getByText('申请时长为1-12个月')).toBeVisible()
  await shown(page).getByLabel('月数').fill('2')
  await button(page, '确定').tap()
  // Two months come to 600.00, so a month of this pass costs 300.
  await expect(shown(page).getByText('600.00')).toBeVisible()
  await button(page, '提交申请').tap()
  await button(page, '确定').tap()
  await expect(shown(page)).toHaveAttribute('data-route', /h-car-manage$/)
  // The newest application stands first in the list.
  expect(estate.carApplications[0]).toMatchObject({ car, registerType: '2', duration: 2 })
})

test('an extension whose answer was lost is not applied for twice', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'owner', page: 'h-car-manage' })
  await button(page, '延期').first().tap()
  await shown(page).getByText('请选择通行时长').tap()
  await button(page, '确定').tap()
  // Only the first of the two submissions below loses its answer. The page reports a failure,
  // though the application has arrived.
  await loseAnswer(page, '/pmd/car/delay')
  // The second message is the proof that the first submission got through, and the count
  // afterwards shows that the repetition added nothing.
  for (const message of ['提交失败，请重试', '该车辆已有延期申请正在审核']) {
    await button(page, '提交申请').tap()
    await expect(shown(page).locator('.dv-dialog')).toContainText(message)
    await button(page, '确定').tap()
  }
  expect(local.estate.carApplications.filter(({ registerType }) => registerType === '2')).toHaveLength(1)
  problems.splice(0)
})

test('bills keep the name of their type when others can’t be had', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'owner', page: 'h-car-payment-records?plateNumber=闽D8K520' })
  const chooseType = async (present: string, next: string) => {
    await button(page, present).tap()
    await button(page, next).tap()
  }
  await chooseType('费用类型', '月卡缴费')
  await expect(button(page, '月卡缴费')).toBeVisible()
  // Added after the first choice, so that one loads normally and only the next fails.
  local.faults.add({ path: 'getCarBillingInfoHis', status: 500, times: 1 })
  await chooseType('月卡缴费', '临时车缴费')
  await expect(page.getByText('系统异常，请稍后再试')).toBeVisible()
  // The button must still name the type whose bills are on show, not the one that couldn't be
  // loaded.
  await expect(button(page, '月卡缴费')).toBeVisible()
  problems.splice(0)
})

test('a car that is to come later stays until the day that the wheels show', async ({ openApp, page }) => {
  await openApp(estateApp, { user: 'manager', page: 'p-car-register' })
  await row(page, '开始时间').tap()
  const nextYear = `${new Date().getFullYear() + 1}`
  // Turns the year alone; month and day stay where the wheels stood.
  await shown(page).getByText(`${nextYear}年`, { exact: true }).tap()
  await button(page, '完成').tap()
  await expect(row(page, '开始时间')).toContainText(nextYear)
  // Read from the row instead of reckoned here, so it is the very day that the page took from the
  // wheels.
  const firstDay = (await row(page, '开始时间').textContent())!.match(/\d{4}-\d\d-\d\d/)![0]
  await row(page, '有效期至').tap()
  // Confirmed without turning a wheel: the end must then be the start day, not today's date, which
  // would lie before it.
  await button(page, '完成').tap()
  await expect(row(page, '有效期至')).toContainText(firstDay)
})

test('staff register a car, look it up and extend its pass once', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, { user: 'manager', page: 'p-car-register' })
  await typePlate(page, 1, '闽D7T111')
  await choose(page, '请选择停车场', '澜湾花园停车场')
  // The kinds of place depend on the person, so without a phone number the page asks for it and
  // opens no choice.
  await shown(page).getByText('请选择车位类型').tap()
  await expect(page.getByText('请填写手机号')).toBeVisible()
  const owner = local.estate.cars.find(({ personName }) => personName === '吴建平')!
  await shown(page).getByLabel('手机号').fill(owner.telephone)
  // The name comes from a lookup by number. Waiting for it makes sure that the choices below
  // belong to this person.
  await expect(shown(page).getByLabel('姓名')).toHaveValue('吴建平')
  await shown(page).getByText('请选择车位类型').tap()
  await expect(button(page, '自有')).toBeVisible()
  await button(page, '取消').tap()
  const tenant = local.estate.cars.find(({ personName }) => personName === '周子涵')!
  // Another number replaces the person, and '租赁' is chosen for the new one.
  await shown(page).getByLabel('手机号').fill(tenant.telephone)
  await expect(shown(page).getByLabel('姓名')).toHaveValue('周子涵')
  await choose(page, '请选择车位类型', '租赁')
  await choose(page, '请选择车位地址', '地下一层A区')
  await choose(page, '请选择车位号', 'A-003')
  await expect(shown(page).getByText('此车位已登记车辆，再次登记将默认启用一位多车')).toBeVisible()
  // A change of type asks for the place again, and a public one needs a way of charging in place
  // of a numbered spot.
  await choose(page, '租赁', '公共')
  await choose(page, '请选择车位地址', '地面公共区')
  await choose(page, '请选择收费方式', '公共车位月卡')
  await button(page, '提交').tap()
  await expect(page.getByText('登记成功')).toBeVisible()
  const car = local.estate.cars.find(({ plateNumber }) => plateNumber === '闽D7T111')!
  // Registered by staff, the car has status 2 at once, without a decision in the audit list.
  expect(car).toMatchObject({ auditStatus: 2, personName: '周子涵', relType: '0', ruleName: '公共车位月卡' })

  await openApp(estateApp, { user: 'manager', page: 'p-vehicle-query' })
  await shown(page).getByLabel('第1位').tap()
  for (const character of '闽D7T111') await button(page, character).tap()
  await page.locator('.dv-cards').tap({ position: { x: 5, y: 5 } })
  await button(page, '查询').tap()
  await shown(page).getByText('周子涵').tap()
  await expect(shown(page).getByText('暂无出行记录')).toBeVisible()
  await button(page, '去延期').tap()
  await shown(page).getByText('请选择通行时长').tap()
  await button(page, '确定').tap()
  // Read before the extension, which changes this same object. `expTime` holds day and time, and
  // the split keeps the day.
  const [oldEnd] = car.expTime.split(' ')
  await loseAnswer(page, '/projectParCarRegister/delay')
  await button(page, '完成').tap()
  await expect(shown(page).getByText('提交失败，请重试')).toBeVisible()
  problems.splice(0)
  await button(page, '确定').tap()
  // The repeated request must be recognised as already done.
  await button(page, '完成').tap()
  await expect(shown(page).getByText('上次的延期已提交成功')).toBeVisible()
  await page.goBack()
  await expect(shown(page)).toHaveAttribute('data-route', /p-vehicle-information/)
  const [newEnd] = car.expTime.split(' ')
  // Exactly one month more than before; a second month would mean that the repetition was applied
  // too.
  expect(newEnd).toBe(addPassMonths(1, oldEnd))
  await expect(shown(page).getByText(newEnd!)).toBeVisible()
})

test('cars and their applications are removed, each by its own service', async ({ openApp, local }) => {
  const page = await openApp(estateApp, { user: 'owner', page: 'h-car-manage' })
  for (const [plate, name, service] of [
    ['闽DD66880', '撤销认证', 'remove-register'],
    ['闽D8K520', '注销车辆', 'remove-car'],
    ['闽D3M917', '删除', 'remove-register'],
  ] as const) {
    // Looked up before the removal, since afterwards the list no longer has it. Its `preRegId` is
    // also the end of the expected request path.
    const car = local.estate.cars.find(({ plateNumber }) => plateNumber === plate)!
    await card(page, plate).getByRole('button', { name }).tap()
    await sentBy(page, `/${service}/${car.preRegId}`, () => button(page, '确认').tap())
    await expect(card(page, plate)).toHaveCount(0)
    // `toContain` compares by identity, so this very car must be gone from the data, not only from
    // the page.
    expect(local.estate.cars).not.toContain(car)
  }
})
