import type { Locator, Page } from '@playwright/test'
import type { Device } from '../../local/home/world'
import type { Local } from '../../local/server'
import { button as allButtons, shown } from '../fixtures'

/** The last one of the page is that of the popup on top. */
export const button = (page: Page, name: string) => allButtons(page, name).last()

/** A device's card on the home screen. */
export const card = (page: Page, name: string) => page.locator('.device-card', { hasText: name }).first()

/** A row of a page or popup. */
export const row = (page: Page, text: string) =>
  shown(page).locator('.cus-list-item', { hasText: text }).filter({ visible: true }).first()

export const leave = (page: Page) => page.getByRole('button', { name: '返回' }).last().tap()

/** The button at the right of the title, which leads to a device's settings. */
export const openMore = (page: Page) => shown(page).locator('.cus-nav-bar .right button').last().tap()

/** Taps what has these texts, one after the other. */
export async function tap(page: Page, ...texts: string[]) {
  for (const text of texts) {
    await shown(page).getByText(text, { exact: true }).and(page.locator(':not([inert] *)')).last().tap()
  }
}

/** Answers a dialog that asks for a text. */
export async function enter(page: Page, text: string, confirm = '确定') {
  await page.getByRole('dialog').getByRole('textbox').fill(text)
  await button(page, confirm).tap()
}

/** Taps one of the page's sliders at a part of its length. */
export async function slide(page: Page, part: number, place = 0) {
  const slider = shown(page).locator('.van-slider').nth(place)
  await slider.scrollIntoViewIfNeeded()
  const { width } = (await slider.boundingBox())!
  await slider.tap({ position: { x: width * part, y: 2 } })
}

/** The values of every command that the cloud gets, as they come. */
export function commandsOf(page: Page) {
  const commands: unknown[] = []
  page.on('request', request => {
    if (request.url().endsWith('/device/v1/device/control')) commands.push(request.postDataJSON().dpControls)
  })
  return commands
}

/** The bodies of the requests with this method and end of path, as they come. */
export function bodiesOf(page: Page, method: string, path: string) {
  const bodies: unknown[] = []
  page.on('request', request => {
    if (request.method() === method && request.url().endsWith(path)) bodies.push(request.postDataJSON())
  })
  return bodies
}

/** Where applications hear the device's reports at this moment. */
export const reportTopics = (local: Local, { deviceId }: Device) =>
  [...local.home.world.subscriptions.values()]
    .flatMap(topics => [...topics])
    .filter(topic => topic.endsWith(`${deviceId}/properties/report`))

/** Moves a row aside with a finger, to what can be done with it. */
export async function swipeAside(row: Locator) {
  await row.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await row.boundingBox())!
  const finger = await row.page().context().newCDPSession(row.page())
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part = 0) =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + width * part, y: y + height / 2 }],
    })
  await touch('touchStart', 0.9)
  for (const part of [0.7, 0.5, 0.3]) await touch('touchMove', part)
  await touch('touchEnd')
}

/** Answers of the cloud that were given already, but come only when they are let go. */
export async function holdAnswers(page: Page, path: string, times?: number) {
  let letGo = () => {}
  const isDue = new Promise<void>(resolve => (letGo = resolve))
  await page.route(
    path,
    async route => {
      const response = await route.fetch()
      await isDue
      await route.fulfill({ response })
    },
    { times },
  )
  return letGo
}
