// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { lazy } from './lazy'

// The error names no address, so nothing here can lead to a restart of the application; only the
// tap can bring the script.
test('a preloaded script that was lost comes at the second try, also where only a fetch renews it', async () => {
  const address = 'http://localhost/page.js'
  document.head.innerHTML = `<link rel="modulepreload" href="${address}">`
  // Importing fails until this exact preload address has been fetched by itself, so a retry that
  // called the loader before that fetch would fail again.
  let isKeptAsLost = true
  vi.stubGlobal('fetch', async (asked: string) => {
    if (asked === address) isKeptAsLost = false
    return new Response()
  })
  vi.spyOn(console, 'error').mockReturnValue()
  const part = lazy(async () => {
    if (isKeptAsLost) throw new TypeError('Importing a module script failed.')
    return { render: () => h('p', 'here') }
  })
  const page = mount({ render: () => h(part) })
  await flushPromises()
  await page.get('button').trigger('click')
  await flushPromises()
  expect(page.text()).toBe('here')
})
