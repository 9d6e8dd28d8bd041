/*
 * Renames a family in a dialog while an input method is composing and a keyboard covers the lower
 * part of the page.
 */
import { expect, homeApp, shown, test } from '../fixtures'
import { button, row } from './steps'

test('an input method keeps its return key, and a dialog stands above the keyboard that covers the page', async ({
  openApp,
  local,
}) => {
  const page = await openApp(homeApp)
  await button(page, '林家').tap()
  await button(page, '家庭管理').tap()
  await row(page, '新房').tap()
  await row(page, '家庭名称').tap()
  const field = shown(page).getByRole('dialog').getByRole('textbox')
  await field.fill('hai')
  // As WebKit sends it for a candidate that the key takes.
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229, bubbles: true })
  // Filling again works only if the dialog is still open, so the return key before it has not
  // confirmed "hai".
  await field.fill('海边')

  const keyboardTop = 360
  await page.evaluate(height => {
    // An own property hides the built-in height, which script can't assign. Listeners hear of it
    // through the resize event sent by hand.
    Object.defineProperty(visualViewport!, 'height', { value: height })
    visualViewport!.dispatchEvent(new Event('resize'))
  }, keyboardTop)
  const bottom = async () => {
    const { y, height } = (await button(page, '确定').boundingBox())!
    return y + height
  }
  // The lower edge of the confirm button has to lie above 360, where the keyboard begins.
  await expect.poll(bottom).toBeLessThan(keyboardTop)

  await field.press('Enter')
  await expect(row(page, '家庭名称')).toContainText('海边')
  expect(local.home.world.families.map(({ spaceName }) => spaceName)).toContain('海边')
})
