import type { Page } from '@playwright/test'
import { shown } from '../fixtures'

/** One stop of the route of the order that is shown. */
export const card = (page: Page, { name }: { name: string }) =>
  shown(page).locator('.route-card li', { has: page.getByText(name, { exact: true }) })

/** The order is read again two seconds after a change. */
export async function reload(page: Page) {
  await shown(page).locator('.dv-cards').waitFor()
  await page.clock.runFor(2000)
}
