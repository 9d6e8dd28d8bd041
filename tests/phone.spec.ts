/*
 * Tests the local phone's own page, which shows an application in a frame and plays its host, and
 * how applications react to it. What belongs to the phone is looked up on `page`, what belongs to
 * the application inside the frame. The first test covers messages, wrong input and settings that
 * outlast a reload; the others cover a permission and the back key.
 */
import { estateApp, expect, homeApp, test } from './fixtures'

test('the phone page says what the host does, refuses what is wrong, and keeps what is in force', async ({
  page,
  local,
  problems,
}) => {
  await page.setViewportSize({ width: 720, height: 940 })
  await page.goto(`${local.address}/?application=${homeApp}`)
  const application = page.frameLocator('iframe')
  await application.getByText('社区').first().tap()
  await expect(page.getByText('The host opens the community')).toBeVisible()

  await page.getByLabel('First page').fill('pages/nothing')
  await page.getByLabel('First page').blur()
  await expect(page.getByText('There is no such page.')).toBeVisible()
  await page.getByLabel('Send').fill('event_uni_scan')
  await page.getByLabel('Data of the event').fill('{"code":')
  await page.getByText('Send to the application').tap()
  await expect(page.getByText('This is no valid JSON; nothing was sent.')).toBeVisible()

  await page.getByText('Open or close the front door').tap()
  await expect(page.getByText('The front door is open')).toBeVisible()

  // Runs inside the frame, so it meets the same network as the application. `fetch` rejects only
  // when no response comes, so even an error status would count as answered.
  const request = () =>
    application.locator('body').evaluate(() =>
      fetch('/cloud/home/app/appcheck').then(
        () => 'answered',
        () => 'lost',
      ),
    )
  await page.getByLabel('The broker refuses everyone').check()
  await page.getByLabel('Network').selectOption('No network')
  await expect.poll(request).toBe('lost')
  // Both choices must survive the reload, in the form as well as in effect: the request is still
  // lost.
  await page.reload()
  await expect(page.getByLabel('The broker refuses everyone')).toBeChecked()
  await expect(page.getByLabel('Network')).toHaveValue('none')
  await expect.poll(request).toBe('lost')
  await page.getByLabel('Network').selectOption('Wi-Fi')
  await expect.poll(request).toBe('answered')
  problems.length = 0 // an application without a network logs it
})

test('an application hears what the user has changed in the phone’s settings', async ({ openApp }) => {
  const page = await openApp(homeApp, { page: 'pages/setting/system-policy' })
  const camera = page.getByRole('button', { name: '访问相机权限' })
  // Refusing comes first, so that 已允许 in the second round can only stem from the new choice.
  for (const [choice, state] of [
    ['Refuse', '去开启'],
    ['Allow', '已允许'],
  ] as const) {
    await camera.tap()
    await page.getByRole('button', { name: choice }).tap()
    await expect(camera).toContainText(state)
  }
})

test('the phone’s back key closes the camera, and the form behind it stays', async ({ page, local }) => {
  await page.setViewportSize({ width: 760, height: 960 })
  await page.goto(`${local.address}/?application=${estateApp}&user=owner&page=h-complain-register`)
  const application = page.frameLocator('iframe')
  const text = application.getByPlaceholder('请输入投诉内容')
  const shutter = application.getByRole('button', { name: 'Take' })
  await text.fill('电梯异响')
  await application.getByRole('button', { name: '添加' }).tap()
  await application.getByRole('button', { name: '拍照' }).tap()
  // The camera must be open before Back is pressed, or the key would act on the form itself.
  await shutter.waitFor()
  await page.getByRole('button', { name: 'Back', exact: true }).tap()
  await expect(shutter).toHaveCount(0)
  await expect(text).toHaveValue('电梯异响')
})
