import type { Locator, Page } from '@playwright/test'
import type { Local } from '../../local/server'
import { button, expect, shown } from '../fixtures'

/** The order of any kind that says this. */
export const orderOf = ({ estate }: Local, text: string) =>
  [...estate.orders, ...estate.inspections].findLast(({ content }) => content.includes(text))!

export const tab = (page: Page, name: string) => shown(page).getByRole('tab', { name })

/** A record in a list, by anything that its card says. */
export const card = (page: Page, text: string) =>
  shown(page).locator('.record-card:visible', { hasText: text })

/** A row of a form. */
export const row = (page: Page, label: string) => shown(page).locator('.dv-item-edit', { hasText: label })

/** Turns a wheel to the row after the chosen one. */
export async function turn(page: Page, place = 0) {
  const chosen = shown(page)
    .locator('.van-picker-column:visible')
    .nth(place)
    .locator('.van-picker-column__item--selected')
  const text = await chosen.locator('+ li').innerText()
  await chosen.locator('+ li').tap()
  await expect(chosen).toHaveText(text)
}

/** The same for the wheels that a tap opens. */
export async function chooseNext(page: Page, opener: Locator, place = 0) {
  await opener.tap()
  await turn(page, place)
  await button(page, '确定').last().tap()
}

/** Types characters of a plate with its own keys, from the box at this place on. */
export async function typePlate(page: Page, first: number, characters: string) {
  await shown(page).getByLabel(`第${first}位`).tap()
  for (const character of characters) await button(page, character).tap()
  await shown(page).getByText('车牌号', { exact: true }).tap()
}

/** The values of the request that a tap sends, from its address and its body. */
export async function sentBy(page: Page, path: string, tap: () => Promise<unknown>) {
  const answered = page.waitForResponse(response => new URL(response.url()).pathname.endsWith(path))
  await tap()
  const request = (await answered).request()
  return { ...Object.fromEntries(new URL(request.url()).searchParams), ...request.postDataJSON() }
}
