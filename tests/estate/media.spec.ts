import type { Page } from '@playwright/test'
import { estateApp, expect, test } from '../fixtures'

const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true')

async function take(page: Page, source: string, shutter: string) {
  await button(page, source).tap()
  await button(page, shutter).tap()
}

test('nine pictures and a video are taken; the one upload that failed is sent again alone', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const sent: string[] = []
  page.on('request', request => request.method() === 'POST' && sent.push(request.url()))
  await openApp(estateApp, { user: 'staff', page: 'component-example' })
  for (let count = 1; count <= 3; count++) {
    await button(page, '添加').first().tap()
    await take(page, '拍照', 'Take')
    await expect(button(page, `图片${count}`)).toBeVisible()
  }
  await button(page, '添加').first().tap()
  await button(page, '从相册选择').tap()
  for (let count = 1; count <= 7; count++) await button(page, `image ${count}`).tap() // one too many
  await button(page, 'Done').tap()
  await expect(button(page, '图片9')).toBeVisible()
  await expect(button(page, '添加')).toHaveCount(1)
  await button(page, '添加').tap()
  await take(page, '录像', 'Record')
  await page.waitForTimeout(300) // the recording itself
  await button(page, 'Stop').tap()
  await button(page, '视频1').tap()
  const video = page.locator('.video-player video')
  await expect.poll(() => video.evaluate((element: HTMLVideoElement) => element.ended)).toBe(true)
  await expect(button(page, '播放')).toBeVisible()
  await button(page, '关闭').tap()

  local.faults.add({ path: 'with-water-mark', status: 500, times: 1 })
  await button(page, '点击上传图片').tap()
  await expect(page.getByText('张图片上传失败')).toBeVisible()
  expect(problems.splice(0)).toHaveLength(1)
  await expect(page.getByText('上传失败', { exact: true })).toHaveCount(1)
  sent.length = 0
  await button(page, '点击上传图片').tap()
  await expect(page.getByText('上传成功')).toBeVisible()
  expect(sent).toHaveLength(1)

  await button(page, '点击上传视频').tap()
  await expect.poll(() => sent.length).toBe(2)
  await expect
    .poll(() => [...local.estate.uploads.values()].filter(({ type }) => type === 'video/webm').length)
    .toBe(1)
})

test('a code is read by the camera and from a picture; a wrong one is refused', async ({
  openApp,
  local,
  page,
}) => {
  await openApp(estateApp, { user: 'staff', page: 'component-example', camera: 'a wrong code' })
  const refusal = page.getByText('二维码不正确，请核对是否是设备/设施的二维码！')
  await button(page, '扫设备码').tap()
  await refusal.waitFor()
  await page.keyboard.press('Escape') // the phone's back key
  await button(page, '扫设备码').tap()
  await refusal.waitFor()
  await local.phone.change({ camera: 'id=12&type=INSPECTION_POINT' })
  // The last picture of the old code can still be on its way.
  await expect(async () => {
    if (await refusal.isVisible()) await button(page, '确定').tap({ timeout: 1000 })
    await expect(page.getByText('{"id":"12","type":"INSPECTION_POINT"}')).toBeVisible({ timeout: 2000 })
  }).toPass()

  await local.phone.change({ camera: 'room' })
  await button(page, '扫任意码，可选相册图片').tap()
  await button(page, '相册').tap()
  await button(page, 'image 4').tap()
  await expect(page.getByText('{"result":"id=D1001&type=DEVICE_INFO"}')).toBeVisible()
})

test('a face is taken after consent, refused by the check, and cut out of another picture', async ({
  openApp,
  local,
  page,
  problems,
}) => {
  const { faces, sessions } = local.estate
  const owner = [...sessions.values()].find(({ person }) => person.name === '林晓梅')!.person
  faces.delete(owner.id)
  faces.agreements.clear()

  await openApp(estateApp, { user: 'owner', page: 'h-entrance-face' })
  await button(page, '去上传').tap()
  await button(page, '《人像采集/识别协议》').tap()
  await button(page, '同意').tap()
  await button(page, '确定').tap()
  expect(faces.agreements.size).toBe(0)
  await button(page, '去上传').tap()
  await take(page, '拍照', 'Take')
  await expect(page.getByText('照片中未检测到人脸')).toBeVisible()
  expect(faces.agreements.size).toBe(1)

  await button(page, '去上传').tap()
  await button(page, '从相册选择').tap()
  await button(page, 'image 3').tap()
  const frame = page.locator('.crop-view')
  await expect(frame.locator('img')).toHaveAttribute('style', /width/)
  const { x, y, width, height } = (await frame.boundingBox())!
  await page.mouse.move(x + width * 0.66, y + height * 0.42)
  for (let turn = 0; turn < 14; turn++) await page.mouse.wheel(0, -100)
  await button(page, '确定').tap()

  // Neither the picture can be saved nor the record be read again.
  local.faults.add({ path: '/pmd/face', status: 500, times: 2 })
  await button(page, '完成').tap()
  await expect(page.getByText(/上传失败|系统异常/)).toBeVisible()
  expect(problems.splice(0)).toHaveLength(2)
  await button(page, '完成').tap()
  await expect(page.getByText('东门人行道闸')).toBeVisible()
  expect(faces.get(owner.id)?.picUrl).toContain('/files/uploads/')
})

test('the framed camera leaves once its picture is taken', async ({ openApp, local }) => {
  const page = await openApp(estateApp, { user: 'owner', page: 'h-entrance-camera', camera: 'face' })
  const leavings = () => local.phone.events.filter(({ name }) => name === 'quit').length
  for (const [choice, count] of [
    ['Cancel', 0],
    ['Take', 1],
  ] as const) {
    await button(page, '拍照').tap()
    await page.getByRole('button', { name: choice }).tap()
    await expect.poll(leavings).toBe(count)
  }
})
