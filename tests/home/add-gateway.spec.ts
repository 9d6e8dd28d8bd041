/*
 * Adds a simulated gateway by way of the product page and follows it until it has joined, failed
 * or been left alone. `chooseGateway` leads to the Wi-Fi form, `next` starts the connection, and
 * `waitFor` drives the page's clock, which is installed before the application opens. The tests
 * end by checking that the connection to the gateway is closed, or what is left of the password.
 */
import type { Page } from '@playwright/test'
import { homeWifi } from '../../local/home/network/new-gateway'
import type { Local } from '../../local/server'
import { expect, homeApp, test } from '../fixtures'
import { card } from './steps'

const next = (page: Page) => page.getByRole('button', { name: '下一步' }).tap()
const password = (page: Page) => page.getByPlaceholder('输入Wi-Fi密码')

/** From the product catalogue to the form for the Wi-Fi network. */
async function chooseGateway(page: Page) {
  await page.getByRole('button', { name: '多模网关' }).tap()
  // The next button has the same name as the last one, so the heading must show first, or the
  // second tap could hit the first button again.
  await page.getByRole('heading', { name: '多模网关' }).waitFor()
  await page.getByRole('button', { name: '多模网关' }).tap()
  await next(page)
  await expect(page.getByPlaceholder('Wi-Fi名称')).toHaveValue(homeWifi.ssid)
}

/** Lets time pass until a text shows. */
const waitFor = (page: Page, text: string) =>
  expect(async () => {
    // Each try moves the page's clock on by a second and looks once. A timeout of 30 seconds thus
    // passes in some 30 tries, 20 ms apart.
    await page.clock.runFor(1000)
    expect(await page.getByText(text).isVisible()).toBe(true)
  }).toPass({ intervals: [20] })

const options = { page: 'pages/test/product-page' }

test.beforeEach(({ page }) => page.clock.install())

test('a new gateway joins the Wi-Fi network and the family, and its password stays with it', async ({
  page,
  openApp,
  local,
}) => {
  const lines: string[] = []
  page.on('console', message => lines.push(message.text()))
  await openApp(homeApp)
  await expect(card(page, '客厅开关')).toBeVisible()
  await local.phone.showApplication(false)
  // The same browser page is loaded anew, so what the application stored at the first opening is
  // there again.
  await openApp(homeApp, options)
  await chooseGateway(page)
  await next(page)
  await expect(page.getByText('50%')).toBeVisible()
  await waitFor(page, '成功')
  await expect.poll(() => local.home.newGateway.isConnected).toBe(false)

  await local.phone.pressBack()
  await local.phone.pressBack()
  await page.getByText('首页').tap()
  await expect(card(page, '新网关')).toBeAttached()
  await local.phone.showApplication(false)
  const stored = await page.evaluate(() => JSON.stringify(localStorage))
  // Keeps just the texts that contain the password, so a failure shows where it has got to.
  expect([stored, page.url(), ...lines].filter(text => text.includes(homeWifi.password))).toEqual([])
})

type Trouble = [what: string, cause: (local: Local, page: Page) => unknown, text: string]

const troubles: Trouble[] = [
  ['a wrong password', (_, page) => password(page).fill('wrong'), '设备无法连接Wi-Fi'],
  ['a gateway out of reach', ({ home }) => (home.newGateway.isNear = false), '未扫描到附件设备'],
  ['a gateway that falls silent', ({ home }) => (home.newGateway.silentFrom = 'writing'), '连接超时'],
  ['Bluetooth off', ({ phone }) => phone.change({ bluetooth: 'off' }), '当前蓝牙适配器不可用'],
  ['a refused permission', ({ phone }) => phone.change({ permissions: 'refused' }), '未获得蓝牙权限'],
]

for (const [what, cause, text] of troubles) {
  test(`${what} is told, and nothing is left running`, async ({ page, openApp, local }) => {
    await openApp(homeApp, options)
    await chooseGateway(page)
    // Comes when the form is ready but nothing has started yet. A cause may return a promise or a
    // plain value; `await` takes both.
    await cause(local, page)
    await next(page)
    await waitFor(page, text)
    await expect.poll(() => local.home.newGateway.isConnected).toBe(false)
  })
}

test('who leaves half-way takes the password along', async ({ page, openApp, local }) => {
  await openApp(homeApp, options)
  await chooseGateway(page)
  await next(page)
  await expect(page.getByText('50%')).toBeVisible()
  await local.phone.pressBack()
  await expect.poll(() => local.home.newGateway.isConnected).toBe(false)
  // Ten more seconds for timers that might have outlived the page: the gateway must still have got
  // no network.
  await page.clock.runFor(10_000)
  expect(local.home.newGateway.wifi).toEqual([])
})
