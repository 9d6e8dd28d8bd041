/*
 * Follows visitor invitations from the form through the audit to the pass, as seen by owner and
 * manager. A change of role is another openApp on the same local.estate, so what one user sends is
 * what the next one finds. The tests act through the screen and then compare the server's visits
 * or the request sent; some alter a visit directly to stand for a decision made elsewhere. Where
 * time matters the page clock is installed before the app opens and is moved by hand.
 */
import type { Page } from '@playwright/test'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { chooseNext, row, sentBy, tab, turn, typePlate } from './steps'

/**
 * Takes the first match because a visitor who is invited again has two cards, and a tap on a
 * locator with two matches would fail.
 */
const card = (page: Page, text: string) => shown(page).locator('.record-card', { hasText: text }).first()

/**
 * The dialog's placeholders begin with 请输入, those of the visitor's own fields with 请填写, so filling
 * a companion can't overwrite the visitor.
 */
async function addCompanion(page: Page, name: string, phone: string) {
  await button(page, '添加随行人员').tap()
  await shown(page).getByPlaceholder('请输入姓名').fill(name)
  await shown(page).getByPlaceholder('请输入手机号码').fill(phone)
  await button(page, '确定').tap()
}

test('a helper comes every week with two others: refused, invited again, let in', async ({
  openApp,
  local,
  page,
}) => {
  // Installed before the app opens so that the timers the page sets are under this clock; the
  // runFor calls below depend on it.
  await page.clock.install()
  await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-list' })
  await button(page, '邀约').tap()
  await row(page, '访客类型').tap()
  await shown(page).getByText('家政人员', { exact: true }).tap()
  await page.clock.runFor(1000)
  await button(page, '确定').tap()
  await expect(row(page, '访客类型')).toContainText('家政人员')
  await expect(row(page, '车辆通行')).toHaveCount(0)

  await shown(page).getByRole('radio', { name: '每周' }).tap()
  await shown(page).getByPlaceholder('请填写访客姓名').fill('刘阿姨')
  await shown(page).getByPlaceholder('请填写手机号码').fill('13712340001')
  // Tapped too early on purpose: no weekday is chosen yet, so the form must stay open with its
  // message.
  await button(page, '完成').tap()
  await expect(page.getByText('重复不能为空')).toBeVisible()
  await row(page, '重复').tap()
  await shown(page).getByRole('checkbox', { name: '周二' }).tap()
  await shown(page).getByRole('checkbox', { name: '周五' }).tap()
  await button(page, '确定').tap()
  await addCompanion(page, '刘小红', '13712340002')
  await addCompanion(page, '刘小明', '13712340003')
  await button(page, '家政保洁').tap()
  await button(page, '完成').tap()
  await expect(card(page, '刘阿姨')).toContainText('每周 二、五')
  // personCount leaves out the visitor: 刘阿姨 comes with 刘小红 and 刘小明, which makes 2. A new visit
  // stands at the front of the list, hence index 0.
  expect(local.estate.visits[0]).toMatchObject({ personCount: 2, reason: '家政保洁', auditStatus: '1' })

  await openApp(estateApp, { user: 'manager', page: 'p-visit-check' })
  await card(page, '刘阿姨').locator('h3').tap()
  // The manager sees a shortened number: 13712340002 keeps its first three and last four digits
  // and becomes 137****0002.
  await expect(shown(page).getByText('刘小红（137****0002）')).toBeVisible()
  await button(page, '拒绝').tap()
  await shown(page).getByRole('textbox').fill('请补充公司名称')
  await button(page, '完成').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('拒绝通过审核')).toBeVisible()
  await page.clock.runFor(1600)
  await expect(card(page, '刘阿姨').getByRole('button')).toHaveCount(0)

  await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-list' })
  await card(page, '刘阿姨').locator('h3').tap()
  await expect(shown(page).getByText('1栋2单元1201 林晓梅')).toBeVisible()
  await local.phone.pressBack()
  await card(page, '刘阿姨').getByText('查看').tap()
  await expect(shown(page).getByText('请补充公司名称')).toBeVisible()
  await shown(page).locator('.dv-dialog').getByText('重新申请').tap()
  // Applying again starts from the refused visit, so name, weekdays and companions must be there
  // without typing.
  await expect(shown(page).getByPlaceholder('请填写访客姓名')).toHaveValue('刘阿姨')
  await expect(row(page, '重复')).toContainText('周二、周五')
  await expect(shown(page).getByText('刘小明')).toBeVisible()
  await button(page, '完成').tap()
  // The new application is added beside the refused one and does not replace it, so the name now
  // stands twice.
  await expect(shown(page).getByText('刘阿姨')).toHaveCount(2)

  await openApp(estateApp, { user: 'manager', page: 'p-visit-check' })
  await card(page, '刘阿姨').getByText('通过').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('审核通过')).toBeVisible()

  await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-list' })
  await card(page, '刘阿姨').getByText('二维码').tap()
  const code = shown(page).getByAltText('通行二维码')
  await expect(code).toBeVisible()
  await expect(shown(page).getByText('每周 二、五')).toBeVisible()

  // The code is renewed by itself; what the server no longer lets in, it no longer shows.
  local.estate.visits[0]!.isLeave = '1'
  // Moves the page on by one hour. runFor fires repeating timers as often as they fall due, so the
  // renewal meets the changed visit without a tap.
  await page.clock.runFor(3_600_000)
  await expect(shown(page).getByText('二维码生成失败，请点击重试')).toBeVisible()
  await expect(button(page, '分享')).toHaveCount(0)
})

