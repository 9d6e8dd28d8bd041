import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { call, callList } from './call'

test.each([
  [200, { code: 0, data: null }, { success: true, data: [] }],
  [200, { code: 1, data: 'why' }, { success: false, data: undefined }],
  [504, {}, { success: false, data: undefined }],
])('the data of a list is a list, or absent: %i %j', async (status, body, result) => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', async () => Response.json(body, { status }))
  expect(await callList('GET /a')()).toMatchObject(result)
})

test('only who has something to say sends a body', async () => {
  setActivePinia(createPinia())
  const fetched = vi.fn(async (_url: string, _request: RequestInit) => Response.json({ code: 0 }))
  vi.stubGlobal('fetch', fetched)
  await call<unknown, { id: string }>('DELETE /a/:id')({ id: '1' })
  await call<unknown, string[]>('POST /a')([])
  expect(fetched.mock.calls.map(([, { body }]) => body)).toEqual([undefined, '[]'])
})
