import type { Page } from '@playwright/test'
import { button, estateApp, expect, shown, test } from '../fixtures'
import { row, sentBy, tab } from './steps'

const house = '3栋1单元602'
const card = (page: Page, text = house) => shown(page).locator('.record-card', { hasText: text }).first()

async function choose(page: Page, label: string, choice: string) {
  await row(page, label).tap()
  await shown(page).locator('.van-picker-column').getByText(choice, { exact: true }).tap()
  await button(page, '确定').tap()
  await expect(row(page, label)).toContainText(choice)
}

const answer = (page: Page, question: string, reply = '确定') =>
  shown(page).locator('.dv-dialog', { hasText: question }).getByText(reply, { exact: true }).tap()

async function addPicture(page: Page, document: string) {
  const slot = shown(page).locator('.document-slot', { hasText: document })
  await slot.getByRole('button', { name: '添加' }).tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take', exact: true }).tap()
  await expect(slot.getByRole('button', { name: '图片1' })).toBeVisible()
}

test('a renovation from the application over a delay to the refund of its deposit', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const owner = (target: string) => openApp(estateApp, { user: 'owner', page: target })
  const staff = (target: string) => openApp(estateApp, { user: 'manager', page: target })

  await owner('h-decoration-list')
  await button(page, '新增').tap()
  await choose(page, '选择房屋', house)
  await choose(page, '装修类型', '自装')
  await choose(page, '办理类型', '业主办理')
  for (const day of ['开始时间', '结束时间']) {
    await button(page, day).tap()
    await button(page, '确定').tap()
  }
  await button(page, '提交').tap()
  await expect(page.getByText('请上传产权人证件').last()).toBeVisible()
  for (const document of ['产权人证件', '不动产证', '装修合同', '施工负责人身份证', '自装承诺书'])
    await addPicture(page, document)

  // An application never goes off without the documents that it needs.
  local.faults.add({ path: 'byBucket', status: 500, times: 1 })
  await button(page, '提交').tap()
  await expect(page.getByText('第1 张图片上传失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await button(page, '提交').tap()
  await expect(card(page)).toBeVisible()

  await staff('p-decoration-review-list')
  await card(page).tap()
  await button(page, '拒绝').tap()
  await shown(page).getByRole('textbox').fill('合同缺少签名页')
  await button(page, '完成').tap()
  await answer(page, '完成后返回装修审核列表')
  await expect(card(page)).toHaveCount(0)

  await owner('h-decoration-list')
  await tab(page, '未通过').tap()
  await card(page).tap()
  await shown(page).getByText('历史记录').tap()
  await expect(shown(page).getByText('原因：合同缺少签名页')).toBeVisible()
  await button(page, '重新申请').tap()
  await expect(shown(page).getByText('1/3')).toHaveCount(2)
  await button(page, '提交').tap()
  await tab(page, '待审核').tap()
  await expect(card(page)).toBeVisible()

  await staff('p-decoration-review-list')
  await card(page).tap()
  await button(page, '同意').tap()
  await answer(page, '是否确定通过审核？')
  await button(page, '确认现场缴费').tap()
  await answer(page, '确定该房屋已现场完成缴费？')
  await button(page, '开工证明').tap()
  await expect(shown(page).getByText('注意事项')).toBeVisible()

  await owner('h-decoration-list')
  await tab(page, '已缴费').tap()
  await card(page).tap()
  await button(page, '延期').tap()
  await shown(page).getByPlaceholder('请输入').fill('13')
  await button(page, '确定').tap()
  await expect(page.getByText('请输入1-12个月')).toBeVisible()
  await button(page, '三个月').tap()
  await button(page, '确定').tap()
  await expect(shown(page).getByText('延长时间')).toBeHidden()

  await staff('p-decoration-delay-list')
  await card(page).tap()
  await button(page, '同意').tap()
  await answer(page, '是否通过审核？')
  await expect(button(page, '同意')).toHaveCount(0)

  await owner('h-decoration-list')
  await tab(page, '已缴费').tap()
  await card(page).tap()
  await button(page, '验收申请').tap()
  await shown(page).getByText('装修合同').tap()
  await button(page, '关闭').tap()
  await button(page, '发起验收').tap()
  await expect(button(page, '开工证明')).toBeVisible()
  await button(page, '延期').tap()
  await answer(page, '该房屋验收中，无法延期')

  await staff('p-check-accept-list')
  await card(page).tap()
  await button(page, '同意').tap()
  await answer(page, '是否确定通过审核？')
  await button(page, '确认现场退费').tap()
  await answer(page, '确定该房屋已现场完成退费？')
  await expect(button(page, '确认现场退费')).toHaveCount(0)

  await owner('h-check-accept-list')
  await tab(page, '已退款').tap()
  await expect(card(page)).toBeVisible()
})

async function refuse(page: Page, record: string, reason: string) {
  await card(page, record).tap()
  await button(page, '拒绝').tap()
  await shown(page).getByRole('textbox').fill(reason)
  await button(page, '完成').tap()
  return sentBy(page, '/reject', () => answer(page, '完成后返回'))
}

test('a renovation is revoked, and the delay of another one is rejected', async ({ openApp, local }) => {
  const { applications, delays } = local.estate.decorations
  const page = await openApp(estateApp, { user: 'owner', page: 'h-decoration-list' })
  await card(page, '1栋2单元1201').tap()
  await button(page, '撤回').tap()
  await answer(page, '是否确认撤回申请单？')
  await expect.poll(() => applications[0]!.pageCardStatus).toBe(3)

  await openApp(estateApp, { user: 'manager', page: 'p-decoration-delay-list' })
  const sent = await refuse(page, '2栋2单元601', '扰民')
  expect([sent.auditReason, delays[0]!.pageCardStatus]).toEqual(['扰民', 2])
})

test('an acceptance is revoked, applied for again and rejected', async ({ openApp, local }) => {
  const { applications, acceptances } = local.estate.decorations
  const acceptance = acceptances.filter(({ pageCardStatus }) => pageCardStatus === 0)[2]!
  const { decorationNo } = applications.find(row => row.decorationAuditId === acceptance.decorationAuditId)!
  const page = await openApp(estateApp, { user: 'landlord', page: 'h-check-accept-list' })
  await card(page, decorationNo).tap()
  await button(page, '撤回').tap()
  await answer(page, '是否确定撤回？')
  await tab(page, '已撤回').tap()
  expect(acceptance.pageCardStatus).toBe(3)
  await card(page, decorationNo).tap()
  await button(page, '重新申请').tap()
  const sent = await sentBy(page, '/applyAgain', () => button(page, '发起验收').tap())
  expect(sent).toMatchObject({ decorationNo, acceptanceAuditId: acceptance.id })

  await openApp(estateApp, { user: 'manager', page: 'p-check-accept-list' })
  const refusal = await refuse(page, decorationNo, '垃圾未清')
  expect([refusal.auditReason, acceptance.pageCardStatus]).toEqual(['垃圾未清', 2])
})
