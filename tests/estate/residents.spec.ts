import type { Page } from '@playwright/test'
import { button, estateApp, expect, loseAnswer, shown, tapTwice, test } from '../fixtures'
import { card, row, sentBy } from './steps'

const radio = (page: Page, name: string) => shown(page).getByRole('radio', { name, exact: true })
const tick = (page: Page, name: string) => shown(page).getByRole('checkbox', { name, exact: true }).tap()

/** Takes the wheel's first row. */
async function chooseFirst(page: Page, label: string) {
  await row(page, label).tap()
  await button(page, '确定').tap()
}

async function chooseHouse(page: Page, ...names: string[]) {
  await row(page, '楼栋房屋').tap()
  for (const name of names) await button(page, name).tap()
  await expect(row(page, '楼栋房屋')).toContainText(names.join(''))
}

const tenant = '13950882093'

test('an owner comes into a house, gets access, brings in family and opens the intercom for them', async ({
  openApp,
  local,
  page,
}) => {
  const lines: string[] = []
  page.on('console', message => lines.push(message.text()))

  await openApp(estateApp, { user: 'tenant', page: 'h-my-house' })
  await button(page, '添加房屋').tap()
  await chooseHouse(page, '2栋', '1单元', '101')
  await radio(page, '家属').tap()
  await chooseFirst(page, '关系')
  await button(page, '完成').tap()
  await expect(page.getByText('该房屋无业主，无法添加家属/租客。', { exact: true })).toBeVisible()
  await radio(page, '业主').tap()
  await tapTwice(page, button(page, '完成'))
  await expect(card(page, '2栋1单元101').getByText('撤回')).toBeVisible()
  const own = local.estate.relations.filter(({ telephone }) => telephone === tenant)
  expect(own.map(({ houseName }) => houseName)).toEqual(['602', '101'])

  await openApp(estateApp, { user: 'manager', page: 'p-tenement-check' })
  await card(page, '2栋1单元101').tap()
  await radio(page, '是').tap()
  await row(page, '权限有效期').tap()
  await row(page, '权限截止日期').tap()
  await shown(page).getByText('自定义', { exact: true }).tap()
  await button(page, '确定').last().tap()
  await shown(page).locator('footer').getByText('确定').tap()
  await expect(page.getByText('权限截止日期不能为空！')).toBeVisible()
  await row(page, '自定义截止日期').tap()
  await button(page, '完成').tap()
  await shown(page).locator('footer').getByText('确定').tap()
  await expect(row(page, '权限有效期')).not.toContainText('永久')
  await button(page, '通过').tap()
  await button(page, '确定').tap()
  await button(page, '为当前住户通行授权').tap()
  await expect(row(page, '已选方案')).toContainText('业主标准方案')
  await button(page, '完成').tap()
  await expect(shown(page).getByText('待审核')).toBeVisible()
  await expect(card(page, '2栋1单元101')).toHaveCount(0)
  expect(own[1]).toMatchObject({ auditStatus: '2', pwdStatus: '1', permissionValidityType: '1' })
  expect(local.estate.passes.get(own[1]!.personId)).toMatchObject({ planId: '1' })

  await openApp(estateApp, { user: 'tenant', page: 'h-my-house' })
  await button(page, '查看成员').tap()
  await button(page, '添加房屋成员').tap()
  await button(page, '确定').tap()
  await shown(page).getByPlaceholder('请输入（无手机号可只填证件）').fill('13712340009')
  await button(page, '获取验证码').tap()
  await expect(shown(page).getByText('重新获取(')).toBeVisible()
  await shown(page).getByPlaceholder('请输入验证码').fill('340009')
  await shown(page).getByPlaceholder('请输入房屋成员姓名').fill('周小雨')
  await chooseFirst(page, '关系')
  await button(page, '完成').tap()
  await expect(card(page, '周小雨').getByText('撤回')).toBeVisible()

  await openApp(estateApp, { user: 'manager', page: 'p-tenement-check' })
  await card(page, '周小雨').tap()
  await button(page, '通过').tap()
  await button(page, '确定').tap()
  await button(page, '为当前住户通行授权').tap()
  await button(page, '复制业主权限').tap()
  await button(page, '完成').tap()
  const member = local.estate.relations.find(({ personName }) => personName === '周小雨')!
  await expect.poll(() => local.estate.passes.get(member.personId)?.planId).toBe('1')

  await openApp(estateApp, { user: 'tenant', page: 'h-intercom-activate' })
  await button(page, '开通对讲').tap()
  await shown(page).getByText('周小雨').tap()
  await button(page, '确认开通').tap()
  await button(page, '确定').tap()
  await expect(shown(page).getByText('房屋剩余名额：2')).toBeVisible()

  await openApp(estateApp, { user: 'tenant', page: 'h-my-house' })
  await button(page, '查看成员').tap()
  await card(page, '周小雨').getByText('迁出').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('迁出成功')).toBeVisible()
  await expect(card(page, '周小雨')).toHaveCount(0)

  const stored = await page.evaluate(() => JSON.stringify({ ...localStorage }))
  const numbers = new RegExp([tenant, '13712340009', member.credentialNo].join('|'))
  expect([...lines, stored, page.url()].filter(text => numbers.test(text))).toEqual([])
})

