import type { Page } from '@playwright/test'

/** A device's card on the home screen. */
export const card = (page: Page, name: string) => page.locator('.device-card', { hasText: name }).first()

export const leave = (page: Page) => page.getByRole('button', { name: '返回' }).last().tap()

/** The values of every command that the cloud gets, as they come. */
export function commandsOf(page: Page) {
  const commands: unknown[] = []
  page.on('request', request => {
    if (request.url().endsWith('/device/v1/device/control')) commands.push(request.postDataJSON().dpControls)
  })
  return commands
}
