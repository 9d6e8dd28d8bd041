import { expect, test as base, type Locator, type Page } from '@playwright/test'
import { startLocal, type Local } from '../local/server'

export const homeApp = '__UNI__7QX4KT2'
export const estateApp = '__UNI__3RW8PZ5'

/** Opens an application by itself, without the host page. The options are those of the simulated phone. */
type OpenApp = (application: string, options?: Record<string, string>) => Promise<Page>

/** The page on screen; those below it are still there. */
export const shown = (page: Page) => page.locator('.page:not(.hidden)')

/** A button in reach there: that of a popup that is closing isn't. */
export const button = (page: Page, name: string) =>
  shown(page).getByRole('button', { name, exact: true }).and(page.locator(':not([inert] *)'))

/** Tests don't wait for what moves on the screen. Movements keep a length, as those without one don't tell their end. */
function hurry() {
  const style = document.createElement('style')
  style.id = 'hurry'
  style.textContent = `:where(*) { transition-property: none }
    * { transition-duration: 1ms !important; transition-delay: 0s !important }
    [class*='-enter-active'], [class*='-leave-active'] { animation-duration: 1ms !important }`
  addEventListener('DOMContentLoaded', () => document.head.append(style))
}

/** Tests tap quicker than people: taps without a time are no double tap. */
function timeless() {
  Object.defineProperty(MouseEvent.prototype, 'timeStamp', { value: NaN, configurable: true })
}

export const test = base.extend<{ openApp: OpenApp; problems: string[]; local: Local }>({
  /** The surroundings of the applications, new for each test: none finds what another one has changed. */
  // eslint-disable-next-line no-empty-pattern
  local: async ({}, use) => {
    const local = await startLocal()
    await use(local)
    await local.close()
  },
  /** Everything that went wrong in the page; it must be empty at the end. A test takes out what it provokes. */
  problems: [
    // Names the surroundings so that they outlast it: what they leave unanswered at their end is no problem.
    async ({ page, local: _ }, use) => {
      const problems: string[] = []
      page.on('pageerror', error => problems.push(`uncaught: ${error.stack ?? error.message}`))
      page.on('console', message => {
        if (message.type() === 'error') problems.push(`console: ${message.text()} ${message.location().url}`)
      })
      await use(problems)
      expect(problems).toEqual([])
    },
    { auto: true },
  ],
  openApp: async ({ page, local }, use) => {
    await page.addInitScript(hurry)
    await page.addInitScript(timeless)
    await use(async (application, options = {}) => {
      await page.goto(`${local.address}/apps/${application}/?${new URLSearchParams(options)}`)
      return page
    })
  },
})

const failedConnection =
  /Failed to load resource|could not be loaded|Connection refused|connack timeout|the broker does not answer|停止连接/

/** Takes out what a test provokes when it breaks connections. What scripts did wrong stays. */
export function forgiveConnections(problems: string[]) {
  problems.splice(0, Infinity, ...problems.filter(problem => !failedConnection.test(problem)))
}

/** The server does what the next request asks, and its answer gets lost. */
export const loseAnswer = (page: Page, path: string) =>
  page.route(
    `**${path}`,
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** Two quick taps, on a page that moves as it does for its users. */
export async function tapTwice(page: Page, target: Locator) {
  await page.evaluate(() => {
    document.getElementById('hurry')?.remove()
    delete (MouseEvent.prototype as { timeStamp?: number }).timeStamp
  })
  await target.tap({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const finger = await page.context().newCDPSession(page)
  const start = Date.now() / 1000
  const touch = (type: 'touchStart' | 'touchEnd', seconds: number) =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      // However late a busy machine sends it.
      timestamp: start + seconds,
      touchPoints: type === 'touchStart' ? [{ x: x + width / 2, y: y + height / 2 }] : [],
    })
  const tap = (seconds: number) =>
    Promise.all([touch('touchStart', seconds), touch('touchEnd', seconds + 0.02)])
  // The finger doesn't wait until a busy page has answered the first tap.
  await Promise.all([tap(0), page.waitForTimeout(100).then(() => tap(0.1))])
  // Whatever the second tap has set off shows by now.
  await page.waitForTimeout(400)
  await page.evaluate(timeless)
}

export { expect }
