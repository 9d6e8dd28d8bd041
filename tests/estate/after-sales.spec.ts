/*
 * Taps a contact without a number, then one with a number. Comparing the whole list of recorded
 * calls proves that the first tap dialled nothing and the second dialled once.
 */
import { estateApp, expect, shown, test } from '../fixtures'

test('an after-sales contact is called with a tap; one without a number is not', async ({
  openApp,
  local,
}) => {
  const page = await openApp(estateApp, { user: 'staff', page: 'p-sale-service' })
  await shown(page).getByRole('button', { name: '网络服务（暂无电话）' }).tap()
  await shown(page).getByRole('button', { name: '充电桩售后 王工 13860001122' }).tap()
  await expect
    .poll(() => local.phone.events.filter(({ name }) => name === 'call'))
    .toEqual([{ name: 'call', data: '13860001122' }])
})