test('staff register a tenant with a face, change them, and move them out', async ({
  openApp,
  local,
  page,
}) => {
  await openApp(estateApp, { user: 'manager', page: 'p-tenement-register-list', camera: 'face' })
  await button(page, '登记').tap()
  await tick(page, '不再提醒')
  await button(page, '确定').tap()
  await chooseHouse(page, '1栋', '2单元', '1201')
  await radio(page, '租客').tap()
  await row(page, '截止时间').tap()
  await button(page, '完成').tap()
  const phone = shown(page).getByPlaceholder('请输入手机号')
  const document = shown(page).getByPlaceholder('请输入证件号')
  await document.fill('350203198501104321')
  await phone.fill('13950882134')
  await expect(page.getByText('确定导入数据')).toBeVisible()
  await button(page, '确定').tap()
  await expect(row(page, '姓名')).toContainText('吴建平')
  await expect(document).toHaveValue('')
  // Another number is another person.
  await phone.fill('13712340010')
  await shown(page).getByPlaceholder('请输入住户姓名').fill('何租客')
  await document.fill('350203198501104321')
  await button(page, '更多信息').tap()
  await chooseFirst(page, '国籍')
  await chooseFirst(page, '人口类型')
  await row(page, '户籍').tap()
  await button(page, '台湾省').tap()
  // The house has an owner, of whom something must become if another one comes.
  await radio(page, '业主').tap()
  await button(page, '下一步').tap()
  await radio(page, '移除原业主').tap()
  await expect(shown(page).getByText('注意：提交成功后将移除原有业主')).toBeVisible()
  await button(page, '取消').tap()
  await radio(page, '租客').tap()
  await button(page, '下一步').tap()

  await button(page, '完成').tap()
  await expect(page.getByText('请上传人脸照片')).toBeVisible()
  await button(page, '选择人脸照片').tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take', exact: true }).tap()
  await expect(shown(page).getByAltText('人脸照片')).toBeVisible()
  await page.goBack()
  await button(page, '下一步').tap()
  await expect(shown(page).getByAltText('人脸照片')).toBeVisible()
  await tick(page, '我已阅读并同意')
  await button(page, '完成').tap()
  // The offer can be put off and taken up again; nothing leads back to the filled form.
  const offer = shown(page).getByText('登记已完成，请确定是否进行授权')
  for (const isAgain of [false, true]) {
    if (isAgain) await button(page, '完成').tap()
    await expect(offer).toBeVisible()
    await page.goBack()
    await expect(offer).toBeHidden()
  }
  await page.goBack()
  await expect(card(page, '何租客')).toBeVisible()
  const [resident, ...more] = local.estate.relations.filter(({ personName }) => personName === '何租客')
  expect(more).toEqual([])
  expect(resident).toMatchObject({ auditStatus: '2', householdType: '3', nationalityCode: 'CHN' })

  await openApp(estateApp, { user: 'manager', page: 'p-tenement-refer' })
  await shown(page).getByPlaceholder('请输入住户姓名').fill('何租客')
  await button(page, '查询').tap()
  await shown(page).getByText('1栋2单元1201房').tap()
  await button(page, '编辑').tap()
  await radio(page, '女').tap()
  await button(page, '下一步').tap()
  await button(page, '完成').tap()
  await expect(shown(page).getByText('女', { exact: true })).toBeVisible()
  expect(resident!.gender).toBe(2)

  await openApp(estateApp, { user: 'manager', page: 'p-tenement-register-list' })
  await card(page, '何租客').getByText('迁出').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('迁出成功')).toBeVisible()
  await expect(card(page, '何租客')).toHaveCount(0)
})