test('the owner decides for a house of theirs, and what another has decided counts', async ({
  openApp,
  local,
  page,
}) => {
  // This is the server's own record, not a copy: setting auditStatus below changes what the app is
  // told, and reading it shows what the app has done.
  const visit = local.estate.visits.find(({ visitorName }) => visitorName === '何丽丽')!
  // However late the owner's houses come, no button takes another's place.
  local.faults.add({ path: '/pmd/house/page', delay: 500, times: 1 })
  await openApp(estateApp, { user: 'owner', page: 'h-visit-audit' })
  await card(page, '何丽丽').waitFor()
  // allInnerTexts reads once and does not retry, so it catches the buttons as they are when the
  // card appears, possibly before the delayed houses have come. A retrying check would let a late
  // change of the buttons pass.
  expect(await card(page, '何丽丽').getByRole('button').allInnerTexts()).toEqual(['通过', '拒绝'])
  await card(page, '何丽丽').locator('h3').tap()
  await button(page, '通过').tap()
  // Changed between opening the confirmation and confirming it, so the page still offers a
  // decision that the server must turn down. The value is the one a refusal leaves behind, as the
  // end of this test shows.
  visit.auditStatus = '9'
  await button(page, '确定').tap()
  await expect(page.getByText('该申请已处理，请勿重复操作')).toBeVisible()
  await expect(card(page, '何丽丽').getByRole('button')).toHaveCount(0)

  // Makes the visit undecided again, so the same record can serve for the refusal from the list.
  visit.auditStatus = '0'
  await openApp(estateApp, { user: 'owner', page: 'h-visit-audit' })
  await card(page, '何丽丽').getByText('拒绝').tap()
  await expect(page.getByText('已拒绝')).toBeVisible()
  expect(visit.auditStatus).toBe('9')
})

test('a visitor’s plate stays in its boxes while another car park, which is full, is looked at', async ({
  openApp,
  page,
}) => {
  // !index is true just for 0: 东区停车场 gets id 0 and public places, 西区停车场 gets id 1 and none.
  const parks = ['东区停车场', '西区停车场'].map((parkName, index) => ({
    parkId: `${index}`,
    parkName,
    hasPublic: !index,
  }))
  await page.route('**/visitor/getAllParks', route => route.fulfill({ json: { code: 0, data: parks } }))
  await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-register' })
  await row(page, '车辆通行').getByText('是').tap()
  await typePlate(page, 1, '闽D7T111')
  // The full car park comes first and the other after it, so the message has to appear and then go
  // away again.
  for (const name of ['西区停车场', '东区停车场']) {
    await row(page, '车场选择').tap()
    await button(page, name).tap()
    await expect(shown(page).getByText('车场暂无公共车位')).toHaveCount(name === '西区停车场' ? 1 : 0)
  }
  // Spreading the plate gives 闽, D, 7, T, 1, 1, 1. toHaveText with an array also compares the
  // count, so there must be exactly seven boxes with one character in each.
  await expect(shown(page).getByLabel(/第\d位/)).toHaveText([...'闽D7T111'])
})

