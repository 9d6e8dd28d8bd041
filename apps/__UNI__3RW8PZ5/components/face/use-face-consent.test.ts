// @vitest-environment happy-dom
import { setPageTable, start, topPage } from '@platform/navigation'
import PageFrame from '@platform/ui/page-frame.vue'
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { useFaceConsent } from './use-face-consent'

/**
 * The composable runs inside a component's setup, which leaves its result here for the test;
 * `beforeEach` replaces it each time.
 */
let consent: ReturnType<typeof useFaceConsent>

// The store and the page table must be in place before the page starts, and the page must exist
// before its frame is mounted.
beforeEach(() => {
  setActivePinia(createPinia())
  const component = { setup: () => ((consent = useFaceConsent()), () => h('p')) }
  setPageTable({ pages: [{ path: 'face' }], tabs: [], component: () => component })
  start('face')
  mount(PageFrame, { props: { page: topPage()!, hidden: false } })
})

const answer = (data: object) => new Response(JSON.stringify({ code: 0, data }))

// The default role is the owner, so an agreement as staff alone leaves the consent needed. A
// stored picture makes it needless, and a failed request counts as no agreement.
test.each([
  ['agreed as an owner', { authorizedFaceYz: '1', authorizedFaceWy: 0 }, false, false],
  ['agreed only as staff', { authorizedFaceYz: 0, authorizedFaceWy: '1' }, false, true],
  ['a picture is there', { authorizedFaceYz: 0 }, true, false],
  ['nobody knows', undefined, false, true],
])('%s', async (_name, data, hasPicture, isNeeded) => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    if (!data) throw new TypeError('offline')
    return answer(data)
  })
  expect(consent.isNeeded.value).toBe(true)
  // Not awaited here, because `isGiven` itself waits for the load under way.
  void consent.load(hasPicture)
  // Nobody is asked before the answer.
  expect(await consent.isGiven()).toBe(!isNeeded)
  expect(consent.isNeeded.value).toBe(isNeeded)
})