test('a registration whose answer got lost is complete at the second try only if it wasn’t changed', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  await openApp(estateApp, {
    user: 'manager',
    page: 'p-tenement-register-list',
    camera: 'face',
    launch: '{"policeEnable":"0"}',
  })
  await button(page, '登记').tap()
  await button(page, '确定').tap()
  await chooseHouse(page, '2栋', '1单元', '101')
  await shown(page).getByPlaceholder('请输入手机号').fill('13712340010')
  await shown(page).getByPlaceholder('请输入住户姓名').fill('何业主')
  await button(page, '下一步').tap()
  await button(page, '选择人脸照片').tap()
  await button(page, '拍照').tap()
  await page.getByRole('button', { name: 'Take', exact: true }).tap()
  await expect(shown(page).getByAltText('人脸照片')).toBeVisible()
  await tick(page, '我已阅读并同意')
  await loseAnswer(page, '/pmd/house/staff')
  await button(page, '完成').tap()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)

  async function tryAgainAs(gender: string) {
    await page.goBack()
    await radio(page, gender).tap()
    await button(page, '下一步').tap()
    await button(page, '完成').tap()
  }
  const offer = shown(page).getByText('登记已完成')
  await tryAgainAs('女')
  await expect(page.getByText('该房屋下已有此用户')).toBeVisible()
  await expect(offer).toBeHidden()
  await tryAgainAs('男')
  await expect(offer).toBeVisible()
  expect(local.estate.relations.filter(({ personName }) => personName === '何业主')).toMatchObject([
    { gender: 1 },
  ])
})

test('the wheels offer the end of a lease, however far ahead it lies', async ({ openApp, local, page }) => {
  const stored = local.estate.relations.find(({ telephone }) => telephone === tenant)!
  const model = JSON.stringify({ ...stored, rentStopTime: '2150-05-06 23:59:59' })
  await openApp(estateApp, {
    user: 'manager',
    page: `p-tenement-register-edit?${new URLSearchParams({ model })}`,
  })
  await row(page, '截止时间').tap()
  await expect(shown(page).locator('.van-picker-column__item--selected')).toHaveText([/2150/, /5/, /6/])
  await button(page, '完成').tap()
  await expect(row(page, '截止时间')).toContainText('2150-05-06')
})

