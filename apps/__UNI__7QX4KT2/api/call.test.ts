import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { callList } from './call'

test.each([
  [200, { code: 0, data: null }, { success: true, data: [] }],
  [200, { code: 1, data: 'why' }, { success: false, data: undefined }],
  [504, {}, { success: false, data: undefined }],
])('the data of a list is a list, or absent: %i %j', async (status, body, result) => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', async () => Response.json(body, { status }))
  expect(await callList('GET /a')()).toMatchObject(result)
})