test.describe('an invitation', () => {
  test.beforeEach(async ({ openApp, page }) => {
    // The dates expected below are reckoned from this moment, so changing it means changing them
    // too.
    await page.clock.install({ time: '2031-05-20T10:00:00+08:00' })
    await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-list', camera: 'face' })
    await button(page, '邀约').tap()
    await shown(page).getByPlaceholder('请填写访客姓名').fill('刘叔叔')
    await shown(page).getByPlaceholder('请填写手机号码').fill('13712340001')
  })
  // Sends the form and returns the values of its request. The waiting begins before the tap, so a
  // quick answer isn't missed.
  const invite = (page: Page) => sentBy(page, '/visitor/register', () => button(page, '完成').tap())

  test('for chosen times, with a face and a car', async ({ page, local }) => {
    await chooseNext(page, row(page, '被访房屋'))
    await chooseNext(page, row(page, '来访时长'))
    // Place 2 is the third wheel, the day: 2031-05-20 becomes 2031-05-21, while the hour stays at
    // 10.
    await chooseNext(page, row(page, '开始时间'), 2)
    await row(page, '结束时间').tap()
    await tab(page, '时间').tap()
    // On the time tab the first wheel is the hour, so the end moves from 10 to 11 o'clock. Its
    // day, the 23rd, is two days after the start and comes from the duration chosen before.
    await turn(page)
    await button(page, '确定').tap()

    await row(page, '人脸通行').getByText('是').tap()
    await shown(page).getByText('我已阅读并同意').tap()
    await button(page, '拍摄').tap()
    await page.getByRole('button', { name: 'Take' }).tap()
    await shown(page).getByAltText('人脸照片').waitFor()

    await row(page, '车辆通行').getByText('是').tap()
    await button(page, '完成').tap()
    await expect(page.getByText('请输入完整车牌号')).toBeVisible()
    await typePlate(page, 1, '闽D7T111')
    await invite(page)
    expect(local.estate.visits[0]).toMatchObject({
      houseName: '602',
      startTime: expect.stringMatching(/^2031-05-21 10:0/),
      endTime: expect.stringMatching(/^2031-05-23 11:0/),
      isFace: '1',
      picUrl: expect.stringContaining('/files/uploads/'),
      parkId: local.estate.cars[0]!.parkId,
      plateNumber: '闽D7T111',
    })
  })

  // Each chooseNext goes one row on, so two calls reach the second type after the preset one.
  // 07:00 becomes 08:00 and 17:59 becomes 18:59, which gives the hours 8-18 in period; timeRange
  // spans seven days, from the 20th to the 27th.
  test('for chosen hours of every working day', async ({ page }) => {
    await chooseNext(page, row(page, '访客类型'))
    await chooseNext(page, row(page, '访客类型'))
    await chooseNext(page, button(page, '07:00'))
    await chooseNext(page, button(page, '17:59'))
    expect(await invite(page)).toMatchObject({
      visitorType: '5',
      period: '* * 8-18 ? * 1,2,3,4,5',
      timeRange: ['2031-05-20 08:00', '2031-05-27 18:59'],
    })
  })

  test('with companions who are changed and removed', async ({ page }) => {
    const phone = shown(page).getByPlaceholder('请输入手机号码')
    const open = (name: string) => shown(page).locator('.companions .person', { hasText: name }).tap()
    for (const [index, name] of ['甲', '乙', '丙'].entries()) {
      await button(page, '添加随行人员').tap()
      await shown(page).getByPlaceholder('请输入姓名').fill(name)
      // The index completes the number: 甲 gets 13712340010, 乙 13712340011 and 丙 13712340012.
      await phone.fill(`1371234001${index}`)
      await button(page, '确定').tap()
    }
    await open('乙')
    await phone.fill('13712340019')
    await button(page, '确定').tap()
    await button(page, '删除甲').tap()
    // Who was opened is removed, whatever the field says by now.
    await open('丙')
    // Gives 丙 the number that 乙 has by now. A removal that went by the number in the field could
    // take 乙 instead.
    await phone.fill('13712340019')
    await button(page, '删除').tap()
    await button(page, '确定').last().tap()
    // toMatchObject compares the length of arrays too, so this also proves that 甲 and 丙 are gone.
    expect((await invite(page)).entourageList).toMatchObject([{ personName: '乙', mobileNo: '13712340019' }])
  })
})

test('a visit begins on the chosen day', async ({ openApp }) => {
  const page = await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-register' })
  await chooseNext(page, row(page, '开始时间'))
  // The first wheel is the year. No clock is installed here, so the expected value comes from the
  // real date.
  await expect(row(page, '开始时间')).toContainText(String(new Date().getFullYear() + 1))
})

test('a pass is shared as a card that names its visit', async ({ openApp, local }) => {
  const { projectId, visitId, mobileNo } = local.estate.visits.find(visit => visit.visitorName === '陈志明')!
  const page = await openApp(estateApp, { user: 'owner', page: 'h-visitor-invitation-list' })
  // Used for its waiting alone: the project's answer must be in before sharing, since the title of
  // the card names the estate. The returned values are dropped.
  await sentBy(page, `/getProjectInfoById/${projectId}`, () =>
    card(page, '陈志明').first().getByText('二维码').tap(),
  )
  // A handle keeps the array inside the page, where later calls of share still push to it. A plain
  // evaluate would return a copy made while it was empty.
  const shared = await page.evaluateHandle(() => {
    const cards: unknown[] = []
    window.nativeHost!.device!.share = async card => void cards.push(card)
    return cards
  })
  await button(page, '分享').tap()
  await expect(page.getByText('分享成功')).toBeVisible()
  // The path is compared as text, so the order of these keys matters as much as their values.
  const shareData = JSON.stringify({ type: '2', projectId, visitId, mobileNo })
  expect(await shared.jsonValue()).toMatchObject([
    {
      title: '澜湾花园欢迎您，请点击使用二维码通行。',
      miniProgram: { path: `pages/vistor-main/vistor-main?shareData=${shareData}`, isPreview: true },
    },
  ])
})
