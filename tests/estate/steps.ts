import type { Page } from '@playwright/test'
import { shown } from '../fixtures'

export const tab = (page: Page, name: string) => shown(page).getByRole('tab', { name })

/** A record in a list, by anything that its card says. */
export const card = (page: Page, text: string) =>
  shown(page).locator('.record-card:visible', { hasText: text })

/** A row of a form. */
export const row = (page: Page, label: string) => shown(page).locator('.dv-item-edit', { hasText: label })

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