test('what staff choose for the earlier owner of a house', async ({ openApp, local, page, problems }) => {
  const { relations } = local.estate
  const owner = relations.find(({ personName, houseName }) => personName === '陈思远' && houseName === '301')!
  const applicant = relations.find(
    ({ personName, houseId }) => personName === '林晓梅' && houseId === owner.houseId,
  )!
  const before = { ...owner }
  for (const [choice, expected] of [
    ['将原业主转为家属', { householdType: '2', memberType: '8' }],
    ['移除原业主', { auditStatus: '3' }],
    ['将原业主转为租客', { householdType: '3', rentStopTime: expect.stringMatching(/ 23:59:59$/) }],
  ] as const) {
    Object.assign(owner, before)
    applicant.auditStatus = '1'
    await openApp(estateApp, { user: 'manager', page: 'p-tenement-check' })
    await card(page, '2栋1单元301').tap()
    await radio(page, choice).tap()
    // A decision that failed can be made again, with what was chosen.
    local.faults.add({ path: 'house/staff/verify', status: 500, times: 1 })
    await button(page, '通过').tap()
    await button(page, '确定').tap()
    await expect.poll(() => problems.splice(0).length).toBe(1)
    await button(page, '通过').tap()
    await button(page, '确定').last().tap()
    await expect(shown(page).getByText('审核已通过')).toBeVisible()
    expect(owner).toMatchObject(expected)
  }
})

test('an application for the intercom stands among the earlier ones, and is revoked', async ({
  openApp,
  local,
  page,
}) => {
  const { intercomApplications } = local.estate
  const records = card(page, '申请账号')
  await openApp(estateApp, { user: 'owner', page: 'h-intercom-activate' })
  await row(page, '楼栋房屋').tap()
  await button(page, '3栋1单元602').tap()
  await button(page, '确定').tap()
  await button(page, '申请名额').tap()
  for (const name of ['林晓梅', '周子涵']) await shown(page).locator('.choice', { hasText: name }).tap()
  await button(page, '确认申请').tap()
  await page.getByPlaceholder('在这里填写开通理由').fill('老人在家')
  await button(page, '确定').tap()

  await button(page, '申请记录').tap()
  await expect(records.first()).toContainText(/林晓梅\s+\(13950882011\)\s+周子涵/)
  await expect(records.nth(1)).toContainText('暂无空余名额')
  const other = { ...intercomApplications[0]!, trtcAuditId: '77', applyPersonList: [] }
  intercomApplications.push(other)
  await button(page, '操作').tap()
  await expect(records).toHaveCount(2)
  await records.first().tap()
  await button(page, '撤回').tap()
  await expect(page.getByText('确认撤回林晓梅（13950882011）等2人的对讲申请')).toBeVisible()
  await button(page, '确定').tap()
  await expect(records.first().locator('.state')).toHaveAttribute('src', /revoked/)
  expect([intercomApplications[0]!.auditStatus, other.auditStatus]).toEqual(['3', '0'])
  await button(page, '返回').tap()
  await expect(shown(page).locator('img[src*=intercom_unopened]')).toHaveCount(2)
})

test('the application for a house is revoked and made again', async ({ openApp, local }) => {
  const { relations } = local.estate
  const first = relations.find(
    ({ personName, auditStatus }) => personName === '林晓梅' && auditStatus === '1',
  )!
  const page = await openApp(estateApp, { user: 'owner', page: 'h-my-house' })
  await button(page, '撤回').tap()
  await button(page, '确定').tap()
  await button(page, '重新申请').tap()
  expect(first.auditStatus).toBe('3')
  await sentBy(page, '/house/review-again', () => button(page, '完成').tap())
  expect(relations).not.toContain(first)
  expect(relations.at(-1)).toMatchObject({
    houseId: first.houseId,
    personId: first.personId,
    auditStatus: '1',
  })
})

test('a house is applied for on the page that binds one', async ({ openApp, local }) => {
  const { relations } = local.estate
  const count = relations.length
  const page = await openApp(estateApp, { user: 'tenant', page: 'h-bind-home' })
  await row(page, '楼栋房屋').tap()
  for (const name of ['2栋', '1单元', '101']) await button(page, name).tap()
  await shown(page).getByRole('radio', { name: '业主', exact: true }).tap()
  await button(page, '提交审核').tap()
  await expect.poll(() => relations.slice(count)).toMatchObject([{ houseName: '101' }])
})
