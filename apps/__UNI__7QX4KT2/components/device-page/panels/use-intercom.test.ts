// @vitest-environment happy-dom
import { open, setPageTable, start, topPage } from '@platform/navigation'
import PageFrame from '@platform/ui/page-frame.vue'
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { getDeviceDetail } from '@home/api/device'
import { useIntercom } from './use-intercom'

// Without a factory the module's functions become mocks that do nothing, so the test has to supply
// the answer for the device detail itself.
vi.mock('@home/api/device')
vi.mock('@home/components/permission/use-permission', () => ({
  usePermission: () => ({ allow: async () => true }),
}))
vi.mock('@home/utils/station-presence')

test('a doorbell that rings while the lock is asked for keeps its call', async () => {
  setActivePinia(createPinia())
  let openIntercom: ReturnType<typeof useIntercom>['openIntercom']
  const component = defineComponent(() => {
    openIntercom = useIntercom().openIntercom
    return () => null
  })
  // The component hands out openIntercom from its setup, so each mount below replaces the variable
  // with the function of the newly mounted page.
  const pages = ['lock', 'call', 'pages/detail/talk-detail'].map(path => ({ path, ownBar: true }))
  setPageTable({ pages, tabs: [], component: () => component })
  start('lock')
  mount(PageFrame, { props: { page: topPage()!, hidden: false } })
  const data = { deviceDetail: { deviceId: '7', state: 'online' } }
  vi.mocked(getDeviceDetail).mockResolvedValue({ success: true, errMsg: '', data } as any)

  // Not awaited on purpose: the function notes the lock as the top page before its first wait, and
  // only then does the call open over it.
  const opening = openIntercom!('7')
  open('call')
  await opening
  await flushPromises()
  expect(topPage()!.route).toBe('call')

  // The same steps without a ring do reach the intercom, which shows that the call alone held back
  // the first attempt.
  start('lock')
  mount(PageFrame, { props: { page: topPage()!, hidden: false } })
  await openIntercom!('7')
  expect(topPage()!.route).toBe('pages/detail/talk-detail')
})
